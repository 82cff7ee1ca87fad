#pragma once
#include "shell/screens/screen_base.h"

/// Runs a button's action, even if that destroys the object that holds the action.
inline void Press(const Action& action)
{
    if (const Action kept = action)
        kept();
}

/// Like Press, but does nothing if the popup is closing already.
inline void PressOn(const ScreenBase& popup, const Action& action)
{
    if (!popup._isLeaving)
        Press(action);
}
