#pragma once
#include "engine/ui/devices/hand.h"
#include "tests/driver/onlooker.h"

inline Object* Reachable(std::string_view path)
{
    Object* found = Onlooker::Find(path);
    return found && Hand::CanReach(*found) ? found : nullptr;
}

inline bool TapIfThere(std::string_view path)
{
    const Object* found = Reachable(path);
    if (found)
        Hand::Tap(Hand::Middle(*found));
    return found;
}

/// Drags `from` to `to`. If both are the same object, taps it. Does nothing if a finger can't reach `from`.
inline void Stroke(const Object& from, const Object& to)
{
    if (Hand::CanReach(from))
        &from == &to ? Hand::Tap(Hand::Middle(from)) : Hand::Drag(Hand::Middle(from), Hand::Middle(to));
}

inline bool DragIfThere(std::string_view from, std::string_view to)
{
    const Object *thing = Reachable(from), *place = Onlooker::Find(to);
    if (thing && place)
        Stroke(*thing, *place);
    return thing && place;
}
