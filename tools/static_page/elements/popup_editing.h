#pragma once
#include "content/designed_page/popup_static_element.h"
#include "engine/scene/needed.h"
#include "tools/static_page/frame/base_sub_menu.h"

namespace engine {
class InputField;
class Toggle;
}

class PopupElementEditor final : public ElementEditor<PopupStaticElement, PopupElementData> {
public:
    void ApplyContentID(std::string_view id) { Record().contentId = id; }
    void ApplyText(std::string_view text);
    void ApplyHorizontalAlignment(HorizontalTextAlignment alignment);
    void ApplyPreserveAspect(bool preserve);

    DESCRIBE(PopupElementEditor, ElementEditor)
};

class PopupSubMenu final : public SubMenu<PopupElementEditor> {
public:
    void OnContentIdEdit(Ref<InputField> field);
    void OnTextEdit(Ref<InputField> field);
    void ApplyHorizontalAlignment();
    void OnPreserveToggleValueChange(bool preserve);

private:
    void FillControls() override;

    Needed<InputField> contentIdField, popupTxtField;
    Needed<Toggle> preserveAspectToggle;
    std::vector<Ref<Toggle>> horizontalAlignmentToggles; // one for each HorizontalTextAlignment

    DESCRIBE(PopupSubMenu, SubMenu, contentIdField, popupTxtField, preserveAspectToggle, horizontalAlignmentToggles,
             OnContentIdEdit, OnTextEdit, ApplyHorizontalAlignment, OnPreserveToggleValueChange)
};
