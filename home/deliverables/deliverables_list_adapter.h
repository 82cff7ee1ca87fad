#pragma once
#include "backend/records/deliverables.h"
#include "engine/ui/lists/recycled.h"
#include "shell/effects/long_clickable_item.h"
#include "shell/popups/this_child.h"

class DeliverableCard;

/// The child's assigned work: cards below headings. Each heading has a row to itself. It opens what is tapped.
class DeliverablesListAdapter : public RecycledGrid, public LongClickableItem::IItemLongClickListener {
public:
    using DeliverableDTO = BackendResponse::DeliverableDTO;

    /// `source` names the list, also in the statistics. The same list again keeps its place.
    void ShowWork(const std::vector<DeliverableDTO>& work, std::string source);
    void ScrollToWork(const DeliverableDTO& work);
    bool HasNext() const; // something calls the child
    void ScrollToNext();

    /// Cards and headings in rows of so many cells, with empty ones wherever a row ends early.
    static std::vector<DeliverableDTO> PrepareData(const std::vector<DeliverableDTO>& work, int cellsInRow);

    void OnItemLongClicked(LongClickableItem& item) override;

protected:
    virtual void Open(DeliverableCard& card);
    static void OpenWorksheet(const DeliverableDTO& worksheet); // behind the parental gate; it is finished then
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
    int NextCell() const; // none: as many as there are

    // Where the child was when it left the list: the row at the view's top, and which part of it.
    struct Place {
        int _row;
        float _part;
    };
    static inline ThisChild<Place> _top;

    std::vector<DeliverableDTO> _work;
    std::vector<DeliverableDTO> _cells;
    std::vector<Colour> _colours; // of the cards, in turn

    DESCRIBE(DeliverablesListAdapter, RecycledGrid, _colours, ScrollToNext)
};
