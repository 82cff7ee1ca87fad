#include "games/kit/scenery/scene_controls.h"
#include "engine/device/device.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "games/kit/chance.h"

namespace GameKit {

COMPONENT(SoundPlayer);
COMPONENT(ButtonFunction);
COMPONENT(PressFunction);
COMPONENT(SelectButton);
COMPONENT(LevelLoader);
COMPONENT(GlobalMusic);
COMPONENT(TimePause);

void SoundPlayer::OnStart()
{
    if (_playOnStart)
        After(_playDelay, [this] { PlaySound(Random::Whole(0, int(_audioList.size()))); });
}

void SoundPlayer::PlaySound(int index)
{
    if (size_t(index) >= _audioList.size())
        return;
    const Clip& clip = _audioList.at(size_t(index));
    if (_soundSourceTag == Name())
        GameAudio().PlayPrimarySFXSound(clip);
    else if (const Object* source = FindTagged(_soundSourceTag); source && source->Get<Speaker>())
        source->Get<Speaker>()->PlayOnce(clip);
}

void ButtonFunction::OnFrame()
{
    if (Get<Button>()->IsPressed() && Time::Frame() > 0)
        ExecuteFunction();
}

void ButtonFunction::ExecuteFunction()
{
    AudioController::Current().PlayClip(_soundClick);
    if (_functionTarget && !_functionName.empty())
        _functionTarget->Send(_functionName, _functionParameter);
}

void PressFunction::ExecuteMouseDown()
{
    if (Object* target = _targetObject ? _targetObject.Get() : FindTagged(_targetTag))
        target->Send(_mouseDownFunction, _parameter);
}

void SelectButton::OnFrame()
{
    if (Input::WentDown(Key::Enter) && _selectedButton && _selectedButton->IsUsable())
        _selectedButton->Click();
}

void LevelLoader::LoadLevel()
{
    if (_transitionEffect)
        Copy(*_transitionEffect, Owner().Parent());
    AudioController::Current().PlayClip(_soundLoad);
    Time::Scale = 1;
}

void LevelLoader::LoadURL()
{
    LoadLevel();
    if (!_urlName.empty())
        After(_loadDelay, [this] { Device::OpenAddress(_urlName); });
}

void GlobalMusic::OnCreate()
{
    if (AllTagged(_musicTag).size() > 1)
        Destroy();
    else
        Owner().SurviveScenes();
}

void TimePause::OnStart()
{
    if (_pauseOnStart)
        Pause();
}

void TimePause::Pause()
{
    if (Time::Scale != 0) // or a second pause would make the stop last for ever
        _prevTimeScale = Time::Scale;
    Time::Scale = 0;
}

}
