#pragma once
#include "shell/screens/screen_base.h"

// They only cover the screen while something is fetched; all else is in their packed objects.

/// At every change of scenes and during many waits.
class LoadingUI final : public ScreenBase {
    DESCRIBE(LoadingUI, ScreenBase)
};
/// While a content item is made ready.
class LoadingUI_new final : public ScreenBase {
    DESCRIBE(LoadingUI_new, ScreenBase)
};
class StartingLoadingUI final : public ScreenBase {
    DESCRIBE(StartingLoadingUI, ScreenBase)
};
/// While a film waits for its next part.
class BufferingAnimationUI final : public ScreenBase {
    DESCRIBE(BufferingAnimationUI, ScreenBase)
};
