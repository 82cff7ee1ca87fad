#pragma once
#include "backend/records/free_play.h"
#include "engine/ui/lists/recycled.h"
#include "shell/effects/long_clickable_item.h"

class ArchivesCard;

namespace student::archives {

/// Cards of the library side by side, the first one on the right. A tap on a card plays its content.
class HorizontalCards : public RecycledList, public LongClickableItem::IItemLongClickListener {
public:
    using ContentData = qirelora::content::freeplay::ContentData;
    using Items = std::vector<ContentData>;

    void InitializeWithItems(const Items& items, int groupIndex);
    void SetItemsAndUpdate(const Items& items);
    void AddItemsAndUpdate(const Items& items);
    void RemoveItemsAndUpdate(int count); // removes the last `count` items
    void ClearItemsAndUpdate();
    void NotifyAdapter(); // fills the list again from its items; the functions above already do this

    void OnItemLongClicked(LongClickableItem& item) override;

protected:
    int _horizontalGroupIndex = 0; // the number of this list, if the screen has several

private:
    // Returns the category in which the statistics count this item when it is played, such as "Freeplay".
    virtual std::string PlayTypeOf(const LongClickableItem& item) const = 0;
    void OnStart() override;
    void RowMade(Object& card) override;
    void FillRow(Object& card, int index) override;

    Items _items;

    DESCRIBE(HorizontalCards, RecycledList)
};

}
