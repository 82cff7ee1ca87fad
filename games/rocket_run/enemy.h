#pragma once
#include "engine/scene/needed.h"
#include "games/rocket_run/rr_constants.h"

namespace rocket_run {

/// An enemy's ship. While it is on the screen, it chases the rocket and fires its guns one after the other.
class Enemy final : public Component {
    void OnStart() override;
    void OnPhysicsStep() override;
    bool IsOnScreen() const;
    Routine KeepShooting();
    void ShotBullet(const Object& muzzle) const;

    float _enemySpeed = 0.5f, _enemyRotationSpeed = 4;
    Needed<Object> _bulletPrefab;
    std::vector<Ref<Object>> _spawnPoints;
    float _bulletSpeed = 5;
    int _fireRate = 1; // shots a second
    Ref<Object> _playerObject;

    DESCRIBE(Enemy, Component, _enemySpeed, _enemyRotationSpeed, _bulletPrefab, _spawnPoints, _bulletSpeed, _fireRate)
};

/// Lists the living enemies, and shows an effect where the child taps.
class ObjectPooler final : public Singleton<ObjectPooler> {
public:
    void StartPooler();
    void CreateTapEffect(Point place);

    void AddEnemy(Enemy& enemy); // adds the enemy to the list, unless the list is full
    void RemoveEnemy(Enemy& enemy);
    void ForgetEnemies() { _enemyList.clear(); }

private:
    Needed<Object> _tapPrefab;
    int _tapObjectsSize = 5;
    Point _poolPosition{-15, -15};
    std::vector<Ref<Object>> _tapEffects;
    size_t _taps = 0;
    std::vector<Ref<Enemy>> _enemyList;
    int _maxNumberOfEnemies = 5;

    DESCRIBE(ObjectPooler, Singleton<ObjectPooler>, _tapPrefab, _tapObjectsSize, _poolPosition, _maxNumberOfEnemies)
};

}
