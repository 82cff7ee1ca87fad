#include "games/archery/path.h"
#include "engine/draw/sprite.h"
#include "engine/physics/physics.h"

namespace archery {

COMPONENT(PathPoint);
COMPONENT(Path);

void PathPoint::SetSeen(bool seen) { Get<Sprite>()->SwitchOn(seen); }

void PathPoint::Reset()
{
    SetSeen(false);
    Owner().SetWorldPosition({});
}

void Path::OnCreate()
{
    for (int number = 1; number <= _size; ++number) {
        Object& dot = Copy(*_dot, &Owner());
        dot._name = Name("P" + std::to_string(number));
        _points.push_back(dot.Get<PathPoint>());
    }
    Reset();
}

void Path::Draw(Point pivot, Point velocity)
{
    if (!_isEnabled)
        return;
    const Point gravity{0, -Length(Physics::Gravity)};
    float time = 0;
    bool hasArrived = false;
    for (const Ref<PathPoint>& point : _points) {
        time += 0.05f;
        point->Owner().SetWorldPosition(pivot + velocity * time + gravity * (time * time / 2));
        point->Owner().SetAngle(DegreesOf(velocity + gravity * time));
        hasArrived |= point->TouchesTarget();
        point->SetSeen(!hasArrived);
    }
}

void Path::Reset()
{
    for (const Ref<PathPoint>& point : _points)
        point->Reset();
}

}
