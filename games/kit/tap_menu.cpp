#include "games/kit/tap_menu.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "games/host/sound/mini_game_audio_manager.h"

void TapMenu::OnCreate()
{
    for (Button* button : Owner().GetAllBelow<Button>(Hidden::Too))
        button->_click.Add(this, [this, button] {
            if (canTap && button->IsShown())
                Start(Tap(&button->Owner()));
        });
}

void TapMenu::RestFor(float seconds)
{
    canTap = false;
    After(seconds, [this] { canTap = true; });
}

Routine TapMenu::Tap(Ref<Object> button)
{
    canTap = false;
    GameAudio().PlayPrimarySFXSound(tapSfx);
    const Tween pulse = Tween::ScaleTo(*button, 1.1f, 1 / buttonAnimationSpeed).Ease(Ease::SmoothStep).ThereAndBack();
    co_await Answer(button->_name);
    if (pulse.IsRunning())
        co_await pulse;
    canTap = true;
}
