#include "tools/static_page/frame/rect_fixer.h"
#include <algorithm>
#include <cmath>

COMPONENT(RectFixer);

void RectFixer::Fix(Point resolution)
{
    const Point3 position = Owner().Position();
    const Point place = Fitted(referencePosition, position.Flat(), resolution);
    Owner().SetPosition({place._x, place._y, position._z});
    Owner().SetSize(Fitted(referenceSize, Owner().Size(), resolution));
}

Point RectFixer::Fitted(Point reference, Point present, Point resolution) const
{
    constexpr float Same = 0.05f;
    const auto [width, height] = referenceResolution;
    const Point fitted{resolution._x / resolution._y * reference._x / (width / std::max(height, 1.f)),
                       resolution._y / resolution._x * reference._y / (height / std::max(width, 1.f))};
    const bool differs = std::abs(present._x - fitted._x) > Same || std::abs(present._y - fitted._y) > Same;
    return adjustRectByFactor && rectAdjustmentFactor > 0 && differs ? (fitted + reference) / rectAdjustmentFactor
                                                                     : fitted;
}
