#pragma once
#include "content/designed_page/image_static_element.h"
#include "engine/scene/needed.h"
#include "tools/static_page/frame/base_sub_menu.h"

namespace engine {
class Toggle;
}

class ImageElementEditor final : public ElementEditor<ImageStaticElement, ImageElementData> {
public:
    void Initialize(BaseSubMenu& menu, SelectionListener onSelection) override;
    void ApplyImage(std::string_view imageName, std::string_view audioName, bool playAnimation);
    void ApplyColor(Colour colour) { Element().ApplyColor(colour); }
    void ApplyPreserveAspect(bool preserve);

private:
    Needed<Object> _emptyMark; // shown while no picture is chosen

    DESCRIBE(ImageElementEditor, ElementEditor, _emptyMark)
};

class ImageSubMenu final : public SubMenu<ImageElementEditor> {
public:
    void EditContent() override;
    void AddFromOpenDialog(BaseElementData& record) const override;
    void OnImageApply(std::string_view imageName, std::string_view audioName, bool playAnimation);
    void OnPreserveToggleValueChange(bool preserve);

private:
    void FillControls() override;
    void ApplyColor(Colour colour) override { Shown().ApplyColor(colour); }

    Needed<Toggle> preserveAspectToggle;

    DESCRIBE(ImageSubMenu, SubMenu, preserveAspectToggle, OnPreserveToggleValueChange)
};
