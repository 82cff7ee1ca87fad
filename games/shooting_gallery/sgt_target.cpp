#include "games/shooting_gallery/sgt_target.h"
#include "engine/motion/animation.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/kit/meters.h"
#include <cmath>

namespace shooting_gallery {

COMPONENT(SGTTarget);

void SGTTarget::Glide(float distance, float edge)
{
    const float way = Owner().Scale()._x > 0 ? 1 : -1;
    float x = Owner().Anchored()._x + way * distance;
    if (x * way > edge)
        x = -way * edge;
    Owner().SetAnchored({x, std::sin(x * speed) * height});
}

void SGTTarget::ShowTarget(float duration)
{
    if (_state == State::Down)
        Start(StayUp(duration));
}

Routine SGTTarget::StayUp(float duration)
{
    co_await Play("TargetShow", State::Up);
    co_await Seconds(duration);
    co_await Play("TargetHide", State::Down);
}

bool SGTTarget::HitTarget(Point screen)
{
    constexpr float Ball = 40; // radius; its rim counts, too
    if (!IsUp() || Length(_face->ToLocal(screen).Flat()) > _face->Size()._x / 2 + Ball)
        return false;
    StopAll();
    Burst("Stars", *_face, 1.5f);
    GameAudio().PlayPrimarySFXSound(soundHit);
    Start(Play("TargetHit", State::Down));
    return true;
}

Routine SGTTarget::Play(Name clip, State then)
{
    _state = State::Moving;
    Get<Animation>()->PlayClip(clip);
    co_await Seconds(Get<Animation>()->Length(clip));
    _state = then;
}

}
