#include "tools/static_page/frame/rect_sub_menu_component.h"
#include "engine/text/numbers.h"
#include "tools/editing/typed_values.h"
#include "tools/static_page/frame/base_sub_menu.h"

COMPONENT(RectSubMenuComponent);

void RectSubMenuComponent::Populate(BaseSubMenu& menu, BaseElementEditor& editor)
{
    _baseMenu = &menu;
    _element = &editor;
    UpdateRectValues();
}

void RectSubMenuComponent::UpdateRectValues()
{
    _shownPlace = _element->Owner().Anchored();
    _shownSize = _element->Owner().Size();
    _x_rect->SetSilently(Decimal(_shownPlace._x, 2));
    _y_rect->SetSilently(Decimal(_shownPlace._y, 2));
    _w_rect->SetSilently(Decimal(_shownSize._x, 2));
    _h_rect->SetSilently(Decimal(_shownSize._y, 2));
}

void RectSubMenuComponent::OnFrame()
{
    if (_element && !(_element->Owner().Anchored() == _shownPlace && _element->Owner().Size() == _shownSize))
        UpdateRectValues();
}

void RectSubMenuComponent::Move(const InputField& field, float Point::* axis)
{
    const std::optional<float> typed = TypedNumber(field.Value());
    if (!typed || !_baseMenu->Edited())
        return;
    Point place = _element->Owner().Anchored();
    place.*axis = *typed;
    _element->Owner().SetAnchored(place);
    UpdateRectValues();
}

void RectSubMenuComponent::Resize(const InputField& field, float Point::* axis)
{
    const std::optional<float> typed = TypedNumber(field.Value());
    if (!typed || *typed < 0 || !_baseMenu->Edited())
        return;
    Point size = _element->Owner().Size();
    size.*axis = *typed;
    _element->Owner().SetSize(size);
    UpdateRectValues();
    _element->OnResize();
}
