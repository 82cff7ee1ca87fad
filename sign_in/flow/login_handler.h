#pragma once
#include "engine/core.h"

/// Starts the sign-in as soon as the app is ready. It is part of the app's first scene.
class LoginHandler final : public Component {
    void OnStart() override;
    void ProceedLogin();

    DESCRIBE(LoginHandler, Component)
};
