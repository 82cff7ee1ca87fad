#include "games/fisherman/rope_generator.h"
#include "engine/draw/line.h"
#include <algorithm>
#include <utility>

namespace fisherman {

COMPONENT(RopeGenerator);

void RopeGenerator::OnCreate()
{
    constexpr float ShortestLink = 0.01f; // links of length 0 would never reach the hook
    _chainDensity = std::max(_chainDensity, ShortestLink);
    _chainList = {_hook};
}

void RopeGenerator::OnPhysicsStep()
{
    const Point3 place = _hook->Owner().WorldPosition();
    const float moved = Distance(place, std::exchange(_lastPosition, place));
    if (_canGenerate)
        for (_distanceTravelled += moved; _distanceTravelled >= _chainDensity; _distanceTravelled -= _chainDensity)
            ++_chainsToGenerate;

    while (int(_chainList.size()) < _chainsToGenerate)
        AddLink();
    if (int(_chainList.size()) > _chainsToGenerate)
        RemoveLink();

    constexpr float WindsInAStep = 0.13f;
    const float length = _chainDensity * float(_chainsToGenerate + (_canGenerate ? 2 : 0));
    _winch->SetLength(std::max(length, _winch->Length() - WindsInAStep));
}

void RopeGenerator::AddLink()
{
    Object& link = CopyTo(*_chain, _rope.Get(), Owner().WorldPosition());
    link.Get<RopeJoint>()->SetLength(_chainDensity);
    link.Get<RopeJoint>()->SetTo(_chainList.back());
    _chainList.push_back(link.Get<Body>());
    _lastLink->SetTo(_chainList.back());
}

void RopeGenerator::RemoveLink()
{
    const Ref<Body> link = _chainList.back();
    _chainList.pop_back();
    _lastLink->SetTo(_chainList.back());
    link->Destroy();
}

void RopeGenerator::OnLateFrame()
{
    // The line goes through the middle between each two links, which smooths its corners.
    std::vector<Point3> points{_hook->Owner().WorldPosition()};
    for (size_t i = 1; i < _chainList.size(); ++i)
        points.push_back((_chainList[i - 1]->Owner().WorldPosition() + _chainList[i]->Owner().WorldPosition()) / 2);
    points.push_back(Owner().WorldPosition());
    Get<Line>()->SetPoints(std::move(points));
}

}
