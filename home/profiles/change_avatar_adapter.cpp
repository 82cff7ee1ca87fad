#include "home/profiles/change_avatar_adapter.h"
#include "backend/services/student_service.h"
#include "core/pictures/image_cache.h"
#include "engine/ui/image.h"
#include "home/deliverables/picture_pool.h"
#include "shell/popups/qirel_utility.h"
#include <algorithm>

COMPONENT(ChangeAvatarAdapter);

void ChangeAvatarAdapter::OnStart()
{
    if (School()._currentStudent)
        _currentSelection = School()._currentStudent->AvatarUrl();
    SetItems(Addresses(_avatars));
}

// ---- items ----

void ChangeAvatarAdapter::SetItems(const Addresses& avatars)
{
    _avatars = avatars;
    SetCellCount(int(_avatars.size()));
}

void ChangeAvatarAdapter::AddItemsAt(int index, const Addresses& avatars)
{
    _avatars.insert(_avatars.begin() + std::clamp(index, 0, int(_avatars.size())), avatars.begin(), avatars.end());
    SetCellCount(int(_avatars.size()));
}

void ChangeAvatarAdapter::RemoveItemsFrom(int index, int count)
{
    const int from = std::clamp(index, 0, int(_avatars.size()));
    const int to = std::clamp(index + count, from, int(_avatars.size()));
    _avatars.erase(_avatars.begin() + from, _avatars.begin() + to);
    SetCellCount(int(_avatars.size()));
}

void ChangeAvatarAdapter::CellMade(Object& cell, Object&) { cell.Get<LongClickableItem>()->longClickListener = this; }

void ChangeAvatarAdapter::FillCell(Object& cell, int index)
{
    const std::string address = Profile::AvatarUrl(_avatars[size_t(index)]);
    const bool isChosen = address == _currentSelection;
    Get<PicturePool>()->Show(*cell.Find<Image>("Mask/Thumbnail"), address);
    cell.Find("Mask/ThumbnailBorder")->SetShown(isChosen);
    cell.Find("TickMark")->SetShown(isChosen);
}

// ---- taps ----

/// Despite the name, a short tap is enough.
void ChangeAvatarAdapter::OnItemLongClicked(LongClickableItem& item)
{
    int index = 0;
    while (index < CellCount() && ShownCell(index) != &item.Owner())
        ++index;
    if (IsDragged() || index == CellCount())
        return;
    QirelUtility::IfConnected(*this, [this, address = Profile::AvatarUrl(_avatars[size_t(index)])] {
        _currentSelection = address;
        FillAgain();
        _preview->LoadImage(address, true);
        School().UpdateAvatar(address);
    });
}
