#include "home/profiles/profile_dropdown_menu.h"
#include "home/support/support_page.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ProfileDropdownMenu);

/// Runs the action if there is internet. IfConnected() drops the action if its first argument is destroyed in the
/// meantime. This menu closes right after the tap, so the UI manager is passed instead.
static void WithInternet(Action action) { QirelUtility::IfConnected(*UIManager::instance(), std::move(action)); }

void ProfileDropdownMenu::OnClickAvatar()
{
    WithInternet([] { SceneManager::_instance().PushScene(AvatarScene()); });
}
void ProfileDropdownMenu::OnClickSupportChannel()
{
    WithInternet([] { OpenSupportPage("support/?params="); });
}
void ProfileDropdownMenu::OnClickExit() { UIManager::LoadUI<LogoutConfirmationPopup>(); }
