#pragma once
#include "content/hints/hint.h"

/// For a screen without a hint of its own: the hand points at what can be tapped or dragged there, and on to where it
/// goes. It doesn't tell what is right.
HintSequence PointAtChoices(const Object& screen);
