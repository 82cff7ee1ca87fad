#include "tools/static_page/hierarchy_view.h"
#include "core/extensions/layout.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include <algorithm>

COMPONENT(HierarchyView);

std::string HierarchyView::GenerateRowLabel(StaticElementType type)
{
    static constexpr const char* Kinds[] = {"Text ", "Image ", "Table ", "Popup "};
    const auto kind = size_t(type);
    return kind < std::size(Kinds) ? Kinds[kind] + std::to_string(++_made[kind]) : "";
}

void HierarchyView::OnAddElement(StaticElementType type)
{
    Object& row = Copy(*staticElementsRowsPrefab.at(size_t(type)), container.Get());
    const std::string label = GenerateRowLabel(type);
    row._name = Name(label);
    row.Show();
    row.GetBelow<Text>()->SetText(label);
    row.Get<Button>()->_click.Add(this, [this, &row] { OnRowClick.Raise(row.Index()); });
}

Object* HierarchyView::RowAt(int index) const
{
    return index >= 0 && size_t(index) < container->ChildCount() ? &container->Child(size_t(index)) : nullptr;
}

void HierarchyView::OnRemoveElement(int index)
{
    if (Object* row = RowAt(index))
        row->Destroy();
}

void HierarchyView::Move(int from, int to)
{
    if (RowAt(from) && RowAt(to))
        RowAt(from)->SetIndex(to);
}

void HierarchyView::OnSelection(int index, int previousIndex)
{
    Highlight(previousIndex, false);
    Highlight(index, true);
}

void HierarchyView::Highlight(int index, bool isOn)
{
    constexpr Colour LightGrey{0.97f, 0.97f, 0.97f, 1};
    if (Object* row = RowAt(index)) {
        row->Get<Graphic>()->SetTint(isOn ? LightGrey : Colour());
        row->Find("Chosen")->SetShown(isOn);
    }
}

void HierarchyView::Clean()
{
    ClearChildren(*container);
    std::ranges::fill(_made, 0);
}
