#pragma once
#include "engine/core.h"

namespace composing {

/// Arranges `children`, which are child objects of `room`, in one or more lines. Each line begins on the right. If
/// there isn't enough space, `room` is scaled down with everything in it. The function chooses the number of lines that
/// leaves the objects as large as possible.
void SetInLines(Object& room, const std::vector<Object*>& children, Point gap);

}
