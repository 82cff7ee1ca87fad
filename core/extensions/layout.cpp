#include "core/extensions/layout.h"

using namespace engine;

void ClearChildren(Object& container)
{
    for (size_t i = container.ChildCount(); i-- > 0;)
        if (container.Child(i).IsOn())
            container.Child(i).Destroy();
}

static void SetAnchorsToParts(Object& rectangle, bool corners)
{
    const Rectangle own = rectangle.LocalRect();
    const Object* parent = rectangle.Parent();
    const Rectangle frame = parent ? parent->LocalRect() : Rectangle();
    if (frame._width <= 0 || frame._height <= 0)
        return;
    const Point3 place = rectangle.Position();
    const Point min{(place._x + own._x - frame._x) / frame._width, (place._y + own._y - frame._y) / frame._height};
    const Point max{min._x + own._width / frame._width, min._y + own._height / frame._height};
    const Point middle{(min._x + max._x) / 2, (min._y + max._y) / 2};
    rectangle.SetAnchors(corners ? min : middle, corners ? max : middle, Keep::World);
}

void SetAnchorsToCorners(Object& rectangle) { SetAnchorsToParts(rectangle, true); }

void SetAnchorsToCenter(Object& rectangle) { SetAnchorsToParts(rectangle, false); }

void SetAnchorsToTopCenter(Object& rectangle) { rectangle.SetAnchors({0.5f, 1}, {0.5f, 1}, Keep::World); }
