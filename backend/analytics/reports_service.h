#pragma once
#include "backend/requests/dispatch.h"
#include "engine/storage/text_map.h"

/// Tells the school itself that something was played. This is no part of the statistics.
class ReportsService final : public Component {
public:
    void ReportContentPlayed(const std::string& contentId, float duration,
                             Backend::Listener<TextMap<std::string>> listener); // duration in seconds

    DESCRIBE(ReportsService, Component)
};
