#pragma once
#include "engine/core.h"

namespace engine {

/// What tweens and clips change about how an object looks, whatever it is drawn with.
///
/// Colour and opacity apply to the object's own picture or solid, and to everything below the object: a figure fades as
/// a whole. There are two exceptions in the UI: if an element shows a picture, only that picture changes, not what lies
/// below the element. If it has a canvas group, the opacity of that group changes.
struct Looks {
    struct Tint {
        Colour _own, _below;
    };
    static bool HasTint(const Object& object); // something is drawn at or below it, also if hidden
    static Tint TintOf(const Object& object);
    static void SetTint(Object& object, const Tint& tint);
    static void SetTint(Object& object, Colour tint) { SetTint(object, {tint, tint}); }

    struct Opacity {
        float _own = 1, _below = 1;
    };
    static bool HasOpacity(const Object& object);
    static Opacity OpacityOf(const Object& object);
    static void SetOpacity(Object& object, Opacity opacity);
    static void SetOpacity(Object& object, float opacity) { SetOpacity(object, {opacity, opacity}); }

    static bool HasPicture(const Object& object); // an image, sprite or solid
    static void SetPicture(Object& object, Picture picture);

    static bool HasFill(const Object& object); // an image or ring sector
    static float FillOf(const Object& object);
    static void SetFill(Object& object, float part);

    static Point SizeOf(const Object& object); // of its sprite, else of its rectangle
    static void SetSize(Object& object, Point size);
};

/// Returns the object's angles in a form for tipping it over about x: x goes on growing past 90°. Object::Angles()
/// describes the same rotation in another way: there, x goes back from 90°, and y and z get half a turn more.
Point3 AnglesForTipping(const Object& object);

}
