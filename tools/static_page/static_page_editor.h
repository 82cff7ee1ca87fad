#pragma once
#include "content/designed_page/static_page.h"
#include "engine/scene/needed.h"
#include "tools/editing/abstract_tool.h"
#include "tools/static_page/frame/base_element_editor.h"
#include "tools/static_page/main_menu_view.h"

class HierarchyView;
class ScreenPreview;
class StaticEditorPopups;

/// Builds a designed page. Looks go into the records at once; places and drawing order only at an export.
class StaticPageEditor final : public AbstractTool {
public:
    using Element = StaticPageData::Element;

    // What is added lies in front and is selected.
    BaseElementEditor& AddElement(StaticElementType type); // a new one, in the middle
    BaseElementEditor& AddElement(Element record);         // where its record says
    // These hand over the record that was removed, or none.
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

    Event<Ref<BaseElementEditor>> OnElementAdded; // a new one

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
    Needed<Object> _nothingSelected; // stands in the place of the forms
    Ref<BaseElementEditor> selectedElement;

    DESCRIBE(StaticPageEditor, AbstractTool, staticPage, hierarchyView, subMenus, _menu, _preview, _popups,
             _nothingSelected)
};
