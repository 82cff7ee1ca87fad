#include "shell/screens/splash_ui.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "core/arabic/font_offset_provider.h"
#include "core/settings/app_version.h"
#include "engine/motion/animator.h"
#include "engine/storage/json.h"
#include "engine/text/font.h"
#include "engine/text/text.h"
#include "engine/ui/slider.h"
#include <fmt/format.h>

COMPONENT(SplashUI);

void SplashUI::OnStart()
{
    if (const auto app = AppVersion::instance())
        _versionNumber->SetText(fmt::format("{} ({})", app->_version, app->_bundleVersionCode));
    IMetadataService& metadata = Metadata();
    metadata._onDownloadableCountUpdate.Add(this, [this](int count) { SetDownloadableCount(count); });
    metadata._onDownloadedCountUpdate.Add(this, [this](int count) { UpdateDownloadsCount(count); });
    Start(ShowProgress());
    Start(ReadFonts());
}

/// Reads the fonts now, so that the first popup in the middle of a game doesn't have to.
Routine SplashUI::ReadFonts()
{
    for (const std::string name : {"lesson", "title"}) {
        co_await Seconds(0);
        Typeface::Of({{std::string_view("fonts/" + name + ".ttf")}});
        co_await Seconds(0);
        FontOffsetProvider::Of(name);
    }
}

Routine SplashUI::ShowProgress()
{
    for (float progress = 0; progress < 1;) {
        co_await Seconds(1);
        progress = 1 - (_totalDownloadable + _fixedTimeForBasicSetup - _downloadsCount) / 100;
        if (_downloadsCount <= _totalDownloadable && progress >= _progress->Value()) { // the bar never moves back
            _downloadPercentage->SetText(fmt::format("{:.4g}", progress * 100));
            _progress->SetSilently(progress);
        }
        if (_fixedTimeForBasicSetup > 0)
            --_fixedTimeForBasicSetup;
    }
    _dataDownloadProgress->Hide();
    _verifyingData->Show();
    for (;;) {
        PlayVerifyingDataAnimation();
        co_await Seconds(3);
    }
}

void SplashUI::PlayVerifyingDataAnimation() { _verifyingDataMsgAnimator->SetTrigger("play"); }

void SplashUI::ShowEnvironment()
{
    const Ref<QirelClient> client = ServiceFactory::instance().EnvironmentService()._client;
    std::string name;
    if (client)
        name = EnumName(client->_buildType());
    _versionNumber->SetWrap(false);
    _versionNumber->SetText(fmt::format("{} {} ", _versionNumber->GetText(), name));
}
