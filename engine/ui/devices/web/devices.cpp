#include "engine/scene/screen.h"
#include "engine/scene/web/browser.h"
#include "engine/ui/devices/steps.h"

namespace engine {

static Step StepOf(const Js& told)
{
    Step step{Step::Kind(told["kind"].as<int>())};
    if (step.IsKey())
        step._key = Key(told["key"].as<int>());
    else if (step._kind == Step::Text)
        step._text = told["text"].as<std::string>();
    else {
        step._touch = told["touch"].as<int>();
        step._isHand = told["isHand"].isTrue();
        step._at = Screen::At({told["x"].as<float>(), 1 - told["y"].as<float>()});
    }
    if (step._kind == Step::Wheel)
        step._turned = {told["right"].as<float>(), told["up"].as<float>()};
    return step;
}

void ReadDevices(std::vector<Step>& steps)
{
    for (const Js& told : ItemsOf(Script("devices").call<Js>("takeSteps")))
        steps.push_back(StepOf(told));
}

bool ReadTilt(Point3& tilt)
{
    const Js felt = Script("devices").call<Js>("readTilt");
    if (felt.isNull())
        return false;
    tilt = {felt[0].as<float>(), felt[1].as<float>(), felt[2].as<float>()};
    return true;
}

void OpenKeyboard(const Rectangle& typedHere, Letters letters)
{
    // The window's lower and upper edges. If there are bars above and below the scene, the edges lie outside the scene.
    const float low = Screen::At({0, 0})._y, high = Screen::At({0, 1})._y;
    const float top = (high - typedHere._y - typedHere._height) / (high - low);
    Script("devices").call<void>("openKeyboard", typedHere._x / Screen::Width(), top, typedHere._height / (high - low),
                                 letters == Letters::Capitals);
}
void CloseKeyboard() { Script("devices").call<void>("closeKeyboard"); }

std::string Clipboard() { return {}; } // what is pasted comes as if it was typed
void SetClipboard(const std::string& text) { Script("devices").call<void>("copy", text); }

}
