#pragma once
#include "core/single/persistent_singleton.h"

class ABDownloadManager;
class AnalyticsService;
class ReportsService;

/// Meant for users who recommend the app. It does nothing yet.
class ReferralService final : public Component {
    DESCRIBE(ReferralService, Component)
};

/// Gives access to the services that are components of the same object in the app's first scene. ServiceFactory hands
/// out all others.
class Services final : public PersistentSingleton<Services> {
public:
    static ::AnalyticsService& AnalyticsService();
    static ::ReportsService* ReportsService(); // null outside the app, as in tests; so are the next two
    static ::ReferralService* ReferralService();
    static ABDownloadManager* DownloadService();

private:
    DESCRIBE(Services, PersistentSingleton<Services>)
};
