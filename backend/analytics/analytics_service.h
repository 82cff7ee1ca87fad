#pragma once
#include "backend/analytics/analytic_event.h"
#include "backend/analytics/analytics_helper.h"
#include <memory>

/// Passes events on to all statistics platforms. To report an event, write for example:
/// Statistics().ReportEventVisitedAvatar();
class AnalyticsService final : public AnalyticEventListener {
public:
    AnalyticsService();
    void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) override;

    AnalyticsHelper _helper{*this};
    std::vector<std::unique_ptr<AnalyticEventListener>> _analyticsPlatforms;
};

AnalyticsHelper& Statistics(); // call this to report events
