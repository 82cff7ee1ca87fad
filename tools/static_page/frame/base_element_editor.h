#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class BaseSubMenu;

/// Edits one element of a page. A press selects the element. A double click opens the popup for its content.
class BaseElementEditor : public Component, public HearsDown, public HearsClick {
public:
    using SelectionListener = Function<void(BaseElementEditor&)>;

    /// Give the element its record before you call this.
    virtual void Initialize(BaseSubMenu& menu, SelectionListener onSelection);
    virtual void OnResize() {}
    virtual void OnResizing() { OnResize(); } // called at every step of a drag; at its end, OnResize is called
    virtual void Select();
    virtual void UnSelect();
    void PrepareDataForExport(); // writes the element's place into its record

    BaseElementData& Data() const { return staticElement->Data(); }
    bool IsSelected() const { return corners->IsOn(); }

    void HearDown(const PointerEvent& event) override;
    void HearClick(const PointerEvent& event) override;

protected:
    Ref<BaseStaticElement> staticElement;
    Needed<Object> corners; // the frame with the handles
    Ref<BaseSubMenu> subMenu;

private:
    SelectionListener OnSelection;
    std::optional<double> lastMouseClickTime; // the time of the last press that could begin a double click
    bool _isSecondPress = false;

    DESCRIBE(BaseElementEditor, Component, staticElement, corners)
};

/// Base of the editor for one kind of element.
template <class ElementKind, class RecordKind>
class ElementEditor : public BaseElementEditor {
public:
    ElementKind& Element() const { return static_cast<ElementKind&>(*staticElement); }
    RecordKind& Record() const { return dynamic_cast<RecordKind&>(Data()); }

    DESCRIBE(ElementEditor, BaseElementEditor)
};
