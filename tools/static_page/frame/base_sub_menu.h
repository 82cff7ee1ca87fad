#pragma once
#include "tools/static_page/frame/base_element_editor.h"
#include "tools/static_page/frame/static_editor_popups.h"

namespace engine {
class Graphic;
}
class RectSubMenuComponent;

/// Base of the forms beside the page. There is a form for each kind of element. It shows the values of the selected
/// element.
class BaseSubMenu : public Component {
public:
    void Populate(BaseElementEditor& editor);
    virtual void EditContent() {} // opens the popup for this kind of element
    /// If the popup for this kind of element is open, copies what is typed there into the record. The backup of unsaved
    /// work needs this, because the author hasn't pressed "Apply" yet.
    virtual void AddFromOpenDialog(BaseElementData&) const {}
    void OnEditClick();
    void OnColorClick();
    void SetPickedColor(std::string_view colour); // black if the text is no colour

    /// Call this when a field of the form reports a new value. Returns the editor of the selected element, so that you
    /// can pass the value to it. Returns null during Populate() and for a moment after it, because values that are
    /// reported then don't come from the author.
    BaseElementEditor* Edited() const { return IsSubMenuViewUpdating ? nullptr : staticElement.Get(); }

protected:
    virtual void FillControls() = 0;
    virtual void ApplyColor(Colour) {}
    StaticEditorPopups& Popups() const { return *_popups; }

    Ref<BaseElementEditor> staticElement;

private:
    void OnColorApply(Colour colour);

    Ref<Graphic> pickedColorImage;
    Ref<RectSubMenuComponent> _rectSubMenu; // unset in the form for tables
    Ref<StaticEditorPopups> _popups;
    bool IsSubMenuViewUpdating = false;
    Ref<Job> _updateEnd;

    DESCRIBE(BaseSubMenu, Component, pickedColorImage, _rectSubMenu, _popups, OnEditClick, OnColorClick)
};

template <class Editor>
class SubMenu : public BaseSubMenu {
protected:
    Editor& Shown() const { return static_cast<Editor&>(*staticElement); }
    Editor* Edited() const { return static_cast<Editor*>(BaseSubMenu::Edited()); }

    DESCRIBE(SubMenu, BaseSubMenu)
};
