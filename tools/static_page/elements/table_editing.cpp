#include "tools/static_page/elements/table_editing.h"
#include "engine/draw/shape.h"
#include "engine/ui/groups.h"
#include "engine/ui/typing/input_field.h"
#include "tools/editing/typed_values.h"
#include "tools/static_page/frame/rect_drag_handler.h"
#include <algorithm>

COMPONENT(TableCellEditor);
COMPONENT(TableElementEditor);
COMPONENT(TableSubMenu);

// ---- a cell ----

void TableCellEditor::HearDrop(const PointerEvent& event)
{
    auto dropped = event._dragged ? event._dragged->Get<BaseElementEditor>() : nullptr;
    if (!dropped)
        return;
    const auto table = dropped->Get<TableElementEditor>();
    if (table && table->Carries(*Owner().GetAbove<TableElementEditor>())) // each would follow the other for ever
        return;
    Associate(*dropped);
    AlignAssociatedElement();
}

void TableCellEditor::Associate(BaseElementEditor& element)
{
    AssociatedElement = &element;
    element.Get<RectDragHandler>()->OnDragBegin.Add(this, [this, taken = &element](Point, const PointerEvent&) {
        if (AssociatedElement.Get() == taken)
            AssociatedElement = nullptr;
    });
}

void TableCellEditor::ResizeAssociatedElement()
{
    constexpr float Margins = 10;
    const Point cell = Owner().Size();
    AssociatedElement->Owner().SetWorldPosition(Owner().WorldPosition());
    AssociatedElement->Owner().SetSize({std::max(cell._x - Margins, 0.f), std::max(cell._y - Margins, 0.f)});
}

void TableCellEditor::AlignAssociatedElement()
{
    if (!AssociatedElement)
        return;
    ResizeAssociatedElement();
    AssociatedElement->OnResize();
}

void TableCellEditor::OnTableDrag()
{
    if (!AssociatedElement)
        return;
    ResizeAssociatedElement();
    AssociatedElement->OnResizing();
}

// ---- the table ----

void TableElementEditor::Initialize(BaseSubMenu& menu, SelectionListener onSelection)
{
    ElementEditor::Initialize(menu, std::move(onSelection));
    auto& body = *Get<RectDragHandler>();
    body.OnDragBegin.Add(this, [this](Point, const PointerEvent&) { Element().SetTableCellInteractivity(false); });
    body.OnDragging.Add(this, [this](Point, const PointerEvent&) { TellCells(&TableCellEditor::OnTableDrag); });
    body.OnDragEnd.Add(this, [this](Point, const PointerEvent&) {
        Element().SetTableCellInteractivity(true);
        TellCells(&TableCellEditor::AlignAssociatedElement);
    });
}

TableCellEditor& TableElementEditor::Cell(size_t index) const
{
    return *Element().TableCells[index]->Get<TableCellEditor>();
}

void TableElementEditor::TellCells(void (TableCellEditor::*what)())
{
    for (size_t n = 0; n < CellCount(); ++n)
        (Cell(n).*what)();
}

bool TableElementEditor::Carries(const BaseElementEditor& element) const
{
    for (size_t n = 0; n < CellCount(); ++n)
        if (const BaseElementEditor* inCell = Cell(n).AssociatedElement.Get()) {
            const auto table = inCell->Get<TableElementEditor>();
            if (inCell == &element || (table && table->Carries(element)))
                return true;
        }
    return false;
}

/// Doesn't wait for the next layout, because elements take their place from the cells.
void TableElementEditor::FitCells()
{
    Element().CalculateTableSize();
    LayoutGroup::LayOutNow(Owner());
}

void TableElementEditor::OnResizing()
{
    FitCells();
    TellCells(&TableCellEditor::OnTableDrag);
}

void TableElementEditor::OnResize()
{
    FitCells();
    TellCells(&TableCellEditor::AlignAssociatedElement);
}

/// Elements keep the number of their cell, not its row and column.
void TableElementEditor::Redraw()
{
    std::vector<Ref<BaseElementEditor>> inCells;
    for (size_t n = 0; n < CellCount(); ++n)
        inCells.push_back(Cell(n).AssociatedElement);
    Element().RedrawTable();
    corners->MoveLast();
    for (size_t n = 0; n < std::min(CellCount(), inCells.size()); ++n)
        if (inCells[n])
            Cell(n).Associate(*inCells[n]);
    OnResize();
}

void TableElementEditor::ApplyRows(int count)
{
    Record().rows = count;
    Redraw();
}

void TableElementEditor::ApplyColumns(int count)
{
    Record().columns = count;
    Redraw();
}

void TableElementEditor::ApplyColor(Colour colour)
{
    Record().hexColor = colour.ToText();
    Element().ApplyColor(colour);
}

void TableElementEditor::ApplyBordersThickness(float weight)
{
    Record().bordersThickness = weight;
    Element().ApplyBordersThickness(weight);
}

// ---- the form ----

void TableSubMenu::FillControls()
{
    const TableElementData& record = Shown().Record();
    rowInputField->SetSilently(std::to_string(record.rows));
    columnInputField->SetSilently(std::to_string(record.columns));
    SetPickedColor(record.hexColor.value_or(""));
}

std::optional<int> TableSubMenu::CountIn(InputField& field) const
{
    const std::optional<int> count = Edited() ? TypedWholeNumber(field.Value()) : std::nullopt;
    if (!count || (*count >= 1 && *count <= TableStaticElement::MostRowsOrColumns))
        return count;
    field.SetSilently("1");
    return std::nullopt;
}

void TableSubMenu::OnRowsValueEdit(Ref<InputField> field)
{
    if (const std::optional<int> count = CountIn(*field))
        Shown().ApplyRows(*count);
}

void TableSubMenu::OnColumnsValueEdit(Ref<InputField> field)
{
    if (const std::optional<int> count = CountIn(*field))
        Shown().ApplyColumns(*count);
}

void TableSubMenu::OnBorderThicknessValueChange(float weight)
{
    if (TableElementEditor* table = Edited())
        table->ApplyBordersThickness(weight);
}
