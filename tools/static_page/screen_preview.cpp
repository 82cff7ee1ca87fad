#include "tools/static_page/screen_preview.h"
#include <algorithm>

COMPONENT(ScreenPreview);

void ScreenPreview::SetDimension(ViewDimension dimension)
{
    constexpr float Ratios[] = {4 / 3.f, 16 / 9.f, 19 / 9.f};
    const float height = Owner().Size()._y;
    Owner().SetSize({height * Ratios[size_t(dimension)], height});
    _sheet->SetSize(dimension == ViewDimension::FourByThree ? _sheetSize : _wideSheetSize);
    Fit();
}

void ScreenPreview::Fit()
{
    const Point room = Owner().Parent()->Size(), own = Owner().Size();
    if (const float scale = std::min(room._x / own._x, room._y / own._y); scale != Owner().Scale()._x)
        Owner().SetScale(scale);
}
