#include "shell/remote/queued_actions.h"
#include "engine/device/device.h"
#include "engine/scene/data.h"
#include "engine/scene/scenes.h"
#include "shell/screens/loading_ui.h"
#include "shell/screens/ui_manager.h"
#include <algorithm>
#include <cctype>

/// Names come from outside and become parts of file names.
static bool IsPlainName(std::string_view name)
{
    return std::all_of(name.begin(), name.end(), [](unsigned char c) { return std::isalnum(c) || c == '_'; });
}

void OpenSceneAction::ShowAction()
{
    if (!IsPlainName(_sceneName))
        LogError("a message names no scene: {}", _sceneName);
    else if (Scenes::Current() != _sceneName)
        Scenes::Load(_sceneName);
    Retire();
}

void AvatarNavigateAction::ShowAction()
{
    UIManager::LoadUI<LoadingUI>();
    Scenes::Load("ProfileScene");
    Retire();
}

void OpenUrlAction::ShowAction()
{
    Device::OpenAddress(_url);
    Retire();
}

// ---- screens ----

/// None: there is no screen of this class.
static const Object* PackedScreen(const std::string& className)
{
    const Object* packed = IsPlainName(className) ? Packed("Prefabs/UI/" + className) : nullptr;
    const auto* screen = packed ? packed->Get<ScreenBase>() : nullptr;
    return screen && screen->GetType()._name == className ? packed : nullptr;
}

/// With its one value, which is a number, yes or no, a text, or any other JSON as a text.
static void Call(Object& screen, const std::string& operation, const OpaqueJson& parameters)
{
    double number = 0;
    bool yesNo = false;
    std::string text;
    if (parameters._text.empty())
        screen.Send(operation);
    else if (FromJson(parameters._text, number))
        screen.Send(operation, number);
    else if (FromJson(parameters._text, yesNo))
        screen.Send(operation, yesNo);
    else
        screen.Send(operation, FromJson(parameters._text, text) ? text : parameters._text);
}

void DisplayScreenAction::ShowAction()
{
    if (const Object* packed = PackedScreen(_displayScreen._screenName)) {
        Object& screen = Copy(*packed, &UIManager::instance()->Owner());
        if (!_displayScreen._methodName.empty())
            Call(screen, _displayScreen._methodName, _displayScreen._parameters);
    }
    Retire();
}
