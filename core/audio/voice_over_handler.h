#pragma once
#include "audios_resolver.h"
#include "core/single/persistent_singleton.h"

/// Fetches recordings of voices and plays them.
///
/// PlayVO() and PlayWithAudioPlayer() call their callback when the recording has ended. They also call it if the
/// recording is missing or takes too long to arrive. But they don't call it if another recording interrupts this one.
/// If your code must go on in that case, too, wait with Done() (core/extensions/done.h).
class VoiceOverHandler final : public PersistentSingleton<VoiceOverHandler> {
public:
    /// Plays a short recording, such as a word or an instruction. If another recording is requested before this one
    /// has arrived, this one is skipped, but its callback is still called.
    void PlayVO(std::string_view address, Action callback = {});

    /// Plays a long recording, which can be paused and continued. `startTime` is in seconds.
    void PlayWithAudioPlayer(std::string_view address, Action callback, float startTime);
    void PauseAudioPlayer();
    void UnPauseAudioPlayer(float position);

    void GetAudioClip(std::string_view address, Function<void(Clip)> listener); // an empty clip on failure

    /// Fetches many recordings into the cache. The callback is called once, when all have arrived or failed. It isn't
    /// called for an empty list.
    void ResolveVOFromUrl(Function<void(bool, ErrorType)> callback, const std::vector<std::string>& addresses);

private:
    void Play(std::string_view address, Action callback, Function<void(Clip, Action)> play);

    uint32_t _latestPlay = 0;

    DESCRIBE(VoiceOverHandler, PersistentSingleton<VoiceOverHandler>, PauseAudioPlayer, UnPauseAudioPlayer)
};
