#include "games/egg_up/player.h"
#include "engine/draw/camera.h"
#include "engine/physics/body.h"
#include "games/egg_up/game_manager.h"
#include "games/egg_up/tower.h"

namespace Egg_up {

/// A text that rises, faces the camera and disappears.
class PlusText final : public Component {
    void OnStart() override { Owner().DestroyAfter(lifetime); }
    void OnFrame() override
    {
        Owner().SetWorldPosition(Owner().WorldPosition() + Point3{0, movespeed * Time::Frame(), 0});
        Owner().SetWorldRotation(Camera::Main()->Owner().WorldRotation());
    }

    float movespeed = 1, lifetime = 0.8f;

    DESCRIBE(PlusText, Component, movespeed, lifetime)
};

COMPONENT(Player);
COMPONENT(CameraController);
COMPONENT(PlusText);

void Player::OnFrame()
{
    const float stretch = Clamp(Get<Body3>()->Velocity()._y * meshEffect, -meshEffectLimit, meshEffectLimit);
    mesh->SetScale(
        Towards(mesh->Scale(), Point3{1 - stretch, 1 + stretch, 1 - stretch}, meshEffectSpeed * Time::Frame()));
}

void Player::HearTriggerEnter(const Contact& contact)
{
    const Point3 place = Owner().WorldPosition();
    if (contact._name != Name("Collider") || place._y < contact._object->WorldPosition()._y)
        return;
    Platform& platform = *contact._object->GetAbove<Platform>();
    platform.Bounce(place - Point3{0, eggHeight, 0}, eggMat.Get());
    Get<Body3>()->SetVelocity({0, platform.hasBouncePad ? bouncePadJumpForce : jumpForce, 0});
    Owner().GetAbove<GameManager>()->Jumped(place);
}

void CameraController::OnFrame()
{
    target._y = std::max(target._y, player->Position()._y - offset);
    Owner().SetPosition(Towards(Owner().Position(), target, movespeed * Time::Frame()));
}

Routine CameraController::Shake(float duration, float amount)
{
    const Point3 rest = cameraTransform->Position();
    for (float time = 0; time < duration; time += Time::Frame()) {
        const Point3 away{Random::Number(-1, 1), Random::Number(-1, 1), Random::Number(-1, 1)};
        cameraTransform->SetPosition(rest + away * amount);
        co_await NextFrame();
    }
    cameraTransform->SetPosition(rest);
}

}
