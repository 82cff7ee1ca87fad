#include "games/wave_shooter/scene_effects.h"
#include "engine/draw/camera.h"
#include "engine/draw/graphic.h"
#include "engine/scene/numbers.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/wave_shooter/area.h"

namespace wave_shooter {

COMPONENT(SASShakeCamera);
COMPONENT(SASStarfield);
COMPONENT(SASAnimateColors);
COMPONENT(SASAspectRatios);
COMPONENT(SASRemoveAfter);
COMPONENT(SASPlaySound);

void PlayOneOf(const std::vector<Clip>& clips)
{
    if (!clips.empty())
        GameAudio().PlayEffect(clips[Random::Whole(0, int(clips.size()))]);
}

void SASShakeCamera::OnStart()
{
    if (_playOnAwake)
        After(_delay, [this] { StartShake(); });
}

void SASShakeCamera::StartShake()
{
    _isShaking = true;
    _strengthNow = _strength;
    _timeLeft = _shakeTime;
}

void SASShakeCamera::OnFrame()
{
    if (!_isShaking || !Camera::Main())
        return;
    if (_timeLeft <= 0)
        return Rest();
    _timeLeft -= Time::Frame();
    const Point3 way{Random::Number(-1, 1), Random::Number(-1, 1), Random::Number(-1, 1)};
    Camera::Main()->Owner().SetWorldPosition(_cameraOrigin + way * _strengthNow);
    _strengthNow *= _decay;
}

void SASShakeCamera::Rest()
{
    if (_isShaking && Camera::Main())
        Camera::Main()->Owner().SetWorldPosition(_cameraOrigin);
    _isShaking = false;
}

void SASStarfield::OnStart()
{
    const Area field{-_fieldWidth / 2, -_fieldHeight / 2, _fieldWidth / 2, _fieldHeight / 2};
    for (; _starCount > 0; --_starCount) {
        Object& star = Copy(*_starObject, &Owner());
        const Point at = field.Anywhere();
        const float size = Random::Number(_starSizeRange._x, _starSizeRange._y);
        star.SetWorldPosition({at._x, at._y, Owner().WorldPosition()._z + _offsetZ});
        star.SetScale({size, size, star.Scale()._z});
    }
}

void SASAnimateColors::OnFrame()
{
    if (_isPaused)
        return Paint(1);
    if (_changeTime > 0 && (_changeTimeCount += Time::Frame()) >= _changeTime) {
        _changeTimeCount = 0;
        if (_colorIndex + 1 < int(_colorList.size()))
            ++_colorIndex;
        else if (_isLooping)
            _colorIndex = 0;
    }
    Paint(std::min(_changeSpeed * Time::Frame(), 1.0f));
}

void SASAnimateColors::Paint(float part)
{
    if (auto* graphic = Get<Graphic>(); graphic && _colorIndex < int(_colorList.size()))
        graphic->SetTint(Lerp(graphic->Tint(), _colorList[_colorIndex], part));
}

static void Lift(const std::vector<Ref<Object>>& bars, float by)
{
    for (const Ref<Object>& bar : bars)
        bar->SetPosition(bar->Position() + Point3{0, by, 0});
}

void SASAspectRatios::OnStart()
{
    Camera& camera = *Get<Camera>();
    for (const CustomAspects& entry : _customAspect) {
        if (RoundToWhole(camera.Aspect() * 100) != RoundToWhole(entry._aspect._x / entry._aspect._y * 100))
            continue;
        camera._size = entry._cameraSize;
        if (_backgroundObject)
            _backgroundObject->SetScale(
                {entry._backgroundScale._x, entry._backgroundScale._y, _backgroundObject->Scale()._z});
        Lift(_topUI, entry._topUIOffsetY);
        Lift(_bottomUI, entry._bottomUIOffsetY);
    }
}

}
