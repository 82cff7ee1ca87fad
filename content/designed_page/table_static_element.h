#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

namespace engine {
class Grid;
class Shape;
}

/// A table of framed, empty cells. Texts and pictures that seem to be in its cells are separate elements of the page.
class TableStaticElement final : public BaseStaticElement {
public:
    static constexpr int MostRowsOrColumns = 50;

    void Initialize(BaseElementData& record) override;
    void CalculateTableSize();
    void RedrawTable();
    void ApplyColor(Colour colour);
    void ApplyBordersThickness(float weight); // `weight` is from 0 (thinnest) to 0.8 (thickest)
    void SetTableCellInteractivity(bool takeTouches);

    std::vector<Ref<Shape>> TableCells; // in the order of the rows

private:
    const TableElementData& Own() const { return dynamic_cast<TableElementData&>(*data); }
    void InstantiateCells(int count);

    Needed<Grid> tableLayoutGroup;
    Needed<Shape> tableCellPrefab;

    DESCRIBE(TableStaticElement, BaseStaticElement, tableLayoutGroup, tableCellPrefab)
};
