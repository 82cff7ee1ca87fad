#include "engine/core.h"
#include "engine/scene/scenes.h"
#include "shell/boot/app_launcher.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/splash_ui.h"
#include "shell/screens/ui_manager.h"

namespace ocr {

/// Opens the tool once the app's data are there.
class LoadOCRScene final : public Component {
    void OnStart() override
    {
        UIManager::LoadUI<LoadingUI>();
        AppLauncher::instance()->WhenDataReady(this, [this] { OnPlayerReady(); });
    }

    void OnPlayerReady()
    {
        UIManager::DestroyUI<LoadingUI>();
        UIManager::DestroyUI<SplashUI>();
        Scenes::Load("OCRTool");
    }

    DESCRIBE(LoadOCRScene, Component)
};
COMPONENT(LoadOCRScene);

}
