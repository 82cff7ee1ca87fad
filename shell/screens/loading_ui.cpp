#include "shell/screens/loading_ui.h"

COMPONENT(LoadingUI);
COMPONENT(LoadingUI_new);
COMPONENT(StartingLoadingUI);
COMPONENT(BufferingAnimationUI);
