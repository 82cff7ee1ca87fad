#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/main_menu_view.h"

/// A child's screen, scaled down to fit its parent. Inside it the page has the same size as for the child, so that rows
/// break at the same words.
class ScreenPreview final : public Component {
public:
    void SetDimension(ViewDimension dimension);

private:
    void OnCreate() override { SetDimension(ViewDimension::FourByThree); }
    void OnLateFrame() override { Fit(); }
    void Fit();

    Needed<Object> _sheet;
    Point _sheetSize, _wideSheetSize; // the page's size on a screen of 4:3, and on all others

    DESCRIBE(ScreenPreview, Component, _sheet, _sheetSize, _wideSheetSize)
};
