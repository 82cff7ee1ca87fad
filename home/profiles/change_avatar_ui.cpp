#include "home/profiles/change_avatar_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "backend/services/student_service.h"
#include "core/pictures/image_cache.h"
#include "core/pictures/image_download_handler.h"
#include "engine/motion/tween.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_manager.h"
#include "shell/screens/ui_manager.h"

COMPONENT(AvatarPrefab);
COMPONENT(ChangeAvatarUI);

// ---- one picture ----

void AvatarPrefab::Load(const std::string& url, ChangeAvatarUI& screen)
{
    _url = url;
    _screen = &screen;
    _picture->LoadImage(url, true);
}

void AvatarPrefab::SetSelected(bool selected) { _tickMark->SetShown(selected); }

void AvatarPrefab::OnClick()
{
    QirelUtility::CheckInternetConnection(While(this, [this](bool isConnected) {
        if (!isConnected)
            return QirelUtility::ShowNoWifiPopup();
        Tween::Punch(Owner());
        _screen->SetSelectedPrefab(*this);
    }));
}

// ---- the screen ----

static IStudentService& Student() { return ServiceFactory::instance().StudentService(); }

void ChangeAvatarUI::OnStart()
{
    if (auto* pictures = ImageDownloadHandler::instance())
        pictures->ResetQueue(); // those of the last screen are no longer needed
    Student()._avatarUpdateEvent.Add(this, [this](bool) { ShowOwn(); });
    PopulateList();
    ServiceFactory::instance().AnalyticsService()._helper.ReportEventVisitedAvatar();
}

void ChangeAvatarUI::PopulateList()
{
    const std::vector<std::string>& avatars = ServiceFactory::instance().MetadataService()._avatars();
    if (avatars.empty())
        Log("Avatars: =>  Got empty list");
    for (const std::string& avatar : avatars) {
        Object& choice = Copy(_avatarPrefab->Owner(), _contentList.Get());
        choice.Show();
        choice.Get<AvatarPrefab>()->Load(Profile::AvatarUrl(avatar), *this);
    }
    ShowOwn();
    UIManager::DestroyUI<LoadingUI>();
}

void ChangeAvatarUI::ShowOwn()
{
    const std::string own = Student()._currentStudent ? Student()._currentStudent->AvatarUrl() : "";
    for (AvatarPrefab* avatar : _contentList->GetAllBelow<AvatarPrefab>())
        avatar->SetSelected(avatar->Url() == own);
}

void ChangeAvatarUI::SetSelectedPrefab(AvatarPrefab& chosen)
{
    for (AvatarPrefab* avatar : _contentList->GetAllBelow<AvatarPrefab>())
        avatar->SetSelected(avatar == &chosen);
    Student().UpdateAvatar(chosen.Url());
}

void ChangeAvatarUI::OnBackButton()
{
    ScreenBase::OnBackButton();
    SceneManager::_instance().Unload();
}
