#pragma once
#include "core/single/persistent_singleton.h"

class ABDownloadManager;
class AnalyticsService;
class ReportsService;

/// For users who want to recommend the app to others. It does nothing yet.
class ReferralService final : public Component {
    DESCRIBE(ReferralService, Component)
};

/// Gives access to AnalyticsService and to the services that are components in the app's first scene. All other
/// services are in ServiceFactory (backend/services/service_factory.h).
class Services final : public PersistentSingleton<Services> {
public:
    static ::AnalyticsService& AnalyticsService();
    // The next three return null if the app's first scene wasn't loaded, as in tests.
    static ::ReportsService* ReportsService();
    static ::ReferralService* ReferralService();
    static ABDownloadManager* DownloadService();

private:
    DESCRIBE(Services, PersistentSingleton<Services>)
};
