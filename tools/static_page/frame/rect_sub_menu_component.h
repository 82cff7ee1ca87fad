#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"
#include "engine/ui/typing/input_field.h"

class BaseElementEditor;
class BaseSubMenu;

/// The fields with the place and size of the selected element. They show the present numbers while the author drags the
/// element. The author can also type new numbers.
class RectSubMenuComponent final : public Component {
public:
    void Populate(BaseSubMenu& menu, BaseElementEditor& editor);
    void UpdateRectValues();

    void OnXCoordinateChange(Ref<InputField> field) { Move(*field, &Point::_x); }
    void OnYCoordinateChange(Ref<InputField> field) { Move(*field, &Point::_y); }
    void OnWidthChange(Ref<InputField> field) { Resize(*field, &Point::_x); }
    void OnHeightChange(Ref<InputField> field) { Resize(*field, &Point::_y); }

private:
    void OnFrame() override;
    void Move(const InputField& field, float Point::* axis);
    void Resize(const InputField& field, float Point::* axis);

    Needed<InputField> _x_rect, _y_rect, _w_rect, _h_rect;
    Ref<BaseElementEditor> _element;
    Ref<BaseSubMenu> _baseMenu;
    Point _shownPlace, _shownSize;

    DESCRIBE(RectSubMenuComponent, Component, _x_rect, _y_rect, _w_rect, _h_rect, OnXCoordinateChange,
             OnYCoordinateChange, OnWidthChange, OnHeightChange)
};
