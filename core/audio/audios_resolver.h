#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"

struct AudioResolverResponse {
    bool _status = true;           // every address gave a clip
    std::vector<Clip> _audioClips; // in the order of the addresses
    ErrorType _errorType = ErrorType::None;
};

/// Turns addresses of recordings into clips: from the cache on disk, else from the network and then into the cache.
/// One address after the other; the first that fails ends it, unless all only go into the cache. Ends without an answer
/// when the caller goes.
class AudiosResolver {
public:
    using Callback = Function<void(const AudioResolverResponse&)>;

    static void ResolveFromUrls(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// Only into the cache. The answer has no clips: the voices of a whole book would fill the memory.
    static void Prefetch(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// File names below an end point; without one, below the sounds that came with the app.
    static void ResolveFromNames(Component* caller, Callback callback, std::string_view endPoint,
                                 const std::vector<std::string>& names);

    static inline Event<std::string_view> _onFileDownloaded; // an address: one clip is there, also from the cache

    static std::string AudioDirectory();
    static void SaveAudioFile(std::string_view name, std::string_view bytes); // by NoCrap of its address

private:
    static Routine Resolve(Callback callback, std::vector<std::string> addresses, bool keepClips);
    static Answer<Clip> Fetch(std::string address, ErrorType* errors);
};
