#pragma once
#include "engine/core.h"

namespace engine {

/// Reads and changes how an object looks, whether it is a picture, a text or a solid. Tweens and animation clips use
/// this.
///
/// Colour and opacity apply to the object's own picture or solid and to everything below the object, so a figure fades
/// as a whole. There are two exceptions in the UI:
/// - If a UI object itself shows a picture or text, only this changes, not the objects below.
/// - If a UI object has a CanvasGroup, SetOpacity() sets the opacity of that group.
struct Looks {
    struct Tint {
        Colour _own, _below;
    };
    /// Returns true if there is anything to tint: a picture, text or solid of the object or of an object below. Hidden
    /// objects count, too.
    static bool HasTint(const Object& object);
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

    static bool HasPicture(const Object& object); // true for an image, a sprite or a solid
    static void SetPicture(Object& object, Picture picture);

    static bool HasFill(const Object& object); // true for an image or a ring sector
    static float FillOf(const Object& object);
    static void SetFill(Object& object, float part);

    static Point SizeOf(const Object& object); // the size of its Sprite, or of its rectangle if it has no Sprite
    static void SetSize(Object& object, Point size);
};

/// Returns the object's angles. Use them to turn the object further about x, that is, to tip it. If you add degrees to
/// the x of Object::Angles() instead, the object may turn back.
///
/// Example: an object has been turned by 120° about x. This function returns {120, 0, 0}. If you add 10° to x, the
/// object turns further, to 130°. Object::Angles() returns {60, 180, 180} for the same rotation. If you add 10° to that
/// x, the object turns back to 110°.
Point3 AnglesForTipping(const Object& object);

}
