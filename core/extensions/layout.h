#pragma once
#include "engine/scene/object.h"

/// Destroys all active objects below this one. It stays itself, and so do hidden templates with all that is in them.
void ClearChildren(engine::Object& container);

// Where a rectangle is held. It neither moves nor changes its size.
void SetAnchorsToCorners(engine::Object& rectangle); // its own corners, as parts of the parent: it grows with it
void SetAnchorsToCenter(engine::Object& rectangle);  // its own middle
void SetAnchorsToTopCenter(engine::Object& rectangle);
