#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace make_ten {

/// Switches the sound effects of all mini-games on or off, like the switch in their settings.
class SfxButton final : public Component {
public:
    void OnClick(); // called by the button

private:
    void OnFrame() override; // shows in every frame what is set, because the settings can change it, too
    Needed<Image> icon;
    Picture sfxOn;
    Picture sfxOff;

    DESCRIBE(SfxButton, Component, icon, sfxOn, sfxOff, OnClick)
};

}
