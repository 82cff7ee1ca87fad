#pragma once
#include "backend/records/deliverables.h"
#include "engine/ui/lists/recycled.h"
#include "shell/effects/long_clickable_item.h"
#include "shell/popups/this_child.h"

class DeliverableCard;

/// The child's assigned work: cards below headings. Each heading has a row to itself. A tap on a card opens the work.
class DeliverablesListAdapter : public RecycledGrid, public LongClickableItem::IItemLongClickListener {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    /// Shows this work. `source` is the name of the list in the statistics. If the previous list had the same name, the
    /// new list is scrolled to the same row.
    void ShowWork(const std::vector<DeliverableDTO>& work, std::string source);
    void ScrollToWork(const DeliverableDTO& work);
    bool HasNext() const; // true if a card is marked as the next one to do
    void ScrollToNext();

    /// Returns `work` with empty cells added, so that each heading gets a row to itself. The headings are already in
    /// `work`, as records of their own.
    static std::vector<DeliverableDTO> PrepareData(const std::vector<DeliverableDTO>& work, int cellsInRow);

    void OnItemLongClicked(LongClickableItem& item) override;

protected:
    virtual void Open(DeliverableCard& card);
    /// Opens a worksheet in the browser, once a grown-up has passed the parental gate. Then reports the worksheet as
    /// finished, as the app can't see what the child does there. Worksheets with the status PRACTICAL aren't reported.
    static void OpenWorksheet(const DeliverableDTO& worksheet);
    std::string _contentplaySource;

private:
    void OnCreate() override;
    void RememberPlace();
    void ShowAgain() override;
    void OnDisable() override;
    void RowMade(Object& row) override;
    void CellMade(Object& cell, Object& row) override;
    void FillRow(Object& row, int index) override;
    void FillCell(Object& cell, int index) override;

    Colour ColourOf(int cell) const;
    bool IsNext(int cell) const;
    int NextCell() const; // index of the card marked as next, or the number of cells

    // How far the list was scrolled when the child left it: the row at the view's top, and the part of that row which
    // was scrolled out of sight, from 0 to 1.
    struct Place {
        int _row;
        float _part;
    };
    static inline ThisChild<Place> _top;

    std::vector<DeliverableDTO> _work;
    std::vector<DeliverableDTO> _cells;
    std::vector<Colour> _colours; // the cards take these in turn

    DESCRIBE(DeliverablesListAdapter, RecycledGrid, _colours, ScrollToNext)
};
