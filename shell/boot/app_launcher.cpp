#include "shell/boot/app_launcher.h"
#include "backend/services/environment_service.h"
#include "backend/services/localization_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "core/bundles/ab_download_manager.h"
#include "core/settings/app_version.h"
#include "engine/device/device.h"
#include "engine/device/messages.h"
#include "engine/draw/texture.h"
#include "engine/sound/clip.h"
#include "engine/ui/input.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"
#include <charconv>

COMPONENT(AppLauncher);

void AppLauncher::OnCreate()
{
    PersistentSingleton::OnCreate();
    if (AppVersion::instance())
        AppVersion::instance()->SetAppVersions();
}

/// Calls `next` when `reported` is raised for the first time, and never again.
static void Once(Event<>& reported, const AppLauncher& launcher, Action next)
{
    auto subscription = std::make_shared<uint32_t>();
    *subscription = reported.Add(&launcher, [&reported, subscription, next] {
        reported.Remove(*subscription);
        next();
    });
}

static bool IsPlaying() { return dynamic_cast<const ContentScene*>(SceneManager::_instance().Peek()); }

void AppLauncher::OnStart()
{
    Input::AllowSeveralTouches(false);
    HostingPage::Called.Add(this, [this](std::string_view name, std::string_view text) {
        int index = 0;
        if (name == "OnReceivingEnvironmentDataFromJS" &&
            std::from_chars(text.data(), text.data() + text.size(), index).ec == std::errc())
            OnReceivingEnvironmentDataFromJS(index);
        if (name == "OnPageRenewed" && !IsPlaying())
            HostingPage::Tell("update"); // a child who is playing keeps the old page
    });

    ILocalizationService& texts = ServiceFactory::instance().LocalizationService();
    Once(texts._initializationComplete, *this, [this] { FindSchool(); });
    texts.Initialize();
}

void AppLauncher::FindSchool()
{
    UIManager::LoadUI<SplashUI>();
    AskForSchool();
}

void AppLauncher::AskForSchool()
{
    IEnvironmentService& environment = ServiceFactory::instance().EnvironmentService();
    // The launcher and the web page around the app both cause a call, in any order. Only the first one counts.
    if (environment._configService)
        return;
    Once(environment._initializationFinish, *this, [this] { LearnAboutContent(); });
    environment.Initialize();
}

void AppLauncher::OnReceivingEnvironmentDataFromJS(int index)
{
    Log("********************* OnReceivingEnvironmentDataFromJS : {}", index);
    ServiceFactory::instance().EnvironmentService()._environmentIndex = index;
    AskForSchool();
}

void AppLauncher::LearnAboutContent()
{
    IMetadataService& metadata = Metadata();
    Once(metadata._initializationEvent, *this, [this] { Finish(); });
    metadata.Initialize(*this);
}

void AppLauncher::Finish()
{
    if (auto bundles = ABDownloadManager::instance())
        bundles->InitializeProgressDictionary(Metadata()._allContentList());
    _isDataReady = true;
    _onDataReady.Raise();
}

void AppLauncher::WhenDataReady(const Component* owner, Action begin)
{
    if (_isDataReady)
        begin();
    else
        _onDataReady.Add(owner, std::move(begin));
}

bool AppLauncher::ProceedIfHaveEnoughSpace()
{
    if (Device::FreeSpace() >= MIN_REQUIRED_SPACE)
        return true;
    QirelUtility::ShowOneButtonPopup("KEY_FREE_SOME_DISK_SPACE", "KEY_OK", &QirelUtility::OpenDeviceSettings);
    return false;
}

void AppLauncher::OnLowMemory()
{
    Texture::DropUnused();
    Clip::DropUnused();
}
