#include "shell/boot/landing_page.h"
#include "backend/services/student_service.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(LandingPage);

void LandingPage::OnStart() { UIManager::DestroyUI<LoadingUI>(); }

/// A message from the school can open a landing page before anybody has signed in.
static bool IsSignedIn() { return School()._currentStudent.has_value(); }

void LandingPage::OpenHome()
{
    if (IsSignedIn())
        SceneManager::_instance().PushScene(StudentScene());
    else
        SceneManager::_instance().PushScene(QRInfoScene());
}

void LandingPage::OpenAvatars()
{
    if (IsSignedIn())
        SceneManager::_instance().PushScene(AvatarScene());
    else
        OpenHome();
}
