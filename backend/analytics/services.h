#pragma once
#include "core/single/persistent_singleton.h"

class ABDownloadManager;
class AnalyticsService;
class ReportsService;

/// Meant for users who recommend the app. It does nothing yet.
class ReferralService final : public Component {
    DESCRIBE(ReferralService, Component)
};

/// Gives access to the services that are components in the app's first scene, and to AnalyticsService. For all others,
/// ask ServiceFactory.
class Services final : public PersistentSingleton<Services> {
public:
    static ::AnalyticsService& AnalyticsService();
    // These return null if the app's first scene wasn't loaded, as in tests.
    static ::ReportsService* ReportsService();
    static ::ReferralService* ReferralService();
    static ABDownloadManager* DownloadService();

private:
    DESCRIBE(Services, PersistentSingleton<Services>)
};
