#pragma once
#include "shell/screens/screen_base.h"

// Pictures that cover the screen while something is fetched. Their packed objects are in assets/Prefabs/UI.

/// The usual loading picture, shown whenever the scene changes and during many waits.
class LoadingUI final : public ScreenBase {
    DESCRIBE(LoadingUI, ScreenBase)
};
/// Shown while a content item is made ready.
class LoadingUI_new final : public ScreenBase {
    DESCRIBE(LoadingUI_new, ScreenBase)
};
class StartingLoadingUI final : public ScreenBase {
    DESCRIBE(StartingLoadingUI, ScreenBase)
};
/// Shown while a film waits for its next part.
class BufferingAnimationUI final : public ScreenBase {
    DESCRIBE(BufferingAnimationUI, ScreenBase)
};
