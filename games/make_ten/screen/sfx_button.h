#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace make_ten {

/// Switches the sounds of all mini-games, as their settings do.
class SfxButton final : public Component {
public:
    void OnClick(); // bound to the button

private:
    void OnFrame() override; // the settings may have switched the sounds
    Needed<Image> icon;
    Picture sfxOn;
    Picture sfxOff;

    DESCRIBE(SfxButton, Component, icon, sfxOn, sfxOff, OnClick)
};

}
