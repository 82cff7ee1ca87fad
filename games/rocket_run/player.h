#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace engine {
class Animator;
class Particles;
class Sprite;
}

namespace rocket_run {

class FillManager;

/// Something for the rocket to collect: a star, or an item that fills a gauge.
class RRItem final : public Component {
public:
    void CollectItem();
    ItemType _itemType = ItemType::COIN;

private:
    Ref<Particles> _particle;

    DESCRIBE(RRItem, Component, _itemType, _particle)
};

/// The rocket. Before the run begins, it flies in a figure of eight. During the run, it flies towards the child's
/// finger as long as the finger is on the screen.
class Player final : public Component, public HearsTrigger, public HearsCollision {
public:
    void TakeOff();
    void GameOver();
    void ResetPlayer();
    void HearTriggerEnter(const Contact& contact) override; // what happens depends on the other object's name
    void HearCollision(const Contact& contact) override;
    FillManager& Gauge(ItemType type) const;

private:
    void OnFrame() override;
    void Smash(Object& other);
    void TakeHit(Object& bullet);
    void Collect(RRItem& item);
    void Explode() const;
    Routine PreGameOver(float delay);

    float _speed = 2, _rotationSpeed = 8;
    bool _tutorial = true; // true until the run begins: the rocket flies by itself
    float _idleTime = 0;
    Needed<Sprite> _spriteRenderer;
    Ref<Object> _dragIndicator, _smokeParticles;
    Ref<FillManager> _fuelManager, _shieldManager, _powerManager;
    std::vector<Ref<Object>> _explosions;

    DESCRIBE(Player, Component, _speed, _rotationSpeed, _spriteRenderer, _dragIndicator, _smokeParticles, _fuelManager,
             _shieldManager, _powerManager, _explosions, GameOver)
};

/// Stores which rocket the child has chosen, and shows the Player with the picture of this rocket.
class ThemeManager final : public Singleton<ThemeManager> {
public:
    void ChangeRocket(int id);
    int SelectedRocket() const;
    int RocketCount() const { return int(_playerSprites.size()); }

private:
    void OnStart() override { ChangeRocket(SelectedRocket()); }
    Needed<Sprite> _player;
    std::vector<Picture> _playerSprites;

    DESCRIBE(ThemeManager, Singleton<ThemeManager>, _player, _playerSprites, ChangeRocket)
};

/// Call this in each frame to fly a ship to its destination. The ship also turns its nose towards the destination. In
/// the ship's picture, the nose must point up.
///
/// The ship gets slower on its way. If `speed` is 2, the ship flies at 20 units a second while it is 10 units away, and
/// at 2 units a second when it is 1 unit away. `rotationSpeed` works in the same way for the turn.
void FlyTowards(Object& ship, Point destination, float speed, float rotationSpeed);

}
