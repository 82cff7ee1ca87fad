#include "games/pet_chase/road.h"
#include "games/kit/chance.h"
#include "games/pet_chase/building.h"

namespace pet_chase {

COMPONENT(RoadSegmentController);
COMPONENT(LevelSpawner_petchase);

void RoadSegment::AddToStorage(Object& copy)
{
    for (BuildTargetPoint_petchase* spot : copy.GetAllBelow<BuildTargetPoint_petchase>())
        spot->TryRemoveItem();
    copy.Hide();
    storage.emplace_back(&copy);
}

Object& RoadSegment::GetFromStorage()
{
    Object& copy = *storage.at(0);
    storage.erase(storage.begin());
    return copy;
}

void RoadSegmentController::Initialize(float speed, LevelSpawner_petchase& spawner, float bounds, int segmentIndex)
{
    _speed = speed;
    _spawner = &spawner;
    _bounds = bounds;
    _index = segmentIndex;
}

void RoadSegmentController::OnFrame()
{
    if (_move)
        Owner().SetPosition(Owner().Position() - Point3{0, 0, Time::Frame() * _speed});
}

void RoadSegmentController::OnLateFrame()
{
    if (Owner().WorldPosition()._z < _bounds)
        _spawner->Cycle(Owner(), _index);
}

void LevelSpawner_petchase::OnStart()
{
    for (int i = 0; i < _startCount; ++i)
        Spawn(_firstSegment);
    After(1, [this] {
        Dog->Show();
        Cat->Show();
    });
}

void LevelSpawner_petchase::Spawn(int kind)
{
    const Point3 place =
        _lastSpawned ? _lastSpawned->Owner().Position() + Point3{0, 0, _lastSpawned->size} : _startPosition;
    RoadSegment& road = _segments.at(size_t(kind));
    Object& copy = road.HasStorage() ? road.GetFromStorage() : CopyTo(*road.segment, &Owner(), place);
    copy.SetPosition(place);
    copy.Show();
    _lastSpawned = copy.Get<RoadSegmentController>();
    _lastSpawned->Initialize(_worldSpeed, *this, _bounds, kind);
}

void LevelSpawner_petchase::Cycle(Object& copy, int index)
{
    // One spare copy of each kind is enough; more would only gather.
    if (RoadSegment& road = _segments.at(size_t(index)); road.dontRecycle || road.HasStorage())
        copy.Destroy();
    else
        road.AddToStorage(copy);
    const RoadSegment& newest = _segments.at(size_t(_lastSpawned->GetIndex()));
    Spawn(_gameStarted ? GameKit::OneOf(newest.possibleFollowupSegments) : _firstSegment);
}

}
