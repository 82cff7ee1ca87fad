#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/lists/recycled.h"
#include "shell/effects/long_clickable_item.h"

class ImageCache;

/// A list of pictures from which children choose one for their profile. A tap on a picture saves the choice at once.
/// `_preview` shows the chosen picture.
class ChangeAvatarAdapter final : public RecycledGrid, public LongClickableItem::IItemLongClickListener {
public:
    using Addresses = std::vector<std::string>;

    void OnDataRetrieved(const Addresses& avatars) { SetItems(avatars); }
    void SetItems(const Addresses& avatars);
    void AddItemsAt(int index, const Addresses& avatars);
    void RemoveItemsFrom(int index, int count);

    void OnItemLongClicked(LongClickableItem& item) override;

private:
    void OnStart() override;
    void CellMade(Object& cell, Object& row) override;
    void FillCell(Object& cell, int index) override;

    Addresses _avatars;
    std::string _currentSelection;
    Needed<ImageCache> _preview;

    DESCRIBE(ChangeAvatarAdapter, RecycledGrid, _avatars, _preview)
};
