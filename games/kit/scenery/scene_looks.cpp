#include "games/kit/scenery/scene_looks.h"
#include "engine/device/device.h"
#include "engine/draw/camera.h"
#include "engine/draw/solid.h"
#include "engine/draw/sprite.h"
#include "engine/text/text.h"
#include "games/kit/chance.h"
#include "games/kit/usual_frames.h"
#include <algorithm>
#include <cmath>

namespace GameKit {

COMPONENT(AnimateColors);
COMPONENT(AnimateUVW);
COMPONENT(RandomizeColor);
COMPONENT(RandomizeTransform);
COMPONENT(ShakeCamera);
COMPONENT(TextByPlatform);

void AnimateColors::OnStart() { SetColor(_randomStartColor ? Random::Whole(0, int(_colorList.size())) : _colorIndex); }

void AnimateColors::SetColor(int index)
{
    _colorIndex = index;
    Paint(1);
}

void AnimateColors::OnFrame()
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

void AnimateColors::Paint(float part)
{
    if (size_t(_colorIndex) >= _colorList.size())
        return;
    const Colour goal = _colorList.at(size_t(_colorIndex));
    if (auto graphic = Get<Graphic>())
        graphic->SetTint(Lerp(graphic->Tint(), goal, part));
    if (auto solid = Get<Solid>())
        solid->SetColour(Lerp(solid->GetColour(), goal, part));
}

void AnimateUVW::OnFrame()
{
    _currentUVW += _animationSpeed * Time::Frame();
    if (auto solid = Get<Solid>())
        solid->SetOffset(_currentUVW.Flat());
    if (auto sprite = Get<Sprite>())
        sprite->SetOffset(_currentUVW.Flat());
}

void RandomizeColor::OnCreate()
{
    if (_colorList.empty())
        return;
    const Colour colour = OneOf(_colorList);
    for (Solid* solid : Owner().GetAllBelow<Solid>(Hidden::Too))
        solid->SetColour(colour);
}

void RandomizeTransform::OnCreate()
{
    if (_uniformScale)
        _scaleRangeY = _scaleRangeZ = _scaleRangeX;
    Owner().SetAngles({Within(_rotationRangeX), Within(_rotationRangeY), Within(_rotationRangeZ)});
    Owner().SetScale({Within(_scaleRangeX), Within(_scaleRangeY), Within(_scaleRangeZ)});
    RandomizeColor::OnCreate();
}

void ShakeCamera::OnStart()
{
    if (_playOnAwake)
        After(_delay, [this] { StartShake(); });
}

void ShakeCamera::StartShake()
{
    if (!_cameraObject && Camera::Main())
        _cameraObject = &Camera::Main()->Owner();
    _strengthNow = _strength;
    _timeLeft = _shakeTime;
}

void ShakeCamera::OnFrame()
{
    if (_timeLeft <= 0)
        return Rest();
    _timeLeft -= Time::Frame();
    Put(Point{Random::Number(-1, 1), Random::Number(-1, 1)} * _strengthNow);
    _strengthNow *= std::pow(_decay, UsualFrames());
}

void ShakeCamera::Rest()
{
    _timeLeft = 0;
    Put({});
}

/// Moves the camera away from its usual place by this much. Only adds the change since the last call, because another
/// shake or the game may be moving the camera, too.
void ShakeCamera::Put(Point away)
{
    if (_cameraObject && away != _away)
        _cameraObject->SetPosition(_cameraObject->Position() + Point3(away - _away));
    _away = away;
}

void TextByPlatform::OnStart() { Get<Text>()->SetText(Device::IsHandheld ? _mobileText : _computerText); }

}
