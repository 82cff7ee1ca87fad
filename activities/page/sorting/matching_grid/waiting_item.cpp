#include "activities/page/sorting/matching_grid/waiting_item.h"
#include "activities/page/common/shell/page_sounds.h"

namespace matching_grid {

void WaitingItem::OnStart()
{
    constexpr float Longest = 30; // seconds; no introduction takes longer
    DraggedObject::OnStart();
    After(Longest, [this] { _isReady = true; });
}

void WaitingItem::StartDrag()
{
    _wasRefused = !_isReady;
    if (_isReady)
        return DraggedObject::StartDrag();
    if (!_flash.IsRunning()) // a second flash would begin with the dark colour, and end there
        _flash = FlashDark();
    PageSounds::Wrong();
}

void WaitingItem::EndDrag()
{
    if (!_wasRefused)
        DraggedObject::EndDrag();
}

Tween WaitingItem::FlashDark()
{
    return Tween::ColourTo(Owner(), {0, 0, 0, 1}, 0.25f).Ease(Ease::SineIn).ThereAndBack(2);
}

void WaitingItem::PlayVo(int num) { PageSounds::Say(PageSounds::From(Page<SpokenPage>().ItemSound, size_t(num))); }

}
