#pragma once
#include "engine/core.h"

namespace pet_chase {

class LevelSpawner_petchase;

/// One kind of road.
struct RoadSegment {
    Ref<Object> segment;
    std::vector<int> possibleFollowupSegments;
    // True for roads that can't be used again, because their vehicles don't return to where they began.
    bool dontRecycle = false;
    std::vector<Ref<Object>> storage;
    DESCRIBE_RECORD(RoadSegment, segment, possibleFollowupSegments, dontRecycle)

    bool HasStorage() const { return !storage.empty(); }
    void AddToStorage(Object& copy);
    Object& GetFromStorage();
};

/// A piece of road. It moves towards the pets and past them.
class RoadSegmentController final : public Component {
public:
    void Initialize(float speed, LevelSpawner_petchase& spawner, float bounds, int segmentIndex);
    int GetIndex() const { return _index; }
    void SetMoveState(bool move) { _move = move; }

    float size = 12;

private:
    void OnFrame() override;
    void OnLateFrame() override;

    Ref<LevelSpawner_petchase> _spawner;
    float _speed = 0, _bounds = 0;
    int _index = 0;
    bool _move = true;

    DESCRIBE(RoadSegmentController, Component, size)
};

/// Lays the endless road: for each piece that has passed the pets, it adds another at the far end.
class LevelSpawner_petchase final : public Component {
public:
    void StartSpawning() { _gameStarted = true; } // from now on all kinds of road appear, not only the first one
    void Cycle(Object& copy, int index);

private:
    void OnStart() override;
    void Spawn(int kind);

    std::vector<RoadSegment> _segments;
    int _firstSegment = 0, _startCount = 8;
    Point3 _startPosition;
    float _worldSpeed = 5, _bounds = -36;
    Ref<Object> Dog, Cat;
    Ref<RoadSegmentController> _lastSpawned;
    bool _gameStarted = false;

    DESCRIBE(LevelSpawner_petchase, Component, _segments, _firstSegment, _startCount, _startPosition, _worldSpeed,
             _bounds, Dog, Cat)
};

}
