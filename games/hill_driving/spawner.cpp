#include "games/hill_driving/spawner.h"
#include "games/hill_driving/hills/road_plan.h"

namespace hill_driving {

COMPONENT(Spawner);

void Spawner::OnStart()
{
    if (_type == ScoreType::Coin)
        _places = _plan->_coins;
    else
        for (const float x : _plan->_cans)
            _places.push_back({x, _plan->HeightAt(x) + _above});
    OnFrame();
}

void Spawner::OnFrame()
{
    constexpr float Ahead = 80;
    const Object* player = FindTagged("Player");
    const float seen = (player ? player->WorldPosition()._x : 0) + Ahead;
    for (; _next < _places.size() && _places[_next]._x < seen; ++_next)
        CopyTo(*_item, &Owner(), _places[_next]).Show();
}

}
