#pragma once
#include "engine/core.h"

namespace engine {

/// What tweens and clips change about how an object looks, whatever it is drawn with.
///
/// Colour and opacity are those of its own picture or solid, and are multiplied into everything below it: a figure
/// fades as a whole. An element of the UI that has a picture changes only that; with a canvas group, the opacity is the
/// group's.
struct Looks {
    struct Tint {
        Colour _own, _below;
    };
    static bool HasTint(const Object& object); // anything to be seen, also below it and hidden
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

/// Two sets of three angles describe every turn. This one goes on past 90° about x, where the usual one turns back and
/// adds half a turn about y and z.
Point3 AnglesForTipping(const Object& object);

}
