#pragma once
#include "engine/core.h"

/// The menu that opens when the child taps the profile picture in the header.
class ProfileDropdownMenu final : public Component {
public:
    void OnClickAvatar();
    void OnClickSupportChannel();
    void OnClickExit(); // asks before the child is signed out

    DESCRIBE(ProfileDropdownMenu, Component, OnClickAvatar, OnClickSupportChannel, OnClickExit)
};
