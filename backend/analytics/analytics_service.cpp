#include "backend/analytics/analytics_service.h"
#include "backend/services/service_factory.h"
#include "engine/device/device.h"
#include "engine/storage/text_map.h"

static const ServiceMaker<AnalyticsService> maker([] { return std::make_shared<AnalyticsService>(); });

namespace {

/// The device's own statistics. On a desktop they are lines of the log.
class FirebaseAnalyticsHandler final : public AnalyticEventListener {
public:
    void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) override
    {
        engine::Device::Tell("notes " + event.ToString());
        for (const AnalyticParam& property : userProperties)
            Set(property);
    }

private:
    void Set(const AnalyticParam& property)
    {
        std::string& known = _properties[property._keyParam];
        if (known != property._value)
            engine::Device::Tell("notes that the user's " + std::string(property._keyParam) + " is " + property._value);
        known = property._value;
    }
    engine::TextMap<std::string> _properties;
};

}

AnalyticsService::AnalyticsService() { _analyticsPlatforms.push_back(std::make_unique<FirebaseAnalyticsHandler>()); }

void AnalyticsService::ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties)
{
    for (const auto& platform : _analyticsPlatforms)
        platform->ReportEvent(event, userProperties);
}
