#include "tools/content_tester/content_tester.h"
#include "engine/scene/scenes.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/ui_manager.h"
#include "tools/content_tester/content_tester_ui.h"

namespace ContentTest {

COMPONENT(ContentTester);

void ContentTester::OnStart() { AppLauncher::instance()->WhenDataReady(this, &ShowScreen); }

void ContentTester::ShowScreen()
{
    UIManager::DestroyAllUIs(); // loading and splash screens, and whatever the last played content left open
    UIManager::LoadUI<ContentTesterUI>()._backButtonListener = [] {
        UIManager::DestroyUI<ContentTesterUI>();
        Scenes::Load("ProductionApp");
    };
}

}
