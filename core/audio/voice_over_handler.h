#pragma once
#include "audios_resolver.h"
#include "core/single/persistent_singleton.h"

/// Plays recordings by their addresses. The callback is called at the end of the recording, and also if there is
/// nothing to play or the recording takes too long to arrive. It isn't called if another voice cuts this one off. Code
/// that must go on even then waits with Done() (core/extensions/done.h).
class VoiceOverHandler final : public PersistentSingleton<VoiceOverHandler> {
public:
    /// Plays the recording as feedback. If the next recording is asked for while this one is still being fetched, this
    /// one isn't played, but its callback is called.
    void PlayVO(std::string_view address, Action callback = {});

    /// Plays the recording on the audio player, from a time in seconds.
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
