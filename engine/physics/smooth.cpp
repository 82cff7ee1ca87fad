#include "engine/scene/frame.h"
#include "space.h"
#include <utility>

namespace engine {

// Smooth bodies (AnyBody::IsSmooth()) are shown between their places before and after the last physics step. When the
// next frame begins, they return to the place after the step, because physics needs their true place.

Seat Seat::Local(const Object& object) { return {object.Position(), object.Rotation()}; }
static void SetLocal(Object& object, const Seat& seat)
{
    object.SetPosition(seat._at);
    object.SetRotation(seat._turn);
}

void Space::ShowSmooth()
{
    const float way = Clamp(_left / Time::PhysicsStep, 0, 1);
    for (const std::unique_ptr<Part>& each : _parts) {
        Part& part = *each;
        if (!part.IsDynamic() || !part._body->IsSmooth() || part._last == part._local)
            continue;
        Object& object = *part._object;
        if (!(Seat::Local(object) == part._local))
            continue; // code has put it elsewhere
        part._parentVersion = object.Parent()->PlaceVersion();
        SetLocal(object, {Lerp(part._last._at, part._local._at, way), Lerp(part._last._turn, part._local._turn, way)});
        part._between = Seat::Local(object);
        part._shown = object.PlaceVersion();
    }
}

void Space::ShowTrue()
{
    for (const std::unique_ptr<Part>& part : _parts) {
        Object& object = *part->_object;
        if (!std::exchange(part->_shown, 0) || !(Seat::Local(object) == part->_between))
            continue;
        SetLocal(object, part->_local);
        // If the parent has moved in the meantime, `_version` stays old, so that the solver reads the new place.
        if (part->_parentVersion == object.Parent()->PlaceVersion())
            part->_version = object.PlaceVersion();
    }
}

namespace {
void ShowAllSmooth()
{
    Space::Flat().ShowSmooth();
    Space::Deep().ShowSmooth();
}
const FramePart showing{Phase::Pointer, -100, &ShowAllSmooth};
}

}
