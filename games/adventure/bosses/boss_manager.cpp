#include "games/adventure/bosses/boss_manager.h"
#include "engine/draw/sprite.h"
#include "games/adventure/adventure.h"
#include <algorithm>

namespace adventure {

std::vector<Point> PlacesIn(const Ref<Object>& group)
{
    std::vector<Point> places;
    for (size_t i = 0; group && i < group->ChildCount(); ++i)
        places.push_back(group->Child(i).WorldPosition().Flat());
    return places;
}

void BossManager::Flip() { _characterImage->SetScale(_characterImage->Scale() * Point3{-1, 1, 1}); }
void BossManager::LookAtPlayer() { Face(PlaceOf(Hero())._x - PlaceOf(*this)._x); }

void BossManager::Face(float side)
{
    if (side != 0 && (side > 0) != isFacingRight())
        Flip();
}

bool BossManager::FlyTowards(Point goal, float speed)
{
    Owner().SetWorldPosition(Towards(PlaceOf(*this), goal, speed * Time::Frame()));
    return Distance(PlaceOf(*this), goal) < 0.1f;
}

void BossManager::MakeHealthBar() { _healthBar = HealthBarEnemyNew::MakeFor(*this, _healthbarObj, _healthBarOffset); }

bool BossManager::CanBeHurt() const { return !isDead && GameManager::Instance->State != GameManager::GameState::Dead; }

void BossManager::LoseHealth(int damage)
{
    currentHealth -= std::clamp(damage, 0, currentHealth);
    isDead = currentHealth < 1;
    if (_healthBar)
        _healthBar->UpdateValue(float(currentHealth) / float(health));
    if (!isDead) {
        Start(BlinkEffecrCo());
        return PlaySound(_hurtSound);
    }
    StopAll();
    SetLooks(nullptr);
    Get<Collider>()->SwitchOn(false);
}

void BossManager::DropAndGo()
{
    After(2, [this] { DisableBoss(); });
    EnemySpawnItem::DropOf(*this);
}

void BossManager::SetLooks(Material* material) const
{
    for (Sprite* part : _characterImage->GetAllBelow<Sprite>())
        part->SetMaterial(material);
}

Routine BossManager::BlinkEffecrCo()
{
    for (int flashes = int(_blinking * 0.5f / 0.2f); flashes > 0; --flashes) {
        SetLooks(_whiteMaterial.Get());
        co_await Seconds(0.2f);
        SetLooks(nullptr);
        co_await Seconds(0.2f);
    }
}

}
