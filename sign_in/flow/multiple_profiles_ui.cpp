#include "sign_in/flow/multiple_profiles_ui.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "shell/popups/other_popups.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/student_resolver.h"

COMPONENT(ProfileUI);
COMPONENT(MultipleProfilesUI);

void ProfileUI::SetProfile(const Profile& profile, const std::string& loginSourceType)
{
    _profile = profile;
    _loginSourceType = loginSourceType;
    if (!profile._name.empty())
        _studentName->SetText(profile._name);
    if (profile._gender == Gender::Female)
        _avatar->Get<Image>()->SetPicture(_girl); // until her own picture comes
    if (!profile._avatar.empty())
        _avatar->LoadImage(profile.AvatarUrl(), false);
}

void ProfileUI::OnClickProfile()
{
    UIManager::LoadUI<LoadingUI>(true);
    LoginResolver::studentResolver().OnStudentLogin({_profile}, _loginSourceType);
    UIManager::DestroyUI<MultipleProfilesUI>();
}

void MultipleProfilesUI::OnBackButton() { UIManager::LoadUI<LogoutConfirmationPopup>(); }

void MultipleProfilesUI::PopulateList(const std::vector<Profile>& students, const std::string& loginSourceType)
{
    for (const Profile& student : students) {
        Object& entry = Copy(_profileUI->Owner(), _contentList.Get());
        entry.Show();
        entry.Get<ProfileUI>()->SetProfile(student, loginSourceType);
    }
    if (auto row = _contentList->GetAbove<ScrollView>()) // of many children, the first ones
        row->SetAcross(1);
}
