#include "shell/effects/long_clickable_item.h"

COMPONENT(LongClickableItem);

void LongClickableItem::OnClick()
{
    const double now = Time::Now();
    if (now - _lastClickedAt <= MIN_TIME_DIFF_BTW_CLICKS)
        return;
    _lastClickedAt = now;
    if (longClickListener)
        longClickListener->OnItemLongClicked(*this);
}
