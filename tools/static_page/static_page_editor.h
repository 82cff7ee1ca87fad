#pragma once
#include "content/designed_page/static_page.h"
#include "engine/scene/needed.h"
#include "tools/editing/abstract_tool.h"
#include "tools/static_page/frame/base_element_editor.h"
#include "tools/static_page/main_menu_view.h"

class HierarchyView;
class ScreenPreview;
class StaticEditorPopups;

/// Edits a designed page. When the author changes the look of an element, its record changes at once. The element's
/// place and drawing order are only written into the record by PrepareDataForExport().
class StaticPageEditor final : public AbstractTool {
public:
    using Element = StaticPageData::Element;

    // Both functions add an element in front of all others, and select it.
    BaseElementEditor& AddElement(StaticElementType type); // adds a new element in the middle of the page
    BaseElementEditor& AddElement(Element record);         // adds an element at the place that is in its record
    // Both functions return the removed element's record, or nothing if no element was removed.
    Element RemoveElement(); // removes the selected element
    Element RemoveElement(const BaseElementData* record);

    void OnSelection(BaseElementEditor& element);
    void MoveUpElement(); // moves the selected element one step to the front
    void MoveDownElement();
    void OnDimensionChange(ViewDimension dimension);
    void Clean();

    StaticPageData& Record() const { return *toolData.As<StaticPageData>(); }
    float PageHeight() const;
    BaseElementEditor* SelectedElement() const { return selectedElement.Get(); }
    bool ShouldExecuteShortcut() const;

    /// Raised when the author has added a new element. Not raised when an element is duplicated, or comes back because
    /// the author has undone its removal.
    Event<Ref<BaseElementEditor>> OnElementAdded;

private:
    void OnCreate() override;
    ToolsRecord GetNewData() const override { return StaticPageData(); }
    void Populate() override;
    void PrepareDataForExport() override;
    void AddFromOpenDialog(ToolsRecord& draft) const override;
    BaseElementEditor& Adopt(BaseStaticElement& element);
    BaseElementEditor& EditorAt(size_t drawingPosition) const;
    void UnSelect();

    Ref<StaticPage> staticPage;
    Needed<HierarchyView> hierarchyView;
    std::vector<Ref<BaseSubMenu>> subMenus; // one for each StaticElementType
    Needed<MainMenuView> _menu;
    Needed<ScreenPreview> _preview;
    Needed<StaticEditorPopups> _popups;
    Needed<Object> _nothingSelected; // a text that is only shown while no element is selected
    Ref<BaseElementEditor> selectedElement;

    DESCRIBE(StaticPageEditor, AbstractTool, staticPage, hierarchyView, subMenus, _menu, _preview, _popups,
             _nothingSelected)
};
