#include "shell/screens/way_out.h"
#include "core/vocabulary/childs_patience.h"
#include "engine/net/http.h"
#include "engine/net/outages.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <utility>

COMPONENT(WayOut);

static constexpr float UsualWait = 2; // seconds; a button for shorter waits would only flash

void WayOut::OnCreate() { ShowLate(); }

void WayOut::Offer(Action leave)
{
    const auto picture = UIManager::GetUI<LoadingUI>();
    const auto way = picture ? picture->Get<WayOut>() : nullptr;
    if (!way)
        return;
    leave ? way->ShowIn(UsualWait, std::move(leave)) : way->ShowLate();
}

void WayOut::ShowIn(float seconds, Action leave)
{
    Stop(_soon);
    _leave = std::move(leave);
    _isOpen = false;
    _soon = After(seconds, [this] { _isOpen = true; });
}

/// Hides the button while a file is being sent, such as the child's recording. Sending may take long, and a tap on the
/// button could cancel the upload.
void WayOut::OnFrame() { _button->SetShown(_isOpen && !engine::IsSendingFile()); }

/// Shows the button so late that most waits have ended by themselves.
void WayOut::ShowLate() { ShowIn(ChildsPatience + UsualWait, &Http::BreakOff); }

void WayOut::Leave()
{
    const Action leave = std::exchange(_leave, nullptr);
    ShowLate(); // for the next wait
    leave();
}
