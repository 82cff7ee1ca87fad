#include "home/profiles/profile_dropdown_menu.h"
#include "home/support/support_page.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ProfileDropdownMenu);

/// Else the child is told that there is no internet.
static void WithInternet(Action action)
{
    QirelUtility::CheckInternetConnection([action](bool isConnected) {
        if (isConnected)
            action();
        else
            QirelUtility::ShowNoWifiPopup();
    });
}

void ProfileDropdownMenu::OnClickAvatar()
{
    WithInternet([] { SceneManager::_instance().PushScene(AvatarScene()); });
}
void ProfileDropdownMenu::OnClickSupportChannel()
{
    WithInternet([] { OpenSupportPage("support/?params="); });
}
void ProfileDropdownMenu::OnClickExit() { UIManager::LoadUI<LogoutConfirmationPopup>(); }
