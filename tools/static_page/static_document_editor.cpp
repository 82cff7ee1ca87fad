#include "tools/static_page/static_document_editor.h"
#include "engine/text/numbers.h"
#include "engine/ui/lists/scroll_view.h"
#include "engine/ui/typing/input_field.h"
#include "tools/editing/typed_values.h"
#include "tools/static_page/static_page_editor.h"

COMPONENT(StaticDocumentEditor);

StaticPageData& StaticDocumentEditor::Record() const { return Get<StaticPageEditor>()->Record(); }

void StaticDocumentEditor::OnCreate()
{
    Get<StaticPageEditor>()->OnElementAdded.Add(this, [this](Ref<BaseElementEditor> added) { OnElementAdded(*added); });
    staticDocument->staticPage->OnPopulateBegin.Add(this, [this](const StaticPageData&) {
        Record().toolType = ToolType::StaticDocumentDesign;
        ShowLength();
    });
}

void StaticDocumentEditor::ShowLength() { pageLengthField->SetSilently(Whole(Record().pageLengthInInches)); }

void StaticDocumentEditor::OnDocumentLengthEdit(Ref<InputField> field)
{
    constexpr int Shortest = 3, Longest = 12;
    const std::optional<int> inches = TypedWholeNumber(field->Value());
    if (!inches || float(*inches) == Record().pageLengthInInches)
        return;
    if (*inches < Shortest || *inches > Longest)
        return ShowLength();
    Record().pageLengthInInches = float(*inches);
    staticDocument->staticPage->SetAnchorsOfAllElementsToTopCenter();
    staticDocument->UpdateContainerSize(Record().pageLengthInInches);
}

/// Moves a new element from the middle of the whole document to the middle of the visible part.
void StaticDocumentEditor::OnElementAdded(BaseElementEditor& element)
{
    const float unseen = (Record().pageLengthInInches - StaticDocument::defaultDocumentSizeInInches) *
                         StaticDocument::documentLengthUnitsPerInch;
    element.Owner().SetAnchored(element.Owner().Anchored() + Point{0, (_scroll->Upright() - 0.5f) * unseen});
}
