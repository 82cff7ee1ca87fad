#pragma once
#include "engine/core.h"

/// Fetches a small web page to find out whether there is internet. `answer` is called later, on the main thread.
void CheckInternetConnection(Function<void(bool)> answer);
