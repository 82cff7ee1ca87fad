#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

class BaseSubMenu;

/// Beside an element while its page is edited: it is selected by a press, and its content opened by a second one.
class BaseElementEditor : public Component, public HearsDown, public HearsClick {
public:
    using SelectionListener = Function<void(BaseElementEditor&)>;

    virtual void Initialize(BaseSubMenu& menu, SelectionListener onSelection); // after the element has its record
    virtual void OnResize() {}
    virtual void OnResizing() { OnResize(); } // at every step of a drag, whose end brings OnResize
    virtual void Select();
    virtual void UnSelect();
    void PrepareDataForExport(); // its place goes into its record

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
    std::optional<double> lastMouseClickTime; // of the last press that was no second one
    bool _isSecondPress = false;

    DESCRIBE(BaseElementEditor, Component, staticElement, corners)
};

/// The editor of one kind of element.
template <class ElementKind, class RecordKind>
class ElementEditor : public BaseElementEditor {
public:
    ElementKind& Element() const { return static_cast<ElementKind&>(*staticElement); }
    RecordKind& Record() const { return dynamic_cast<RecordKind&>(Data()); }

    DESCRIBE(ElementEditor, BaseElementEditor)
};
