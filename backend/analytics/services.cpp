#include "backend/analytics/services.h"
#include "backend/analytics/reports_service.h"
#include "backend/services/service_factory.h"
#include "core/bundles/ab_download_manager.h"

COMPONENT(ReferralService);
COMPONENT(Services);

AnalyticsService& Services::AnalyticsService() { return ServiceFactory::instance().AnalyticsService(); }
ReportsService* Services::ReportsService() { return instance() ? instance()->Get<::ReportsService>() : nullptr; }
ReferralService* Services::ReferralService() { return instance() ? instance()->Get<::ReferralService>() : nullptr; }
ABDownloadManager* Services::DownloadService() { return ABDownloadManager::instance(); }
