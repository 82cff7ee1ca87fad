#include "games/rocket_run/enemy.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "engine/draw/effects/particles.h"
#include "engine/physics/body.h"
#include "games/rocket_run/player.h"
#include "games/rocket_run/rr_ui_manager.h"
#include "games/rocket_run/scenery.h"

namespace rocket_run {

COMPONENT(Enemy);
COMPONENT(ObjectPooler);

void Enemy::OnStart()
{
    _playerObject = &FirstInScene<Player>()->Owner();
    Start(KeepShooting());
}

bool Enemy::IsOnScreen() const { return Contains({0, 0, 1, 1}, Camera::Main()->ToPart(Owner().Position()).Flat()); }

void Enemy::OnPhysicsStep()
{
    constexpr float LeftBehind = 20;
    if (IsOnScreen())
        FlyTowards(Owner(), _playerObject->Position().Flat(), _enemySpeed, _enemyRotationSpeed);
    if (std::abs(HeightOverCamera(Owner())) > LeftBehind)
        ObjectPooler::instance()->RemoveEnemy(*this);
}

Routine Enemy::KeepShooting()
{
    for (size_t shots = 0;; ++shots) {
        co_await Until([this] { return IsPlaying() && IsOnScreen(); });
        ShotBullet(*InTurn(_spawnPoints, shots));
        co_await Seconds(1 / float(_fireRate));
    }
}

void Enemy::ShotBullet(const Object& muzzle) const
{
    const Turn turn = Turn::ByAngles({0, 0, Owner().Angles()._z + 90});
    Object& bullet = CopyTo(*_bulletPrefab, Owner().Parent(), muzzle.WorldPosition(), turn);
    bullet.Get<Body>()->SetVelocity((muzzle.WorldRotation() * Point3{0, _bulletSpeed, 0}).Flat());
    bullet.DestroyAfter(2);
    Sounds::Play(&Sounds::_shoot);
}

void ObjectPooler::StartPooler()
{
    for (int i = 0; i < _tapObjectsSize; ++i)
        _tapEffects.push_back(&CopyTo(*_tapPrefab, &Owner(), _poolPosition));
}

void ObjectPooler::CreateTapEffect(Point place)
{
    const Ref<Object> effect = InTurn(_tapEffects, _taps++);
    effect->SetPosition(place);
    effect->Get<Particles>()->Play();
    After(0.3f, [this, effect] { effect->SetPosition(_poolPosition); });
}

void ObjectPooler::AddEnemy(Enemy& enemy)
{
    if (int(_enemyList.size()) < _maxNumberOfEnemies)
        _enemyList.push_back(&enemy);
}

void ObjectPooler::RemoveEnemy(Enemy& enemy)
{
    std::erase(_enemyList, Ref<Enemy>(&enemy));
    enemy.Destroy();
}

}
