#include "games/speeder_run/srg_player.h"
#include "engine/draw/effects/particles.h"
#include "games/speeder_run/srg_game_controller.h"

namespace speeder_run {

COMPONENT(SRGPlayer);

void SRGPlayer::OnFrame()
{
    if (_shieldDuration > 0)
        _shieldDuration -= Time::Frame();
    _shieldEffect->SetRate(_shieldDuration > 0 ? 2 : 0);
    _shieldBubble->SetShown(_shieldDuration > 0);
    _shieldBubble->SetScale(Clamp(0.5f + _shieldDuration / 4, 0.5f, 1));

    // Popups change the time scale, too, so this sets it only in the frame in which the slow motion ends.
    if (_slowmotionDuration > 0 && (_slowmotionDuration -= Time::Frame()) <= 0 && Time::Scale > 0)
        Time::Scale = 1;
}

void SRGPlayer::Slowmotion(float seconds)
{
    _slowmotionDuration = seconds;
    Time::Scale = 0.5f;
}

void SRGPlayer::Die()
{
    if (_isDead || _shieldDuration > 0)
        return;
    _isDead = true;
    auto& controller = *Owner().GetAbove<SRGGameController>();
    controller.Start(controller.GameOver(1.5f));
    CopyTo(*_deathEffect, &controller.Owner(), Owner().WorldPosition(), Owner().WorldRotation());
    Hide();
}

}
