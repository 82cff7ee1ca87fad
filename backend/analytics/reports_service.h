#pragma once
#include "backend/requests/dispatch.h"
#include "engine/storage/text_map.h"

/// Tells the school what a child has played. Statistics about how the app is used don't go to the school:
/// AnalyticsService handles them.
class ReportsService final : public Component {
public:
    void ReportContentPlayed(const std::string& contentId, float duration,
                             Backend::Listener<TextMap<std::string>> listener); // duration in seconds

    DESCRIBE(ReportsService, Component)
};
