#pragma once
#include "engine/core.h"

/// Belongs to HomeScene and ProfileScene, two simple scenes that a push message from the school can open. The buttons
/// in these scenes call OpenHome() and OpenAvatars(), and so lead the child to the app's usual screens.
class LandingPage final : public Component {
public:
    void OpenHome();
    void OpenAvatars();

private:
    void OnStart() override;

    DESCRIBE(LandingPage, Component, OpenHome, OpenAvatars)
};
