#pragma once
#include "backend/requests/dispatch.h"
#include "engine/storage/text_map.h"

/// Tells the school itself, beside all statistics, that something was played.
class ReportsService final : public Component {
public:
    void ReportContentPlayed(const std::string& contentId, float duration,
                             Backend::Listener<TextMap<std::string>> listener); // in seconds

    DESCRIBE(ReportsService, Component)
};
