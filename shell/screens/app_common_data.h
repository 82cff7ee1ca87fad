#pragma once
#include "engine/core.h"

/// Pictures and sounds that the header and the rewards share. To get them, write
/// Packed<AppCommonData>("Settings/AppCommonData").
class AppCommonData final : public Component {
public:
    std::vector<Picture> _extraStar;
    Sound _starUp;
    Sound _levelUp;
    Sound _unlockCB;
    Picture _backBttnBlue;
    Picture _backBttnWhite;

    DESCRIBE(AppCommonData, Component, _extraStar, _starUp, _levelUp, _unlockCB, _backBttnBlue, _backBttnWhite)
};
