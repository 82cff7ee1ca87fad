#include "shell/screens/way_out.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(WayOut);

void WayOut::Offer(Action leave)
{
    constexpr float UsualWait = 2; // seconds; a button that only flashes would be in the way
    const auto picture = UIManager::GetUI<LoadingUI>();
    const auto way = picture ? picture->Get<WayOut>() : nullptr;
    if (!way)
        return;
    Stop(way->_soon);
    way->_button->Hide();
    way->_leave = std::move(leave);
    if (way->_leave)
        way->_soon = way->After(UsualWait, [way = Ref<WayOut>(&*way)] { way->_button->Show(); });
}

void WayOut::Leave()
{
    _button->Hide();
    const Action leave = std::exchange(_leave, nullptr);
    leave();
}
