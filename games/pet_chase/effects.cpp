#include "games/pet_chase/effects.h"
#include "engine/draw/solid.h"
#include "games/kit/chance.h"
#include "games/pet_chase/game_manager.h"
#include <cmath>

namespace pet_chase {

COMPONENT(RemoveCars_petchase);
COMPONENT(RemoveRandom);
COMPONENT(TreeSpawner_petchase);
COMPONENT(Screenshake_petchase);
COMPONENT(ScrollTexture_petchase);
COMPONENT(MoveEffect_petchase);
COMPONENT(PlaceEffect);

void RemoveCars_petchase::OnStart()
{
    for (int left = Random::Whole(_minRemove, _maxRemove); left > 0 && !_cars.empty(); --left) {
        const auto car = _cars.begin() + Random::Whole(0, int(_cars.size()));
        (*car)->Destroy();
        _cars.erase(car);
    }
}

void RemoveRandom::OnStart()
{
    if (Random::Whole(0, _chance) != 0)
        return Destroy();
    Owner().SetScale(Owner().Scale() * Random::Number(_minSize, _maxSize));
}

void TreeSpawner_petchase::OnStart()
{
    for (int left = Random::Whole(_minTrees, _maxTrees); left > 0; --left) {
        const Point3 place{Random::Number(-_range._x, _range._x), 0, Random::Number(-_range._z, _range._z)};
        Object& tree =
            CopyTo(*GameKit::OneOf(_trees), &Owner(), place, TurnAround({0, 1, 0}, float(Random::Whole(0, 360))));
        tree.SetScale(tree.Scale() * Random::Number(_minScale, _maxScale));
    }
}

Routine Screenshake_petchase::Shake()
{
    if (GameStore::GetInt(ScreenshakeKey) != 1)
        co_return;
    co_await Seconds(0.2f);
    if (_isShaking) // a second one would take a shaken place for the original one
        co_return;
    _isShaking = true;
    const Point3 rest = Owner().Position();
    for (float elapsed = 0; elapsed < _duration; elapsed += Time::UnscaledFrame()) {
        Owner().SetPosition(Owner().Position() + Direction(Random::InBall()) * _amount);
        co_await NextFrame();
    }
    Owner().SetPosition(rest);
    _isShaking = false;
}

void ScrollTexture_petchase::OnFrame()
{
    _offset += (_scrolling ? _scrollVector : _pausedScrollVector) * Time::Frame();
    Get<Solid>()->SetOffset(_offset);
}

void MoveEffect_petchase::OnFrame()
{
    if (!_move)
        return;
    _timer += Time::Frame();
    Owner().SetPosition(_start + Point3{0, 0, std::sin(_timer * _speed) * _amplitude});
}

}
