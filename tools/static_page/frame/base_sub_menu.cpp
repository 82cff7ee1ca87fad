#include "tools/static_page/frame/base_sub_menu.h"
#include "content/themes/html_colour.h"
#include "engine/draw/graphic.h"
#include "tools/static_page/frame/rect_sub_menu_component.h"

void BaseSubMenu::Populate(BaseElementEditor& editor)
{
    constexpr float Guard = 0.2f;
    IsSubMenuViewUpdating = true;
    Stop(_updateEnd);
    _updateEnd = After(Guard, [this] { IsSubMenuViewUpdating = false; });

    staticElement = &editor;
    if (_rectSubMenu)
        _rectSubMenu->Populate(*this, editor);
    FillControls();
}

void BaseSubMenu::OnEditClick()
{
    if (Edited())
        EditContent();
}

void BaseSubMenu::OnColorClick()
{
    ColorPalletePopup& palette = *_popups->colorPalletePopup;
    palette.Show();
    palette.Populate(While(this, [this](Colour colour) { OnColorApply(colour); }), pickedColorImage->Tint());
}

void BaseSubMenu::OnColorApply(Colour colour)
{
    if (!Edited())
        return;
    pickedColorImage->SetTint(colour);
    ApplyColor(colour);
}

void BaseSubMenu::SetPickedColor(std::string_view colour)
{
    pickedColorImage->SetTint(HtmlColour(colour).value_or(Colour{0, 0, 0, 1}));
}
