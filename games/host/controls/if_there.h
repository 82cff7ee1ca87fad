#pragma once
#include "engine/core.h"

/// For parts that not every layout has.
inline void ShowIfThere(const Ref<Object>& object, bool shown)
{
    if (object)
        object->SetShown(shown);
}
