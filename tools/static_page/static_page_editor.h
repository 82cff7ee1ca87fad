#pragma once
#include "content/designed_page/static_page.h"
#include "engine/scene/needed.h"
#include "tools/editing/abstract_tool.h"
#include "tools/static_page/frame/base_element_editor.h"
#include "tools/static_page/main_menu_view.h"

class HierarchyView;
class ScreenPreview;
class StaticEditorPopups;

/// Edits a designed page. When an element's look changes, so does its record. Its place and drawing order are only
/// written into the record when the page is exported.
class StaticPageEditor final : public AbstractTool {
public:
    using Element = StaticPageData::Element;

    // These add an element in front of all others, and select it.
    BaseElementEditor& AddElement(StaticElementType type); // a new one, in the middle of the page
    BaseElementEditor& AddElement(Element record);         // at the place that its record names
    // These return the removed record, or nothing.
    Element RemoveElement(); // the selected one
    Element RemoveElement(const BaseElementData* record);

    void OnSelection(BaseElementEditor& element);
    void MoveUpElement(); // one step to the front
    void MoveDownElement();
    void OnDimensionChange(ViewDimension dimension);
    void Clean();

    StaticPageData& Record() const { return *toolData.As<StaticPageData>(); }
    float PageHeight() const;
    BaseElementEditor* SelectedElement() const { return selectedElement.Get(); }
    bool ShouldExecuteShortcut() const;

    Event<Ref<BaseElementEditor>> OnElementAdded; // only raised by AddElement(type)

private:
    void OnCreate() override;
    ToolsRecord GetNewData() const override { return StaticPageData(); }
    void Populate() override;
    void PrepareDataForExport() override;
    void AddOpenDialog(ToolsRecord& draft) const override;
    BaseElementEditor& Adopt(BaseStaticElement& element);
    BaseElementEditor& EditorAt(size_t drawingPosition) const;
    void UnSelect();

    Ref<StaticPage> staticPage;
    Needed<HierarchyView> hierarchyView;
    std::vector<Ref<BaseSubMenu>> subMenus; // by StaticElementType
    Needed<MainMenuView> _menu;
    Needed<ScreenPreview> _preview;
    Needed<StaticEditorPopups> _popups;
    Needed<Object> _nothingSelected; // shown in place of the forms
    Ref<BaseElementEditor> selectedElement;

    DESCRIBE(StaticPageEditor, AbstractTool, staticPage, hierarchyView, subMenus, _menu, _preview, _popups,
             _nothingSelected)
};
