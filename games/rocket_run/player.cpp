#include "games/rocket_run/player.h"
#include "core/extensions/collections.h"
#include "engine/draw/camera.h"
#include "engine/draw/effects/particles.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animator.h"
#include "engine/physics/collider.h"
#include "engine/ui/input.h"
#include "games/kit/named.h"
#include "games/rocket_run/counters.h"
#include "games/rocket_run/enemy.h"
#include "games/rocket_run/fill_manager.h"
#include "games/rocket_run/rr_game_manager.h"
#include "games/rocket_run/rr_ui_manager.h"
#include <algorithm>
#include <cmath>

namespace rocket_run {

COMPONENT(RRItem);
COMPONENT(Player);
COMPONENT(ThemeManager);

constexpr int StarPoints = 1, ItemPoints = 2, RockPoints = 10, EnemyPoints = 50;
constexpr std::string_view Selected = "RRSelectedRocket";

void RRItem::CollectItem()
{
    _particle->Play();
    Get<Collider>()->SwitchOn(false);
    Get<Animator>()->Play("ItemCollected");
    Owner().DestroyAfter(0.6f);
    CoinManager::instance()->AddCoins(1);
}

int ThemeManager::SelectedRocket() const { return NearestPlace(GameStore::GetInt(Selected), size_t(RocketCount())); }

void ThemeManager::ChangeRocket(int id)
{
    GameStore::Set(Selected, id);
    _player->SetPicture(_playerSprites.at(size_t(SelectedRocket())));
}

// ---- flying ----

void FlyTowards(Object& ship, Point destination, float speed, float rotationSpeed)
{
    const Point place = ship.Position().Flat();
    ship.SetPosition(Lerp(place, destination, speed * Time::Frame()));
    ship.SetAngle(LerpAngle(ship.Angles()._z, DegreesOf(destination - place) - 90, rotationSpeed * Time::Frame()));
}

static Point FigureOfEight(float time)
{
    return Point{3 * std::cos(time), 1.5f * std::sin(2 * time)} * (2 / (3 - std::cos(2 * time)));
}

void Player::OnFrame()
{
    const bool isHeld = Input::Pointer()._isDown && !Input::IsOverUi();
    const Point finger = Camera::Main()->ToWorld(Input::Pointer()._position).Flat();
    _dragIndicator->SetShown(isHeld);
    _dragIndicator->SetPosition(finger);
    if (_tutorial)
        FlyTowards(Owner(), FigureOfEight(_idleTime += Time::Frame()), _speed, _rotationSpeed);
    else if (isHeld && IsPlaying())
        FlyTowards(Owner(), finger, _speed, _rotationSpeed);
}

FillManager& Player::Gauge(ItemType type) const
{
    return *(type == ItemType::POWER ? _powerManager : type == ItemType::SHIELD ? _shieldManager : _fuelManager);
}

void Player::TakeOff()
{
    _tutorial = false;
    _powerManager->Empty();
    _shieldManager->Empty();
    _fuelManager->ResetFill();
}

void Player::ResetPlayer()
{
    StopAll();
    Owner().SetPosition({});
    _spriteRenderer->SetTint({});
    _spriteRenderer->Show();
    _smokeParticles->Show();
    _tutorial = true;
}

// ---- meeting things ----

void Player::HearTriggerEnter(const Contact& contact)
{
    if (!IsPlaying() || !contact._object)
        return;
    const auto is = [&](std::string_view word) { return GameKit::IsNamed(contact, word); };
    if (is("SmallObstacle") || (is("Enemy") && _powerManager->IsActive()))
        Smash(*contact._object);
    else if (is("Bullet") && !_shieldManager->IsActive())
        TakeHit(*contact._object);
    else if (is("Enemy") || is("Obstacle") || is("Wall"))
        GameOver();
    else if (is("Star") || is("Power") || is("Shield") || is("Fuel"))
        Collect(*contact._object->Get<RRItem>());
}

void Player::HearCollision(const Contact& contact)
{
    if (IsPlaying() && !_shieldManager->IsActive() && contact._tag == Name("Obstacle"))
        RRGameManager::instance()->ResetScene();
}

void Player::Smash(Object& other)
{
    Explode();
    Enemy* enemy = other.Get<Enemy>();
    ScoreManager::instance()->UpdateScore(enemy ? EnemyPoints : RockPoints);
    enemy ? ObjectPooler::instance()->RemoveEnemy(*enemy) : other.Destroy();
}

void Player::TakeHit(Object& bullet)
{
    _fuelManager->ReduceFill(10);
    bullet.Destroy();
    Sounds::Play(&Sounds::_playerHit);
    _spriteRenderer->SetTint({1, 0.7f, 0.7f, 0.7f});
    After(0.05f, [this] { _spriteRenderer->SetTint({}); });
}

void Player::Collect(RRItem& item)
{
    item.CollectItem();
    const bool isStar = item._itemType == ItemType::COIN;
    if (!isStar)
        Gauge(item._itemType).FillIndic();
    Sounds::Play(&Sounds::_coin);
    ScoreManager::instance()->UpdateScore(isStar ? StarPoints : ItemPoints);
}

// ---- the end ----

void Player::Explode() const
{
    Sounds::Play(&Sounds::_rocketExplode);
    for (const Ref<Object>& explosion : _explosions)
        CopyTo(*explosion, Owner().Parent(), Owner().Position());
}

void Player::GameOver()
{
    if (!IsPlaying() || !RRConstants::StartGame)
        return;
    _spriteRenderer->Hide();
    _smokeParticles->Hide();
    _powerManager->Empty();
    _shieldManager->Empty();
    Explode();
    Start(PreGameOver(1));
}

Routine Player::PreGameOver(float delay)
{
    State() = GameState::PREGAMEOVER;
    co_await Seconds(delay);
    RRGameManager::instance()->After(0, "ResetScene"); // not called directly, because ResetScene stops this routine
}

}
