#include "voice_over_handler.h"
#include "audio_manager.h"
#include "core/vocabulary/childs_patience.h"
#include "engine/scene/log.h"

COMPONENT(VoiceOverHandler);

void VoiceOverHandler::GetAudioClip(std::string_view address, Function<void(Clip)> listener)
{
    const auto answer = [listener](const AudioResolverResponse& response) {
        listener(response._status ? response._audioClips.front() : Clip());
    };
    AudiosResolver::ResolveFromUrls(this, answer, {std::string(address)});
}

void VoiceOverHandler::Play(std::string_view address, Action callback, Function<void(Clip, Action)> play)
{
    const uint32_t request = ++_latestPlay;
    const bool isAwaited = bool(callback);
    if (!isAwaited)
        callback = [] {};
    if (address.empty())
        return callback();
    const Ref<Job> patience = isAwaited ? After(ChildsPatience, callback) : Ref<Job>();
    GetAudioClip(address, [this, request, isAwaited, patience, callback, play](Clip clip) {
        if (isAwaited && !patience) // too late: the callback has already been called
            return;
        Stop(patience);
        if (clip && request == _latestPlay && AudioManager::instance())
            play(clip, callback);
        else
            callback();
    });
}

void VoiceOverHandler::PlayVO(std::string_view address, Action callback)
{
    Play(address, std::move(callback), [](Clip clip, Action finished) {
        AudioManager& audio = *AudioManager::instance();
        audio.PauseAudioPlayer();
        audio.StopFeedbackSfx();
        audio.PlaySequentialSFX(finished, {clip});
    });
}

void VoiceOverHandler::PlayWithAudioPlayer(std::string_view address, Action callback, float startTime)
{
    Play(address, std::move(callback), [startTime](Clip clip, Action finished) {
        AudioManager& audio = *AudioManager::instance();
        audio.StopFeedbackSfx();
        audio.PlayAudioOnAudioPlayer(clip, finished, startTime);
    });
}

void VoiceOverHandler::PauseAudioPlayer() { AudioManager::instance()->PauseAudioPlayer(); }
void VoiceOverHandler::UnPauseAudioPlayer(float position)
{
    AudioManager::instance()->StopFeedbackSfx();
    AudioManager::instance()->UnPauseAudioPlayer(position);
}

namespace {
/// Long lists are split into buckets of this many addresses. All buckets are fetched at the same time, the addresses in
/// each of them one after the other.
constexpr size_t BucketLength = 50;

struct Prefetch {
    size_t _open = 0;
    bool _success = true;
    ErrorType _errors = ErrorType::None;
};
}

void VoiceOverHandler::ResolveVOFromUrl(Function<void(bool, ErrorType)> callback,
                                        const std::vector<std::string>& addresses)
{
    const auto prefetch = std::make_shared<Prefetch>();
    prefetch->_open = (addresses.size() + BucketLength - 1) / BucketLength;
    const auto answer = [prefetch, callback](const AudioResolverResponse& response) {
        prefetch->_success &= response._status;
        prefetch->_errors = prefetch->_errors | response._errorType;
        if (--prefetch->_open == 0 && callback)
            callback(prefetch->_success, prefetch->_errors);
    };
    for (size_t from = 0; from < addresses.size(); from += BucketLength) {
        const auto begin = addresses.begin() + ptrdiff_t(from);
        const auto end = addresses.begin() + ptrdiff_t(std::min(addresses.size(), from + BucketLength));
        for (auto address = begin; address != end; ++address)
            Log("Audio url : {}", *address);
        AudiosResolver::Prefetch(this, answer, {begin, end});
    }
}
