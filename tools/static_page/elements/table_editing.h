#pragma once
#include "content/designed_page/table_static_element.h"
#include "engine/scene/needed.h"
#include "tools/static_page/frame/base_sub_menu.h"

namespace engine {
class InputField;
}

/// A table cell on which an element can be dropped. The element then keeps the cell's place and size until it is
/// dragged away.
class TableCellEditor final : public Component, public HearsDrop {
public:
    void HearDrop(const PointerEvent& event) override;
    void Associate(BaseElementEditor& element);
    void AlignAssociatedElement();
    void OnTableDrag();

    Ref<BaseElementEditor> AssociatedElement;

private:
    void ResizeAssociatedElement();

    DESCRIBE(TableCellEditor, Component)
};

/// Edits a table. Elements in its cells move and grow with the cells. The page's record doesn't say which element is in
/// which cell. So when the page is opened again, the elements no longer move with the table.
class TableElementEditor final : public ElementEditor<TableStaticElement, TableElementData> {
public:
    void Initialize(BaseSubMenu& menu, SelectionListener onSelection) override;
    void OnResize() override;
    void OnResizing() override;
    void ApplyColor(Colour colour);
    void ApplyRows(int count);
    void ApplyColumns(int count);
    void ApplyBordersThickness(float weight);

    /// Returns true if the element is in one of the cells, or in a table that is in one of the cells.
    bool Carries(const BaseElementEditor& element) const;

private:
    TableCellEditor& Cell(size_t index) const;
    size_t CellCount() const { return Element().TableCells.size(); }
    void TellCells(void (TableCellEditor::*what)());
    void FitCells();
    void Redraw();

    DESCRIBE(TableElementEditor, ElementEditor)
};

class TableSubMenu final : public SubMenu<TableElementEditor> {
public:
    void OnRowsValueEdit(Ref<InputField> field);
    void OnColumnsValueEdit(Ref<InputField> field);
    void OnBorderThicknessValueChange(float weight);

private:
    void FillControls() override;
    void ApplyColor(Colour colour) override { Shown().ApplyColor(colour); }
    std::optional<int> CountIn(InputField& field) const;

    Needed<InputField> rowInputField, columnInputField;

    DESCRIBE(TableSubMenu, SubMenu, rowInputField, columnInputField, OnRowsValueEdit, OnColumnsValueEdit,
             OnBorderThicknessValueChange)
};
