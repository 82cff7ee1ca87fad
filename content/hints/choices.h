#pragma once
#include "content/hints/hint.h"

/// The hint for a screen that has none of its own: the hand points at what can be tapped or dragged, and at where to
/// drop it. The hand doesn't tell what is right.
HintSequence PointAtChoices(const Object& screen);
