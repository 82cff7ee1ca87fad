#include "backend/analytics/analytics_service.h"
#include "backend/services/service_factory.h"
#include "engine/storage/files.h"
#include "engine/storage/text_map.h"
#include <chrono>
#include <fmt/chrono.h>
#include <fstream>

static const ServiceMaker<AnalyticsService> maker([] { return std::make_shared<AnalyticsService>(); });

namespace {

/// Writes the events to a file in the data folder. In spite of the class's name, nothing is sent to Firebase.
class FirebaseAnalyticsHandler final : public AnalyticEventListener {
public:
    void ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties) override
    {
        if (event._eventName == "StudentLogout")
            return Forget();
        Note(event.Line());
        for (const AnalyticParam& property : userProperties)
            Set(property);
    }

private:
    static std::string Path() { return engine::DataFolder() + "analytics.log"; }
    void Forget() // the next child is somebody else
    {
        _properties.Clear();
        for (const char* ending : {"", ".old"})
            engine::Files::Delete(Path() + ending);
    }
    void Set(const AnalyticParam& property)
    {
        std::string& known = _properties[property._keyParam];
        if (known != property._value)
            Note("the user's " + std::string(property._keyParam) + " is " + property._value);
        known = property._value;
    }
    static void Note(const std::string& line)
    {
        const std::string path = Path();
        constexpr int64_t Longest = 1'000'000;
        if (engine::Files::Size(path) > Longest)
            engine::Files::Move(path, path + ".old");
        const auto now = std::chrono::floor<std::chrono::seconds>(std::chrono::system_clock::now());
        std::ofstream(path, std::ios::app) << fmt::format("{:%F %T} {}\n", now, line);
    }
    engine::TextMap<std::string> _properties;
};

}

AnalyticsHelper& Statistics() { return ServiceFactory::instance().AnalyticsService()._helper; }

AnalyticsService::AnalyticsService() { _analyticsPlatforms.push_back(std::make_unique<FirebaseAnalyticsHandler>()); }

void AnalyticsService::ReportEvent(const AnalyticParamGroup& event, const std::vector<AnalyticParam>& userProperties)
{
    for (const auto& platform : _analyticsPlatforms)
        platform->ReportEvent(event, userProperties);
}
