#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

namespace make_ten {

/// Switches the sound effects of all mini-games on or off. The mini-games' settings popup has the same switch.
class SfxButton final : public Component {
public:
    void OnClick(); // called by the Button component of the same object

private:
    void OnFrame() override; // keeps the icon up to date, because the settings popup can also switch the sound
    Needed<Image> icon;
    Picture sfxOn;
    Picture sfxOff;

    DESCRIBE(SfxButton, Component, icon, sfxOn, sfxOff, OnClick)
};

}
