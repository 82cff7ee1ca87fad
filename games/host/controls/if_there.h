#pragma once
#include "engine/core.h"

/// Shows or hides an object that some games don't have.
inline void ShowIfThere(const Ref<Object>& object, bool shown)
{
    if (object)
        object->SetShown(shown);
}
