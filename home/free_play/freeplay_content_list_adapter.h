#pragma once
#include "backend/records/free_play.h"
#include "engine/ui/lists/recycled.h"
#include "shell/effects/long_clickable_item.h"

/// The contents of a section of the library. A tap on a card plays its content.
class FreeplayContentListAdapter final : public RecycledGrid, public LongClickableItem::IItemLongClickListener {
public:
    using CategorySectionData = qirelora::content::freeplay::CategorySectionData;
    using ContentData = qirelora::content::freeplay::ContentData;

    void CustomStart(const CategorySectionData& section, std::string categoryName);
    void OnDataRetrieved(std::vector<ContentData> items);
    void OnItemLongClicked(LongClickableItem& item) override;

    /// How far the list was scrolled when the child left it, from 1 (the start) to 0 (the end).
    static inline double normalizedScrollPos = 1;

private:
    void RowMade(Object& row) override;
    void CellMade(Object& cell, Object& row) override;
    void FillCell(Object& cell, int index) override;
    void OnDisable() override;
    void ShowKnown(double position);

    std::vector<ContentData> _section; // all contents; some can't be shown until the app has fetched their metadata
    std::vector<ContentData> _items;   // the contents that the list shows
    std::string _categoryName;
    std::vector<Colour> _colours; // the cards take these in turn

    DESCRIBE(FreeplayContentListAdapter, RecycledGrid, _colours)
};
