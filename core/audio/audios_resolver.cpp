#include "audios_resolver.h"
#include "core/vocabulary/error_temporary.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/net/outages.h"
#include "engine/scene/log.h"
#include "engine/storage/files.h"

static constexpr std::string_view Folder = "AudioCache";

std::string AudiosResolver::AudioDirectory()
{
    Files::MakeFolder(Folder);
    return DataFolder() + std::string(Folder);
}

static std::string CacheFile(std::string_view name) { return std::string(Folder) + "/" + std::string(name); }

void AudiosResolver::SaveAudioFile(std::string_view name, std::string_view bytes)
{
    if (const std::string file = CacheFile(name); !name.empty() && !Files::Exists(file))
        Files::Write(file, bytes);
}

void AudiosResolver::ResolveFromUrls(Component* caller, Callback callback, std::vector<std::string> addresses)
{
    caller->Start(Resolve(std::move(callback), std::move(addresses), true));
}

void AudiosResolver::Prefetch(Component* caller, Callback callback, std::vector<std::string> addresses)
{
    caller->Start(Resolve(std::move(callback), std::move(addresses), false));
}

void AudiosResolver::ResolveFromNames(Component* caller, Callback callback, std::string_view endPoint,
                                      const std::vector<std::string>& names)
{
    const std::string before = endPoint.empty() ? std::string(PackedFolder) : std::string(endPoint) + "/";
    std::vector<std::string> addresses;
    for (const std::string& name : names)
        addresses.push_back(before + name);
    ResolveFromUrls(caller, std::move(callback), std::move(addresses));
}

Routine AudiosResolver::Resolve(Callback callback, std::vector<std::string> addresses, bool keepClips)
{
    AudioResolverResponse response;
    for (const std::string& address : addresses) {
        const Clip clip = co_await Fetch(address, &response._errorType);
        response._status &= bool(clip);
        if (!clip && (keepClips || IsErrorNetwork(response._errorType)))
            break;
        if (keepClips)
            response._audioClips.push_back(clip);
    }
    if (callback)
        callback(response);
}

static Answer<Clip> FromDisk(std::string file)
{
    if (!Files::Exists(file))
        co_return Clip();
    const Clip clip = Clip::FromFile(file);
    if (co_await clip.Loaded()) {
        AudiosResolver::_onFileDownloaded.Raise("file://" + Files::SystemPath(file));
        co_return clip;
    }
    Files::Delete(file); // a damaged file would stay silent for ever
    co_return Clip();
}

/// Gets the clip from the cache or the network. It is empty on failure; then `errors` says why.
Answer<Clip> AudiosResolver::Fetch(std::string address, ErrorType* errors)
{
    if (address.empty()) {
        co_await NextFrame();
        co_return Clip();
    }
    const std::string name = NoCrap(address), file = CacheFile(name);
    const bool fetchesAgain = FetchingAgain::IsDue(address, file);
    if (!fetchesAgain)
        if (const Clip kept = co_await FromDisk(file))
            co_return kept;

    HttpAnswer answer = co_await Http::Fetch({._address = address, ._timeOut = 100, ._mostBytes = MostBytes::OfSound});
    FetchingAgain::NoteAnswer(address);
    std::string error = answer._error;
    if (answer.IsGood()) {
        const Clip clip = Clip::FromMemory(answer._body);
        if (co_await clip.Loaded()) {
            if (fetchesAgain)
                Files::Delete(file);           // SaveAudioFile doesn't overwrite it
            if (address.starts_with("http")) { // what lies on this device needs no second copy
                SaveAudioFile(name, answer._body);
                FetchingAgain::NoteKept(address, file);
            }
            _onFileDownloaded.Raise(address);
            co_return clip;
        }
        error = clip.Error();
    }
    const bool isOffline = answer._outcome == HttpOutcome::NoNetwork;
    if (fetchesAgain && (isOffline || IsOutage(answer)))
        if (const Clip kept = co_await FromDisk(file))
            co_return kept;
    *errors = *errors | (isOffline ? ErrorType::NoNetwork : ErrorType::HttpError);
    if (IsOutage(answer))
        *errors = *errors | ErrorTemporary;
    LogError("Error in downloading audio ::: {}", error);
    LogError("File Name  ::: {}", address);
    co_return Clip();
}
