#include "shell/popups/qirelora_academy_ad_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/servers.h"
#include "engine/device/device.h"
#include "shell/screens/ui_manager.h"

COMPONENT(QireloraAcademyAdUI);

void QireloraAcademyAdUI::OnClickContactUs()
{
    Statistics().ReportEventVisitedContactUsZV();
    Device::OpenAddress(shortURL.empty() ? Servers::Address("academy") : shortURL);
}

void QireloraAcademyAdUI::CloseAd() { UIManager::DestroyUI<QireloraAcademyAdUI>(); }
