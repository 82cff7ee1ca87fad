#include "tools/static_page/static_page_editor.h"
#include "engine/text/text.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/typing/input_field.h"
#include "shell/screens/ui_manager.h"
#include "tools/static_page/frame/base_sub_menu.h"
#include "tools/static_page/frame/static_editor_popups.h"
#include "tools/static_page/hierarchy_view.h"
#include "tools/static_page/screen_preview.h"
#include "tools/static_page/static_tool_shortcuts_handler.h"
#include <algorithm>

COMPONENT(StaticPageEditor);

void StaticPageEditor::OnCreate()
{
    _menu->OnAddElement = [this](StaticElementType type) {
        Get<StaticToolShortcutsHandler>()->OnShortcutCommand(ShortcutCommand::NEW);
        AddElement(type);
    };
    _menu->OnRemoveElement = [this] {
        Get<StaticToolShortcutsHandler>()->OnShortcutCommand(ShortcutCommand::DELETE);
        RemoveElement();
    };
    _menu->OnElementMoveUp = [this] { MoveUpElement(); };
    _menu->OnElementMoveDown = [this] { MoveDownElement(); };
    _menu->OnBackButton = [this] { OnBackButtonClick(); };
    _menu->OnDimensionChange = [this](ViewDimension dimension) { OnDimensionChange(dimension); };
    hierarchyView->OnRowClick.Add(this, [this](int row) {
        BaseElementEditor& element = EditorAt(size_t(row));
        OnSelection(element);
        if (auto document = element.Owner().GetAbove<ScrollView>())
            document->CentreOn(element.Owner());
    });
}

bool StaticPageEditor::ShouldExecuteShortcut() const
{
    return !_popups->IsActive() && !InputField::Focused() && !UIManager::IsShowingUI<ScreenBase>();
}

// ---- record and page ----

float StaticPageEditor::PageHeight() const { return staticPage->Container().Size()._y; }

void StaticPageEditor::Populate()
{
    if (!toolData.As<StaticPageData>()) { // a bare record: nothing but its id
        StaticPageData page;
        page.id = toolData->id;
        toolData = page;
    }
    staticPage->PopulateInPlace(Record());
    for (size_t n = 0; n < staticPage->Container().ChildCount(); ++n)
        Adopt(*EditorAt(n).Get<BaseStaticElement>());
}

void StaticPageEditor::PrepareDataForExport()
{
    for (const Ref<BaseStaticElement>& element : staticPage->GetStaticElements())
        element->Get<BaseElementEditor>()->PrepareDataForExport();
}

void StaticPageEditor::AddFromOpenDialog(ToolsRecord& draft) const
{
    if (!selectedElement)
        return;
    const BaseElementData& edited = selectedElement->Data();
    const size_t place =
        size_t(std::ranges::find(Record().pageElements, &edited, &Element::Get) - Record().pageElements.begin());
    subMenus.at(size_t(edited.elementType))->AddFromOpenDialog(*draft.As<StaticPageData>()->pageElements.at(place));
}

void StaticPageEditor::Clean()
{
    UnSelect();
    staticPage->Clear();
    hierarchyView->Clean();
}

void StaticPageEditor::OnDimensionChange(ViewDimension dimension)
{
    PrepareDataForExport();
    _preview->SetDimension(dimension);
    Clean();
    Populate();
}

// ---- adding and removing ----

BaseElementEditor& StaticPageEditor::EditorAt(size_t drawingPosition) const
{
    return *staticPage->Container().Child(drawingPosition).Get<BaseElementEditor>();
}

BaseElementEditor& StaticPageEditor::Adopt(BaseStaticElement& element)
{
    const StaticElementType type = element.Data().elementType;
    auto& editor = *element.Get<BaseElementEditor>();
    editor.Initialize(*subMenus.at(size_t(type)),
                      While(this, [this](BaseElementEditor& pressed) { OnSelection(pressed); }));
    hierarchyView->OnAddElement(type);
    return editor;
}

BaseElementEditor& StaticPageEditor::AddElement(StaticElementType type)
{
    BaseElementData& record = Record().AddElement(StaticPageData::CreateElementData(type));
    BaseStaticElement& element = staticPage->InstantiateElement(type);
    element.Initialize(record);
    BaseElementEditor& editor = Adopt(element);
    OnElementAdded.Raise(&editor);
    OnSelection(editor);
    return editor;
}

BaseElementEditor& StaticPageEditor::AddElement(Element added)
{
    BaseElementData& record = Record().AddElement(std::move(added));
    BaseStaticElement& element = staticPage->InstantiateElement(record.elementType);
    StaticPage::TransformPositionWithRectScaling(element, record);
    element.Initialize(record);
    BaseElementEditor& editor = Adopt(element);
    OnSelection(editor);
    return editor;
}

StaticPageEditor::Element StaticPageEditor::RemoveElement()
{
    return selectedElement ? RemoveElement(&selectedElement->Data()) : Element();
}

StaticPageEditor::Element StaticPageEditor::RemoveElement(const BaseElementData* record)
{
    for (size_t n = 0; n < staticPage->Container().ChildCount(); ++n) {
        BaseElementEditor& editor = EditorAt(n);
        if (&editor.Data() != record)
            continue;
        UnSelect();
        editor.PrepareDataForExport();
        hierarchyView->OnRemoveElement(int(n));
        staticPage->RemoveElement(*editor.Get<BaseStaticElement>());
        editor.Destroy();
        return Record().RemoveElement(record);
    }
    return {};
}

// ---- the selected element ----

void StaticPageEditor::UnSelect()
{
    if (!selectedElement)
        return;
    hierarchyView->OnSelection(-1, selectedElement->Owner().Index());
    selectedElement->UnSelect();
    selectedElement = nullptr;
    _nothingSelected->Show();
}

void StaticPageEditor::OnSelection(BaseElementEditor& element)
{
    UnSelect();
    selectedElement = &element;
    _nothingSelected->Hide();
    hierarchyView->OnSelection(element.Owner().Index(), -1);
    element.Select();
}

void StaticPageEditor::MoveUpElement()
{
    if (!selectedElement)
        return;
    const int position = selectedElement->Owner().Index();
    hierarchyView->OnElementMoveUp(position);
    selectedElement->Owner().SetIndex(position + 1); // the foremost stays where it is
}

void StaticPageEditor::MoveDownElement()
{
    const int position = selectedElement ? selectedElement->Owner().Index() : 0;
    if (position == 0)
        return;
    hierarchyView->OnElementMoveDown(position);
    selectedElement->Owner().SetIndex(position - 1);
}
