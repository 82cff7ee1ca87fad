#pragma once
#include "engine/core.h"

/// The simple pages that a message from the school can open. One tap leads on from there.
class LandingPage final : public Component {
public:
    void OpenHome();
    void OpenAvatars();

private:
    void OnStart() override;

    DESCRIBE(LandingPage, Component, OpenHome, OpenAvatars)
};
