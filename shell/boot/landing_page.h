#pragma once
#include "engine/core.h"

/// For the simple scenes that a push message from the school can open. Their buttons call these functions, which lead
/// to the rest of the app.
class LandingPage final : public Component {
public:
    void OpenHome();
    void OpenAvatars();

private:
    void OnStart() override;

    DESCRIBE(LandingPage, Component, OpenHome, OpenAvatars)
};
