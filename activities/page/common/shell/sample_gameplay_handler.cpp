#include "activities/page/common/shell/sample_gameplay_handler.h"
#include "engine/motion/tween.h"
#include "engine/scene/app.h"
#include "engine/scene/scenes.h"

COMPONENT(SampleGameplayHandler);

Object& SampleGameplayHandler::CreateObject(const Object& original, float x, float y, Object* parent)
{
    Object& made = Copy(original, parent);
    made.SetWorldPosition({x, y, 0});
    made.SetWorldRotation({});
    return made;
}

Object& SampleGameplayHandler::CreateObj(const Object& original, float x, float y, Object* parent)
{
    tmpObj = &CreateObject(original, x, y, parent);
    tmpObj->SetScale(1);
    return *tmpObj;
}

void SampleGameplayHandler::OpenPausePanel()
{
    constexpr float Growing = 0.25f;
    pausePanel->Show();
    Tween::StopAll(*pauseWindow);
    pauseWindow->SetScale(0);
    Tween::ScaleTo(*pauseWindow, 1, Growing).Ease(Ease::SineOut);
    Stop(_pausing);
    _pausing = After(Growing, [this] { PauseGame(); });
}

void SampleGameplayHandler::OnRetrunFromPause()
{
    Stop(_pausing); // otherwise the game would stop after a quick child has resumed it
    Time::Scale = 1;
    Tween::StopAll(*pauseWindow);
    Tween::ScaleTo(*pauseWindow, 0, 0.2f).Ease(Ease::SineOut).Then([this] { pausePanel->Hide(); });
}

void SampleGameplayHandler::OnQuit()
{
    Time::Scale = 1;
    App::Quit();
}

void SampleGameplayHandler::GoBack()
{
    Time::Scale = 1;
    Scenes::Load(size_t(0));
}
