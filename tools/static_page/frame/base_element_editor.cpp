#include "tools/static_page/frame/base_element_editor.h"
#include "core/extensions/layout.h"
#include "tools/static_page/frame/base_sub_menu.h"

void BaseElementEditor::Initialize(BaseSubMenu& menu, SelectionListener onSelection)
{
    subMenu = &menu;
    OnSelection = std::move(onSelection);
}

void BaseElementEditor::Select()
{
    corners->Show();
    corners->MoveLast();
    subMenu->Show();
    subMenu->Populate(*this);
}

void BaseElementEditor::UnSelect()
{
    corners->Hide();
    subMenu->Hide();
}

void BaseElementEditor::PrepareDataForExport()
{
    Object& element = Owner();
    const RectPlace held = element.Rect();
    SetAnchorsToCorners(element);
    Data().siblingIndex = element.Index();
    Data().position = element.Position();
    Data().minAncors = element.AnchorMin();
    Data().maxAnchors = element.AnchorMax();
    element.SetRect(held);
}

void BaseElementEditor::HearDown(const PointerEvent&)
{
    constexpr double DoublePress = 1; // seconds
    if (OnSelection)
        OnSelection(*this);
    _isSecondPress = lastMouseClickTime && Time::Now() - *lastMouseClickTime < DoublePress;
    if (!_isSecondPress)
        lastMouseClickTime = Time::Now();
}

/// Only now is it known that the second press was not the beginning of a drag.
void BaseElementEditor::HearClick(const PointerEvent&)
{
    if (_isSecondPress && IsSelected())
        subMenu->EditContent();
}
