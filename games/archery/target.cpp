#include "games/archery/target.h"
#include "engine/motion/animator.h"

namespace archery {

COMPONENT(Movement);
COMPONENT(Target);
COMPONENT(GameEffect);

void Movement::SelectRandomMovement()
{
    _currentType = _type != Drift::RANDOM ? _type : Random::Chance(0.5f) ? Drift::HORIZONTAL : Drift::VERTICAL;
}

void Movement::OnFrame()
{
    const Point3 way = _currentType == Drift::HORIZONTAL ? Point3{1, 0, 0} : Point3{0, 1, 0};
    Owner().SetPosition(Owner().Position() + way * (_speed * Time::Frame()));
    _sinceTurn += Time::Frame();
    if (_sinceTurn >= _offset) {
        _sinceTurn = 0;
        Flip();
    }
}

void Target::SetRandomPosition()
{
    const Point3 a = _lp->WorldPosition(), b = _tp->WorldPosition();
    Owner().SetWorldPosition({Random::Number(a._x, b._x), Random::Number(a._y, b._y), Owner().WorldPosition()._z});
    if (Movement* movement = Get<Movement>())
        movement->SelectRandomMovement();
}

void GameEffect::Hide() { Get<Animator>()->SetBool("Show", false); }

}
