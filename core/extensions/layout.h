#pragma once
#include "engine/scene/object.h"

/// Destroys the container's child objects, except hidden ones. A hidden child object may be the original from which the
/// others are copied.
void ClearChildren(engine::Object& container);

// These set a rectangle's anchors without moving or resizing it.
void SetAnchorsToCorners(engine::Object& rectangle); // to its own corners, so that the rectangle grows with its parent
void SetAnchorsToCenter(engine::Object& rectangle);  // to its own middle
void SetAnchorsToTopCenter(engine::Object& rectangle);
