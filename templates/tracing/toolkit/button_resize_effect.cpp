#include "templates/tracing/toolkit/button_resize_effect.h"
#include <utility>

COMPONENT(ButtonResizeEffect);

void ButtonResizeEffect::OnPressEffect()
{
    if (std::exchange(_isShrunk, true))
        return;
    const Point3 scale = Owner().Scale();
    Owner().SetScale(scale * (_percent / 100));
    After(0.25f, [this, scale] { // not a routine: a button that is hidden meanwhile must grow back too
        Owner().SetScale(scale);
        _isShrunk = false;
    });
}
