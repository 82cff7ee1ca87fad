#include "games/host/sound/sound_loop.h"
#include "content/engines/mini_game_handler.h"
#include "engine/sound/speaker.h"

COMPONENT(SoundLoop);

void SoundLoop::OnCreate()
{
    MiniGameHandler::StopAllSound.Add(this, [this] { Get<Speaker>()->Stop(); });
}

void SoundLoop::OnFrame()
{
    if (_rests == (Time::Scale == 0))
        return;
    _rests = !_rests;
    _rests ? Get<Speaker>()->Pause() : Get<Speaker>()->Resume();
}
