#include "home/support/support_channel.h"
#include "backend/analytics/analytics_service.h"
#include "engine/ui/canvas.h"
#include "engine/ui/finger_way.h"
#include "home/support/dungeon_ui.h"
#include "home/support/support_page.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/ui_manager.h"

COMPONENT(SupportChannel);

void SupportChannel::OnCreate() { _firstPlace = Owner().Anchored(); }

void SupportChannel::OnPressSupportChannel()
{
    QirelUtility::IfConnected(*this, [] {
        Statistics().ReportEventClickedOnSupportChannel();
        OpenSupportPage("support?params=");
    });
}

void SupportChannel::Dismiss()
{
    Owner().SetAnchored(_firstPlace);
    Hide();
    _dismissed.Raise();
}

// ---- being dragged, in front of everything ----

constexpr int OrderAmongScreens = 1, OrderWhileDragged = 30000;

void SupportChannel::HearDragBegin(const PointerEvent&)
{
    KeepFingerWhileItMoves();
    UIManager::LoadUI<DungeonUI>(true);
    Canvas::Of(Owner())->SetOrder(OrderWhileDragged);
}

void SupportChannel::HearDrag(const PointerEvent& event) { Owner().SetPosition(event.PlaceOn(*Owner().Parent())); }

void SupportChannel::HearDragEnd(const PointerEvent&)
{
    Canvas::Of(Owner())->SetOrder(OrderAmongScreens);
    UIManager::DestroyUI<DungeonUI>();
}
