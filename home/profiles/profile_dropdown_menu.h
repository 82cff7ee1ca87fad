#pragma once
#include "engine/core.h"

/// What the child's picture in the header opens.
class ProfileDropdownMenu final : public Component {
public:
    void OnClickAvatar();
    void OnClickSupportChannel();
    void OnClickExit(); // asks before the child is signed out

    DESCRIBE(ProfileDropdownMenu, Component, OnClickAvatar, OnClickSupportChannel, OnClickExit)
};
