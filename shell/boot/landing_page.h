#pragma once
#include "engine/core.h"

/// The calm pages to which a message from the school can lead. One tap goes on.
class LandingPage final : public Component {
public:
    void OpenHome();
    void OpenAvatars();

private:
    void OnStart() override;

    DESCRIBE(LandingPage, Component, OpenHome, OpenAvatars)
};
