#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/main_menu_view.h"

/// Shows the page as a child will see it. The page is first laid out in the size that it has for the child, so that its
/// texts have the same line breaks. Then it is scaled down to fit into the parent object.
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
