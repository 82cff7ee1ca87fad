#include "games/adventure/base/fades.h"
#include "engine/draw/graphic.h"
#include "engine/motion/looks.h"

namespace adventure {

COMPONENT(BlackScreenUI);
COMPONENT(BlackScreenSprite);

Routine FadeCurves::Fade(Ref<Object> target, float duration, float opacity)
{
    const float from = target ? Looks::OpacityOf(*target)._own : 0;
    for (float part = 0; target && part < 1 && duration > 0; part += Time::Frame() / duration) {
        Looks::SetOpacity(*target, Lerp(from, opacity, part * part * (3 - 2 * part)));
        co_await NextFrame();
    }
    if (target)
        Looks::SetOpacity(*target, opacity);
}

Routine FadeCurves::Fade(Ref<Object> target, float duration, Colour colour)
{
    if (!target)
        co_return;
    Looks::SetTint(*target, Colour{colour._r, colour._g, colour._b, Looks::OpacityOf(*target)._own});
    co_await Fade(target, duration, colour._a);
}

void BlackScreenUI::OnStart()
{
    instance = this;
    Looks::SetOpacity(Owner(), 0);
}

void BlackScreenUI::Show(float time, Colour colour)
{
    StopAll();
    Looks::SetOpacity(Owner(), 0);
    Start(FadeCurves::Fade(&Owner(), time, Colour{colour._r, colour._g, colour._b, 1}));
}

void BlackScreenUI::Hide(float time)
{
    StopAll();
    Looks::SetOpacity(Owner(), 1);
    Start(FadeCurves::Fade(&Owner(), time, 0.0f));
}

void BlackScreenSprite::OnStart()
{
    instance = this;
    _oriColor = Get<Graphic>()->Tint();
    Looks::SetOpacity(Owner(), 0);
}

void BlackScreenSprite::Show(float time)
{
    StopAll();
    Looks::SetOpacity(Owner(), 1);
    Start(FadeCurves::Fade(&Owner(), time, Colour{_oriColor._r, _oriColor._g, _oriColor._b, 1}));
}

void BlackScreenSprite::Hide(float time)
{
    StopAll();
    Start(FadeCurves::Fade(&Owner(), time, Colour{_oriColor._r, _oriColor._g, _oriColor._b, 0}));
}

}
