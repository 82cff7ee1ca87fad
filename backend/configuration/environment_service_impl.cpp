#include "backend/configuration/environment_service_impl.h"
#include "backend/client/qirel_client.h"
#include "backend/configuration/config_fetch_service.h"
#include "backend/services/service_factory.h"
#include <cstdlib>

static const ServiceMaker<IEnvironmentService> maker([]() -> std::shared_ptr<IEnvironmentService> {
    return std::make_shared<EnvironmentServiceImpl>();
});

static constexpr float PatienceInSeconds = 15;

void EnvironmentServiceImpl::Initialize()
{
    Object& object = Make("RemoteConfig", nullptr);
    object.SurviveScenes();
    ConfigFetchService& configuration = object.Add<ConfigFetchService>();
    _configService = &configuration;
    configuration._availabilityListener.Add(&configuration, [this](int status) { RemoteConfigAvailability(status); });
    configuration.Setup();
    configuration.After(PatienceInSeconds, [this] { InitializeQirelClient(); });
}

void EnvironmentServiceImpl::RemoteConfigAvailability(int status)
{
    if (status != 0)
        return InitializeQirelClient();
    _configService->_fetchUpdateListener.Add(_configService.Get(), [this](FetchState state) {
        if (state == FetchState::Failed || state == FetchState::Success)
            InitializeQirelClient();
    });
    _configService->Initialize();
}

/// Returns the build type, which decides which of the school's servers the app uses. `text` is its number; any other
/// text means Production. If `text` is empty, the configuration couldn't be fetched. The app then keeps the last type,
/// because a change of servers would sign the child out.
static BuildType ReadBuildType(const std::string& text, BuildType last)
{
    if (text.empty())
        return last;
    char* end = nullptr;
    const long number = strtol(text.c_str(), &end, 10);
    return *end ? BuildType::Production : BuildType(number);
}

void EnvironmentServiceImpl::InitializeQirelClient()
{
    if (_client)
        return;
    Object& object = Make("Client", nullptr);
    object.SurviveScenes();
    _client = &object.Add<QirelClient>();
    _client->Initialize(ReadBuildType(_configService->GetValueForKey("BE_ENVIRONMENT"), _client->_buildType()));
    _initializationFinish.Raise();
}
