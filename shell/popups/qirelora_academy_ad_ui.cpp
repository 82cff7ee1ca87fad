#include "shell/popups/qirelora_academy_ad_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/screens/ui_manager.h"

COMPONENT(QireloraAcademyAdUI);

void QireloraAcademyAdUI::OnClickContactUs()
{
    Statistics().ReportEventVisitedContactUsZV();
    auto& gate = UIManager::LoadUI<ParentalLockUI>();
    gate.Show([&gate, address = shortURL.empty() ? Servers::Address("academy") : shortURL] {
        Device::OpenAddress(address);
        gate.DestroyGameObject();
    });
}

void QireloraAcademyAdUI::CloseAd() { UIManager::DestroyUI<QireloraAcademyAdUI>(); }
