#include "shell/remote/queued_actions.h"
#include "backend/services/student_service.h"
#include "engine/device/device.h"
#include "engine/scene/scenes.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>

// ---- scenes ----

/// Opens HomeScene or ProfileScene, two simple scenes with buttons that lead to the app's usual screens.
static void OpenLandingPage(std::string_view scene)
{
    UIManager::DestroyAllUIsExcept("ForceUpdatePopup"); // the header and popups belong to the old scene
    UIManager::LoadUI<LoadingUI>();
    Scenes::Load(scene);
}

template <class Loader>
static void OpenTab(std::string_view)
{
    if (School()._currentStudent)
        SceneManager::_instance().PushScene(Loader());
}

/// Opens the screen where the child chooses its picture. Back leads home from there, wherever the child was before.
static void OpenAvatars(std::string_view)
{
    if (!School()._currentStudent)
        return;
    SceneManager::_instance().PushScene(StudentScene());
    SceneManager::_instance().PushScene(AvatarScene());
}

struct OpenScene {
    std::string_view _name;
    void (*_open)(std::string_view name);
};

/// All scenes that a message may open. They need nothing from the scene before.
static constexpr OpenScene OpenScenes[] = {
    {"HomeScene", &OpenLandingPage},
    {"ProfileScene", &OpenLandingPage},
    {"DeliverablesScene", &OpenTab<StudentScene>},
    {"FreeplayCategories", &OpenTab<FreeplayCategoriesScene>},
    {"GamesPathScene", &OpenTab<GamesPathScene>},
    {"AvatarScene", &OpenAvatars},
};

void OpenSceneAction::ShowAction()
{
    const auto scene = std::ranges::find(OpenScenes, _sceneName, &OpenScene::_name);
    if (scene == std::end(OpenScenes))
        Log("A message names a scene that it may not open: {}", _sceneName);
    else if (Scenes::Current() != _sceneName)
        scene->_open(scene->_name);
    Retire();
}

void AvatarNavigateAction::ShowAction()
{
    OpenLandingPage("ProfileScene");
    Retire();
}

/// Returns true for addresses of web pages. A push message may open no others, as they could start any app.
static bool IsWebAddress(std::string_view address)
{
    const auto begins = [&](std::string_view with) {
        return std::ranges::equal(address.substr(0, with.size()), with, {}, [](uint8_t c) { return std::tolower(c); });
    };
    return begins("https://") || begins("http://");
}

void OpenUrlAction::ShowAction()
{
    if (IsWebAddress(_url))
        Device::OpenAddress(_url);
    else
        Log("A message names an address that it may not open: {}", _url);
    Retire();
}

// ---- screens ----

struct OpenScreen {
    std::string_view _name;
    std::string_view _operation; // takes the message's text
    bool operator==(const OpenScreen&) const = default;
};

/// All that a message may show: screens whose buttons work without a listener.
static constexpr OpenScreen OpenScreens[] = {
    {"OneButtonPopup", "ShowMessage"},
    {"QireloraAcademyAdUI", ""},
    {"ForceUpdatePopup", ""},
};

void DisplayScreenAction::ShowAction()
{
    const OpenScreen wanted{_displayScreen._screenName, _displayScreen._methodName};
    std::string text;
    const bool isComplete = wanted._operation.empty() || FromJson(_displayScreen._parameters._text, text);
    if (!isComplete || std::ranges::find(OpenScreens, wanted) == std::end(OpenScreens)) {
        Log("A message names a screen that it may not show: {} {}", wanted._name, wanted._operation);
        return Retire();
    }
    auto& screen = UIManager::LoadUI<ScreenBase>(wanted._name, true);
    if (!wanted._operation.empty())
        screen.Owner().Send(_displayScreen._methodName, text);
    Retire();
}
