#pragma once
#include "engine/scene/object.h"

/// Destroys the container's active children. Hidden ones stay, as they may be templates that are copied.
void ClearChildren(engine::Object& container);

// These set a rectangle's anchors without moving or resizing it.
void SetAnchorsToCorners(engine::Object& rectangle); // to its own corners: it grows with its parent
void SetAnchorsToCenter(engine::Object& rectangle);  // to its own middle
void SetAnchorsToTopCenter(engine::Object& rectangle);
