#include "home/profiles/change_avatar_ui.h"
#include "backend/analytics/analytics_service.h"
#include "backend/services/metadata_service.h"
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
    QirelUtility::IfConnected(*this, [this] {
        Tween::Punch(Owner());
        _screen->SetSelectedPrefab(*this);
    });
}

// ---- the screen ----

void ChangeAvatarUI::OnStart()
{
    if (auto pictures = ImageDownloadHandler::instance())
        pictures->ResetQueue(); // those of the last screen are no longer needed
    School()._avatarUpdateEvent.Add(this, [this](bool) { ShowOwn(); });
    PopulateList();
    Statistics().ReportEventVisitedAvatar();
}

void ChangeAvatarUI::PopulateList()
{
    const std::vector<std::string>& avatars = Metadata()._avatars();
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
    const std::string own = School()._currentStudent ? School()._currentStudent->AvatarUrl() : "";
    for (AvatarPrefab* avatar : _contentList->GetAllBelow<AvatarPrefab>())
        avatar->SetSelected(avatar->Url() == own);
}

void ChangeAvatarUI::SetSelectedPrefab(AvatarPrefab& chosen)
{
    for (AvatarPrefab* avatar : _contentList->GetAllBelow<AvatarPrefab>())
        avatar->SetSelected(avatar == &chosen);
    School().UpdateAvatar(chosen.Url());
}

void ChangeAvatarUI::OnBackButton()
{
    ScreenBase::OnBackButton();
    SceneManager::_instance().Unload();
}
