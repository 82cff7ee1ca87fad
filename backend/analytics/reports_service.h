#pragma once
#include "backend/requests/dispatch.h"
#include "engine/storage/text_map.h"

/// Tells the school what a child has played. The statistics of the app's makers are something else: see
/// AnalyticsService.
class ReportsService final : public Component {
public:
    void ReportContentPlayed(const std::string& contentId, float duration,
                             Backend::Listener<TextMap<std::string>> listener); // duration in seconds

    DESCRIBE(ReportsService, Component)
};
