#include "games/shape_change/player.h"
#include "core/extensions/collections.h"
#include "engine/draw/effects/particles.h"
#include "engine/motion/tween.h"
#include "games/shape_change/game_manager.h"
#include "games/shape_change/spawner.h"
#include <cmath>
#include <utility>

namespace ShapeChange {

COMPONENT(JumpManager);
COMPONENT(Collision);

void JumpManager::Jump(const std::array<std::string_view, 3>& clipsFromEachLane)
{
    constexpr float LaneWidth = 3;
    Animation& moves = *Get<Animation>();
    if (moves.IsPlaying())
        return;
    const std::string_view clip = clipsFromEachLane[size_t(std::lround(Owner().Position()._x / LaneWidth) + 1)];
    if (clip.empty())
        return;
    moves.PlayClip(clip);
    AudioController::Current().PlayPowerUp();
}

void Collision::HearTriggerEnter(const Contact& contact)
{
    if (!contact._object || GameManager::instance()->IsOver())
        return;
    if (contact._name.Text() == "Diamond") {
        ScoreManager::instance()->IncrementToken();
        AudioManager::instance()->TokenSound();
        Effect(*tokenParticle);
        return contact._object->Destroy();
    }
    // In each row, only the first gate that the player touches counts. This gate changes the player's shape. If the
    // player then hops into another gate of the same row, the new shape may not fit there.
    const ObstacleMovement* gate = contact._object->Get<ObstacleMovement>();
    if (!gate || std::exchange(_lastRow, gate->_row) == gate->_row)
        return;
    contact._name.Text() == ShapeName() ? Pass() : Fail();
    Effect(*collisionParticle).Get<Particles>()->SetTint(_colour);
}

void Collision::Pass()
{
    if (const GameManager& game = *GameManager::instance(); !game.modeIsNormal) {
        _colour = GetRandom(game.colors);
        for (const Ref<Object>& mesh : meshes)
            Paint(*mesh, _colour);
        _trail->Get<Particles>()->SetColour(_colour);
    }
    TrackCamera->Get<Animation>()->Play();
    _shape->Hide();
    _shape = GetRandom(meshes);
    _shape->Show();
    Tween::Punch(*_looks, 0.35f);
    AudioManager::instance()->SkinSwitchSound();
    ScoreManager::instance()->IncrementScore();
    AudioManager::instance()->ScoreSound();
}

void Collision::Fail()
{
    AudioManager::instance()->DeathSound();
    _looks->Hide();
    _trail->Hide();
    GameManager::instance()->EndPanelActivation();
}

Object& Collision::Effect(const Object& packed)
{
    Object& effect = CopyTo(packed, Owner().Parent(), Owner().Position());
    effect.DestroyAfter(1.2f);
    return effect;
}

}
