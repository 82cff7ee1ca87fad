#include "backend/analytics/reports_service.h"
#include "backend/requests/requests.h"

COMPONENT(ReportsService);

void ReportsService::ReportContentPlayed(const std::string& contentId, float duration,
                                         Backend::Listener<TextMap<std::string>> listener)
{
    Requests::Reports::AnalyticEvent event;
    event._eventType = Requests::Reports::EventType::CONTENT_PLAYED;
    TextMap<OpaqueJson>& parameters = event._eventParameters.emplace();
    parameters["contentId"]._text = ToJson(contentId);
    parameters["duration"]._text = std::to_string(int32_t(duration));
    Backend::Dispatch(Requests::Reports::ReportEvent(event), std::move(listener));
}
