#pragma once
#include "engine/scene/needed.h"
#include "tools/static_page/elements/text_element_editor.h"
#include "tools/static_page/frame/base_sub_menu.h"

namespace engine {
class DropDown;
class InputField;
class Toggle;
}

class TextSubMenu final : public SubMenu<TextElementEditor> {
public:
    static constexpr int UsualFontSize = 50;

    void EditContent() override;
    void AddFromOpenDialog(BaseElementData& record) const override;
    void OnTextApply(std::string_view text, std::string_view audioName);
    void OnFontValueEdit(Ref<InputField> field);
    void OnFontStyleChange(int style);
    void OnUnderlineToggleChange(bool isOn);
    void OnStrikethroughToggleChange(bool isOn);
    void OnHorizontalAlignmentToggle();
    void OnVerticalAlignmentToggle();

    int currentFontSize = UsualFontSize; // the size that new texts get

private:
    void OnLateFrame() override;
    void FillControls() override;
    void ApplyColor(Colour colour) override { Shown().ApplyColor(colour); }
    void ShowSize(int size);

    Needed<InputField> fontSizeField;
    int _shownSize = 0;
    Needed<DropDown> _fontStyle;
    Needed<Toggle> _underline, _strikethrough;
    std::vector<Ref<Toggle>> horizontalAlignmentToggles, verticalAlignmentToggles; // one for each alignment

    DESCRIBE(TextSubMenu, SubMenu, fontSizeField, _fontStyle, _underline, _strikethrough, horizontalAlignmentToggles,
             verticalAlignmentToggles, OnFontValueEdit, OnFontStyleChange, OnUnderlineToggleChange,
             OnStrikethroughToggleChange, OnHorizontalAlignmentToggle, OnVerticalAlignmentToggle)
};
