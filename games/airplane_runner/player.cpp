#include "games/airplane_runner/player.h"
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"
#include "games/airplane_runner/qs_game_manager.h"
#include "games/airplane_runner/rocket.h"
#include "games/kit/named.h"
#include <utility>

namespace airplane_runner {

COMPONENT(Player);
COMPONENT(PlayerDead);

using GameKit::IsNamed;

void Player::OnFrame()
{
    if (Flight().IsPlaying() && Input::AnythingWentDown())
        _keyPress = !Flight()._busyGame;
    _pos += _divVelocity * Time::Frame();
    const float height = Camera::Main()->ToPart(Owner().WorldPosition())._y;
    if (height < 0 || height > 1)
        Die();
}

void Player::OnPhysicsStep()
{
    if (std::exchange(_keyPress, false))
        Flap();
    Body& body = *Get<Body>();
    const float rise = body.Velocity()._y;
    body.SetVelocity({(_lane - Owner().Position()._x) * 10, rise}); // back to its lane: a hit may have pushed it
    _figure->SetAngle((rise < 0 ? -55 : 25) * std::min(std::abs(rise) / _divVelocity, 1.f));
    Blink();
}

void Player::Flap()
{
    Flight()._busyGame = true;
    Sounds().JumpSfx();
    Get<Body>()->SetVelocity({});
    Get<Body>()->AddForce(_jumpForce);
}

void Player::Blink()
{
    Sprite& sprite = *_figure->Get<Sprite>();
    sprite.SwitchOn(_blinksLeft == 0 || !sprite.IsOn());
    _blinksLeft = std::max(_blinksLeft - 1, 0);
}

void Player::HearCollision(const Contact& contact)
{
    if (_ignoreDead || !contact._object)
        return;
    if (IsNamed(contact, "Player"))
        return contact._object->Destroy();
    if (contact._tag == Name())
        return;
    if (IsNamed(contact, "Enemy") || IsNamed(contact, "rock"))
        contact._object->Destroy();
    OnExplode();
    SettleHit();
}

void Player::SettleHit()
{
    QSGameManager& flight = Flight();
    if (flight._powerUpCount > 0 || _powerUpOn) {
        --flight._powerUpCount;
        flight._score += 10;
    } else if (flight._healtCount < 1)
        Die();
    else {
        --flight._healtCount;
        _blinksLeft = 20;
    }
}

void Player::HearTriggerEnter(const Contact& contact)
{
    QSGameManager& flight = Flight();
    if (!contact._object)
        return;
    if (IsNamed(contact, "Passage")) {
        Sounds().CoinCollect2();
        ++flight._score;
    } else if (IsNamed(contact, "Coin"))
        Collect(*contact._object, 5, flight._coinCount);
    else if (IsNamed(contact, "Healt"))
        Collect(*contact._object, 15, flight._healtCount);
    else if (IsNamed(contact, "PowerUp")) {
        Collect(*contact._object, 10, flight._powerUpCount);
        Start(PowerUp());
    }
}

void Player::Collect(Object& pickup, int points, int& counter)
{
    Sounds().CoinCollect1();
    Flight()._score += points;
    ++counter;
    Burst("Sparkle", Owner());
    pickup.Destroy();
}

Routine Player::PowerUp()
{
    Flight()._speedFactor += _powerUpVelocity;
    _powerUpOn = true;
    _bubble->Show();
    co_await Seconds(5);
    _blinksLeft = 50;
    co_await Seconds(2);
    _powerUpOn = false;
    _bubble->Hide();
    Flight()._speedFactor -= _powerUpVelocity;
}

void Player::OnExplode() { Explode(*_explosion, Owner()); }

void Player::Die()
{
    Flight()._deadPlayer = true;
    CopyTo(*_playerDead, Owner().Parent(), Owner().Position()).DestroyAfter(3);
    Destroy();
}

void PlayerDead::OnStart()
{
    Sounds().CrashSfx1();
    Sounds().CrashSfx2();
    Get<Body>()->AddForce({80, 80});
}

}
