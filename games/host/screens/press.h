#pragma once
#include "shell/screens/screen_base.h"

/// What a button does. The action may destroy who keeps it.
inline void Press(const Action& action)
{
    if (const Action kept = action)
        kept();
}

/// A popup on its way out answers no more.
inline void PressOn(const ScreenBase& popup, const Action& action)
{
    if (!popup._isLeaving)
        Press(action);
}
