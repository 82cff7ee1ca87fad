#pragma once
#include "backend/records/login.h"
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Text;
}
class ImageCache;

/// Shows the name and picture of one child of a family. A tap chooses this child.
class ProfileUI final : public Component {
public:
    void SetProfile(const Profile& profile, const std::string& loginSourceType);
    void OnClickProfile();

private:
    Profile _profile;
    std::string _loginSourceType;
    Needed<engine::Text> _studentName;
    Needed<ImageCache> _avatar;
    Picture _girl;

    DESCRIBE(ProfileUI, Component, _studentName, _avatar, _girl, OnClickProfile)
};

/// Asks which child of a family is using the app, as all of them sign in with the same code.
class MultipleProfilesUI final : public ScreenBase {
public:
    void PopulateList(const std::vector<Profile>& students, const std::string& loginSourceType);
    void OnBackButton() override; // offers to sign out, as this may be the wrong family

private:
    Needed<ProfileUI> _profileUI; // copied for each child; the original stays hidden
    Needed<Object> _contentList;

    DESCRIBE(MultipleProfilesUI, ScreenBase, _profileUI, _contentList)
};
