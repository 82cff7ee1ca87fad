#pragma once
// What the source file of a component needs. The build compiles this header once for all.
#include "scene/event.h"
#include "scene/routine.h"

using namespace engine;
