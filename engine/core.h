#pragma once
// Include this header in the source file of a component: it contains what nearly all components need. The build
// precompiles it.
#include "scene/event.h"
#include "scene/log.h"
#include "scene/random.h"
#include "scene/routine.h"
#include "scene/time.h"

using namespace engine;
