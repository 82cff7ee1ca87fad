#pragma once
#include "engine/core.h"

/// Belongs to the app's first scene: signs in as soon as the app is ready.
class LoginHandler final : public Component {
    void OnStart() override;
    void ProceedLogin();

    DESCRIBE(LoginHandler, Component)
};
