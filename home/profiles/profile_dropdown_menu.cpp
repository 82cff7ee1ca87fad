#include "home/profiles/profile_dropdown_menu.h"
#include "home/support/support_page.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ProfileDropdownMenu);

/// The UI manager is the host, because the menu itself closes at once.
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
