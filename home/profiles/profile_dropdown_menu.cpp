#include "home/profiles/profile_dropdown_menu.h"
#include "home/support/support_page.h"
#include "shell/popups/other_popups.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ProfileDropdownMenu);

/// Else the child is told that there is no internet. Whoever has gone on to a lesson meanwhile is left alone.
static void WithInternet(Action action)
{
    const ISceneLoader* scene = SceneManager::_instance().Peek();
    QirelUtility::CheckInternetConnection([action, scene](bool isConnected) {
        if (SceneManager::_instance().Peek() != scene)
            return;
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
