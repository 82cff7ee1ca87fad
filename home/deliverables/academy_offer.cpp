#include "home/deliverables/academy_offer.h"
#include "backend/services/student_service.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/boot/app_launcher.h"
#include "shell/popups/qirelora_academy_ad_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(AcademyOffer);

void AcademyOffer::OnStart()
{
    School()._qireloraAdReceived.Add(this, [](bool, const BackendResponse::QireloraAdWhiteList* school) {
        if (school && school->_whitelisted)
            Show();
    });
}

void AcademyOffer::LoadQireloraAd()
{
    const auto hours = GameScreenTimer::instance();
    if (!AppLauncher::didShowQireloraAd && hours && !hours->IsWithinRestrictedTime())
        School().GetIfSchoolIsWhiteListedForQireloraAd();
}

void AcademyOffer::Show()
{
    const bool isAtHome = SceneManager::_instance().Peek()->_sceneName == StudentScene()._sceneName;
    if (AppLauncher::didShowQireloraAd || !isAtHome) // on another screen, the popup could cover a lesson
        return;
    AppLauncher::didShowQireloraAd = true;
    UIManager::LoadUI<QireloraAcademyAdUI>(true);
}
