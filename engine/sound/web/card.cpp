#include "engine/sound/card.h"
#include "engine/scene/frame.h"
#include "engine/scene/web/browser.h"
#include "engine/sound/mixer.h"

namespace engine {

/// Runs at the frame's end, so that what the frame has begun to play is heard as soon as possible.
static void Feed()
{
    static std::vector<float> piece;
    const Js card = Script("soundCard");
    const int count = card.call<int>("wanted");
    if (count <= 0)
        return;
    piece.resize(size_t(count) * 2);
    Mixer::Mix(piece.data(), count, Mixer::Clock::Card);
    card.call<void>("play", ViewOf(piece.data(), piece.size()));
}
static const FramePart feeding{Phase::End, 0, &Feed};

bool SoundCard::Open() { return Script("soundCard").call<bool>("open", MixRate); }
void SoundCard::Close() { Pause(true); }
bool SoundCard::IsOpen() { return Script("soundCard").call<bool>("isRunning"); } // not before the first touch
bool SoundCard::WasOpened() { return true; }
void SoundCard::Pause(bool paused) { Script("soundCard").call<void>("pause", paused); }
double SoundCard::SinceLastPiece() { return 0; } // every frame sends a piece

}
