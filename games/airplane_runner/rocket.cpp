#include "games/airplane_runner/rocket.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"
#include "games/airplane_runner/drifting.h"
#include "games/airplane_runner/qs_game_manager.h"
#include <algorithm>

namespace airplane_runner {

COMPONENT(Rocket);
COMPONENT(Gun);
COMPONENT(BtnGunNumber1);

void Explode(const Object& explosion, const Object& at)
{
    CopyTo(explosion, at.Parent(), at.Position(), TurnAround({0, 0, 1}, Random::Number(0, 360)));
}

void Rocket::HearTriggerEnter(const Contact& contact)
{
    constexpr std::string_view Passed[] = {"", "Coin", "Healt", "PowerUp", "Player", "Passage"};
    if (!contact._object || std::ranges::count(Passed, contact._tag.Text()))
        return;
    if (contact._tag == Name("BombPickup"))
        (contact._body ? contact._body->Owner() : *contact._object).Destroy();
    else {
        if (Obstacle* obstacle = contact._object->GetAbove<Obstacle>())
            obstacle->Hurt();
        Explode(*_explosion, Owner());
    }
    Destroy();
}

void Gun::Fire() { CopyTo(*_rocket, Owner().Parent(), Owner().Position()).Get<Body>()->SetVelocity({_speed, 0}); }

void Gun::OnFrame()
{
    if (Input::WentDown(Key::Command) && Time::Scale > 0)
        Fire();
}

void BtnGunNumber1::HearDown(const PointerEvent&)
{
    Sounds().ClickSfx1();
    ChangeSpriteClick();
    if (Gun* gun = FirstInScene<Gun>())
        gun->Fire();
}

}
