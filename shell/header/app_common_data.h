#pragma once
#include "engine/core.h"

/// What header and rewards share: the data asset "Prefabs/AppCommonData".
struct AppCommonData final : Component {
    static const AppCommonData& Shared();

    std::vector<Picture> _extraStar;
    Sound _starUp;
    Sound _levelUp;
    Sound _unlockCB;
    Picture _backBttnBlue; // on light screens
    Picture _backBttnWhite;

    DESCRIBE(AppCommonData, Component, _extraStar, _starUp, _levelUp, _unlockCB, _backBttnBlue, _backBttnWhite)
};
