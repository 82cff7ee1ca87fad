#include "home/support/dungeon_ui.h"
#include "home/support/support_channel.h"

COMPONENT(DungeonUI);

void DungeonUI::HearDrop(const PointerEvent& event)
{
    if (auto button = event._dragged->Get<SupportChannel>())
        button->Dismiss();
}
