#include "sign_in/flow/multiple_profiles_ui.h"
#include "core/pictures/image_cache.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include "sign_in/flow/login_resolver.h"
#include "sign_in/flow/student_resolver.h"

COMPONENT(ProfileUI);
COMPONENT(MultipleProfilesUI);

/// False for a name that shows nothing: it may be blank, or an emoji that the font doesn't have.
static bool CanBeRead(std::string_view name)
{
    Typeface* face = Typeface::Of(LessonFont);
    return std::ranges::any_of(Utf16(name), [face](char16_t code) { return face->Look(code)._ink._width > 0; });
}

void ProfileUI::SetProfile(const Profile& profile, const std::string& loginSourceType)
{
    _profile = profile;
    _loginSourceType = loginSourceType;
    _studentName->SetText(CanBeRead(profile._name) ? profile._name : profile._className);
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

void MultipleProfilesUI::OnBackButton() { LoginResolver::instance()->AskToLogout(); }

void MultipleProfilesUI::PopulateList(const std::vector<Profile>& students, const std::string& loginSourceType)
{
    for (const Profile& student : students) {
        Object& entry = Copy(_profileUI->Owner(), _contentList.Get());
        entry.Show();
        entry.Get<ProfileUI>()->SetProfile(student, loginSourceType);
    }
    if (auto row = _contentList->GetAbove<ScrollView>())
        row->SetAcross(1); // the right end, where the list begins
}
