#pragma once
#include "core/single/persistent_singleton.h"

class ABDownloadManager;
class AnalyticsService;
class ReportsService;

/// Nothing is to be done yet for those who recommend the app.
class ReferralService final : public Component {
    DESCRIBE(ReferralService, Component)
};

/// The services that are components stand beside this one in the app's first scene. All others are handed out by
/// ServiceFactory.
class Services final : public PersistentSingleton<Services> {
public:
    static ::AnalyticsService& AnalyticsService();
    static ::ReportsService* ReportsService(); // none outside the app, as in a test; likewise the next two
    static ::ReferralService* ReferralService();
    static ABDownloadManager* DownloadService();

private:
    DESCRIBE(Services, PersistentSingleton<Services>)
};
