#include "content/designed_page/table_static_element.h"
#include "content/themes/html_colour.h"
#include "engine/draw/shape.h"
#include "engine/ui/groups.h"
#include <algorithm>

COMPONENT(TableStaticElement);

static int Sane(int rowsOrColumns) { return std::clamp(rowsOrColumns, 1, TableStaticElement::MostRowsOrColumns); }

void TableStaticElement::Initialize(BaseElementData& record)
{
    BaseStaticElement::Initialize(record);
    RedrawTable();
    if (const std::optional<Colour> colour = HtmlColour(Own().hexColor.value_or("")))
        ApplyColor(*colour);
    OnInitialized.Raise(this);
}

void TableStaticElement::RedrawTable()
{
    CalculateTableSize();
    InstantiateCells(Sane(Own().rows) * Sane(Own().columns));
    ApplyBordersThickness(Own().bordersThickness);
}

/// Neighbours overlap by four units, so that they share a line.
void TableStaticElement::CalculateTableSize()
{
    const auto length = [](float whole, int cells) { return whole / float(cells) + float((4 * cells - 4) / cells); };
    const Point size = tableLayoutGroup->Owner().Size();
    tableLayoutGroup->_columns = Sane(Own().columns);
    tableLayoutGroup->_cell = {length(size._x, Sane(Own().columns)), length(size._y, Sane(Own().rows))};
    tableLayoutGroup->LayOut();
}

void TableStaticElement::InstantiateCells(int count)
{
    for (const Ref<Shape>& cell : TableCells)
        cell->Destroy();
    TableCells.clear();
    for (int n = 0; n < count; ++n)
        TableCells.emplace_back(Copy(tableCellPrefab->Owner(), &tableLayoutGroup->Owner()).Get<Shape>())->Show();
}

void TableStaticElement::ApplyColor(Colour colour)
{
    tableCellPrefab->SetTint(colour);
    for (const Ref<Shape>& cell : TableCells)
        cell->SetTint(colour);
}

void TableStaticElement::ApplyBordersThickness(float weight)
{
    constexpr float Frame = 20;
    for (const Ref<Shape>& cell : TableCells) {
        cell->_border = Frame / (10 - std::min(10 * weight, 8.f));
        cell->Redraw();
    }
}

void TableStaticElement::SetTableCellInteractivity(bool takeTouches)
{
    for (const Ref<Shape>& cell : TableCells)
        cell->_takesTouches = takeTouches;
}
