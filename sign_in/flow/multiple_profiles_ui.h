#pragma once
#include "backend/records/login.h"
#include "engine/scene/needed.h"
#include "shell/screens/screen_base.h"

namespace engine {
class Text;
}
class ImageCache;

/// One child to choose.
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

/// Asks which child of a family is there, as a family signs in with one code.
class MultipleProfilesUI final : public ScreenBase {
public:
    void PopulateList(const std::vector<Profile>& students, const std::string& loginSourceType);
    void OnBackButton() override; // offers to sign out: it may be another family's code

private:
    Needed<ProfileUI> _profileUI; // hidden, copied for each child
    Needed<Object> _contentList;

    DESCRIBE(MultipleProfilesUI, ScreenBase, _profileUI, _contentList)
};
