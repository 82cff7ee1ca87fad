#pragma once
#include "engine/core.h"

/// Stands in the app's first scene and signs in as soon as the app is ready.
class LoginHandler final : public Component {
    void OnStart() override;
    void ProceedLogin();

    DESCRIBE(LoginHandler, Component)
};
