#pragma once
#include "audios_resolver.h"
#include "core/single/persistent_singleton.h"

/// Plays recordings by their addresses. The callback also comes when there is nothing to play, or when the recording
/// takes too long to arrive. It never comes when another voice cuts this one off: code that must go on in any case
/// waits with Done().
class VoiceOverHandler final : public PersistentSingleton<VoiceOverHandler> {
public:
    /// Plays the recording as feedback. The latest request wins: a recording that is still being fetched for an earlier
    /// one isn't played, but its callback comes.
    void PlayVO(std::string_view address, Action callback = {});

    /// Plays the recording on the audio player, from a time in seconds.
    void PlayWithAudioPlayer(std::string_view address, Action callback, float startTime);
    void PauseAudioPlayer();
    void UnPauseAudioPlayer(float position);

    void GetAudioClip(std::string_view address, Function<void(Clip)> listener); // an empty clip on failure

    /// Fetches many recordings into the cache. Calls back once, when all have arrived or failed; never for an empty
    /// list.
    void ResolveVOFromUrl(Function<void(bool, ErrorType)> callback, const std::vector<std::string>& addresses);

private:
    void Play(std::string_view address, Action callback, Function<void(Clip, Action)> play);

    uint32_t _latestPlay = 0;

    DESCRIBE(VoiceOverHandler, PersistentSingleton<VoiceOverHandler>, PauseAudioPlayer, UnPauseAudioPlayer)
};
