#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/main_menu_view.h"

/// A child's screen, made smaller to fit its parent. In it the page has the very size that it has there, so that rows
/// break at the same words.
class ScreenPreview final : public Component {
public:
    void SetDimension(ViewDimension dimension);

private:
    void OnCreate() override { SetDimension(ViewDimension::FourByThree); }
    void OnLateFrame() override { Fit(); }
    void Fit();

    Needed<Object> _sheet;
    Point _sheetSize, _wideSheetSize;

    DESCRIBE(ScreenPreview, Component, _sheet, _sheetSize, _wideSheetSize)
};
