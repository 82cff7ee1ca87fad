#pragma once
#include "audios_resolver.h"
#include "core/single/persistent_singleton.h"

/// Plays recordings by their addresses. The callback also comes when there is nothing to play, or not soon. It is
/// dropped when another voice cuts this one off: who must go on in any case waits with Done().
class VoiceOverHandler final : public PersistentSingleton<VoiceOverHandler> {
public:
    /// As feedback. The latest request wins; one that is still being fetched then only calls back.
    void PlayVO(std::string_view address, Action callback = {});

    /// On the audio player, from a time in seconds.
    void PlayWithAudioPlayer(std::string_view address, Action callback, float startTime);
    void PauseAudioPlayer();
    void UnPauseAudioPlayer(float position);

    void GetAudioClip(std::string_view address, Function<void(Clip)> listener); // none if it can't be had

    /// Fetches many into the cache. Calls back once, when all have answered; never for an empty list.
    void ResolveVOFromUrl(Function<void(bool, ErrorType)> callback, const std::vector<std::string>& addresses);

private:
    void Play(std::string_view address, Action callback, Function<void(Clip, Action)> play);

    uint32_t _latestPlay = 0;

    DESCRIBE(VoiceOverHandler, PersistentSingleton<VoiceOverHandler>, PauseAudioPlayer, UnPauseAudioPlayer)
};
