#pragma once
#include "content/hints/hint.h"

/// Returns the hint for a screen that has none of its own: a hand points at everything that can be tapped or dragged,
/// and at the places to drop things on. It doesn't show which answer is right.
HintSequence PointAtChoices(const Object& screen);
