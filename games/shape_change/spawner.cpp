#include "games/shape_change/spawner.h"
#include "core/extensions/collections.h"
#include "engine/motion/animation.h"
#include "engine/physics/body.h"
#include "engine/physics/contact.h"
#include "games/shape_change/game_manager.h"
#include "games/shape_change/player.h"
#include <algorithm>
#include <cmath>

namespace ShapeChange {

/// Stands behind the player, and removes what has passed.
class ObjectDestroyer final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override
    {
        if (contact._object)
            contact._object->Destroy();
    }

    DESCRIBE(ObjectDestroyer, Component)
};

/// A thing that tumbles slowly in the sky.
class Background final : public Component {
    static float AnySpeed() { return Random::Number(0.05f, 4) * (Random::Chance(0.5f) ? 1.f : -1.f); }
    void OnStart() override { _speeds = {AnySpeed(), AnySpeed(), AnySpeed()}; }
    void OnFrame() override { Owner().SetRotation(Owner().Rotation() * Turn::ByAngles(_speeds * Time::Frame())); }

    Point3 _speeds; // degrees a second, about its own axes

    DESCRIBE(Background, Component)
};

COMPONENT(Spawner);
COMPONENT(ObstacleMovement);
COMPONENT(ObjectDestroyer);
COMPONENT(Background);

void Spawner::OnStart()
{
    _isFirstRun = FirstInScene<HandleShapeChangeBehaviour>()->Result()._coins < 3;
    Spawn();
}

void Spawner::Spawn()
{
    const GameManager& game = *GameManager::instance();
    if (game.IsOver())
        return;
    std::vector<Colour> colours = game.colors;
    Shuffle(colours);
    Shuffle(obstacles);
    for (size_t lane = 0; lane < spawnPositions.size(); ++lane) {
        Object& gate = CopyTo(*obstacles.at(lane), Owner().Parent(), spawnPositions[lane]);
        gate.Get<ObstacleMovement>()->_row = _rows;
        if (!game.modeIsNormal)
            Paint(gate, colours.at(lane));
    }
    ++_rows;

    After(timeBetweenSpawns, [this] { Spawn(); });
    if (Random::Whole(0, tokenSpawnFrequency) == 0)
        After(timeBetweenSpawns / 2, [this] { SpawnToken(); });
    if (timeBetweenSpawns - timeReduce >= minTimeBetweenSpawns)
        timeBetweenSpawns -= timeReduce;
}

/// Helps a child whose best score is below 3: a hand shows which arrow leads to the right gate. The help ends after
/// three gates, but not before the child's first hop. The hand is hidden during a hop, so that the
/// child doesn't tap again.
void Spawner::ShowFirstHelp()
{
    const Collision& player = *FirstInScene<Collision>();
    float way = 0;
    const bool hops = FirstInScene<JumpManager>()->Get<Animation>()->IsPlaying();
    _hasHopped = _hasHopped || hops;
    if (!hops && _isFirstRun && (ScoreManager::instance()->Score() < 3 || !_hasHopped))
        for (const ObstacleMovement& gate : All<ObstacleMovement>())
            if (gate._row == ScoreManager::instance()->Score() && gate.Owner().NameText() == player.ShapeName())
                way = gate.Owner().Position()._x - player.Owner().Position()._x;
    _firstHelp->SetShown(std::abs(way) > 0.4f);
    _firstHelp->SetWorldPosition(_arrows->Find(way < 0 ? "Left" : "Right")->WorldPosition());
}

void Spawner::SpawnToken() { CopyTo(*token, Owner().Parent(), GetRandom(spawnPositions)); }

void ObstacleMovement::OnStart() { Get<Body3>()->AddOwnForce({0, 0, -movementSpeed}); }

void ObstacleMovement::OnFrame()
{
    constexpr float FadesFrom = -0.6f, FadesOver = 1.6f; // what has passed would hide the player
    if (GameManager::instance()->IsOver())
        Get<Body3>()->SetVelocity({});
    if (const float past = FadesFrom - Owner().Position()._z; past > 0)
        Owner().Child(0).SetScale(std::max(1 - past / FadesOver, 0.f));
}

}
