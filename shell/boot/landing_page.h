#pragma once
#include "engine/core.h"

/// Part of the simple scenes that a push message from the school can open. The buttons of these scenes call the
/// functions here, which open other screens of the app.
class LandingPage final : public Component {
public:
    void OpenHome();
    void OpenAvatars();

private:
    void OnStart() override;

    DESCRIBE(LandingPage, Component, OpenHome, OpenAvatars)
};
