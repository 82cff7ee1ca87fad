#pragma once
// What the source file of a component needs. The build precompiles this header.
#include "scene/event.h"
#include "scene/log.h"
#include "scene/random.h"
#include "scene/routine.h"
#include "scene/time.h"

using namespace engine;
