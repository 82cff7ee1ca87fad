#pragma once
#include "content/designed_page/base_static_element.h"
#include "engine/scene/needed.h"

namespace engine {
class Grid;
class Shape;
}

/// A table of framed, empty cells. What seems to be in the cells are other elements of the page.
class TableStaticElement final : public BaseStaticElement {
public:
    static constexpr int MostRowsOrColumns = 50;

    void Initialize(BaseElementData& record) override;
    void CalculateTableSize();
    void RedrawTable();
    void ApplyColor(Colour colour);
    void ApplyBordersThickness(float weight); // 0 to 0.8
    void SetTableCellInteractivity(bool takeTouches);

    std::vector<Ref<Shape>> TableCells; // row by row

private:
    const TableElementData& Own() const { return dynamic_cast<TableElementData&>(*data); }
    void InstantiateCells(int count);

    Needed<Grid> tableLayoutGroup;
    Needed<Shape> tableCellPrefab;

    DESCRIBE(TableStaticElement, BaseStaticElement, tableLayoutGroup, tableCellPrefab)
};
