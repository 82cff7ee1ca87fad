#include "games/frog_tap/scenery.h"
#include "engine/draw/camera.h"
#include <algorithm>

namespace frog_tap {

COMPONENT(CameraControl);
COMPONENT(CameraShake);
COMPONENT(BackgroundElement);

void CameraControl::OnCreate()
{
    Camera& camera = *Get<Camera>();
    if (camera.Aspect() > 0.5f)
        return;
    _screenProportionality = _defaultWidth / _defaultHeight / camera.Aspect();
    camera._size *= _screenProportionality;
}

Rectangle CameraControl::GetBounds() const
{
    const Camera& camera = *Get<Camera>();
    const float half = camera._size * std::min(camera.Aspect(), _defaultWidth / _defaultHeight);
    return {-half, -camera._size, 2 * half, 2 * camera._size};
}

void CameraShake::Shake(float seconds) { Start(Tremble(seconds)); }

Routine CameraShake::Tremble(float seconds)
{
    const Point3 rest = Owner().Position();
    for (; seconds > 0; seconds -= Time::Frame()) {
        const Point jolt = Random::InDisc(Time::Frame() > 0 ? _shakeAmount : 0);
        Owner().SetPosition(rest + Point3{jolt._x, jolt._y, 0});
        co_await Seconds(0);
    }
    while (Owner().Position() != rest) {
        Owner().SetPosition(Towards(Owner().Position(), rest, _cameraSpeed * Time::Frame()));
        co_await Seconds(0);
    }
}

void BackgroundElement::OnStart()
{
    const float size = Random::Number(_minSize, _maxSize);
    _speed = _maxSpeed + (_minSize - size) * _maxSpeed / _maxSize;
    Owner().SetScale(size);
    Owner().SetPosition({Random::Number(-_reach, _reach), Random::Number(_minY, _maxY), 0});
}

void BackgroundElement::OnFrame()
{
    const Point3 place = Owner().Position() + Point3{_speed * Time::Frame(), 0, 0};
    Owner().SetPosition(place._x < -_reach ? Point3{_reach, Random::Number(_minY, _maxY), 0} : place);
}

}
