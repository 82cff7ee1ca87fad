#pragma once
#include "engine/core.h"

/// Asks a fixed page whether the internet can be reached. The answer comes later, on the main thread.
void CheckInternetConnection(Function<void(bool)> answer);
