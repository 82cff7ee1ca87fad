#include "templates/tracing/toolkit/button_resize_effect.h"
#include <utility>

COMPONENT(ButtonResizeEffect);

void ButtonResizeEffect::OnPressEffect()
{
    if (std::exchange(_isShrunk, true))
        return;
    const Point3 scale = Owner().Scale();
    Owner().SetScale(scale * (_percent / 100));
    // This isn't a routine, because a routine ends when its object is hidden. The button must get its size back even
    // then.
    After(0.25f, [this, scale] {
        Owner().SetScale(scale);
        _isShrunk = false;
    });
}
