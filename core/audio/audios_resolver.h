#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"

struct AudioResolverResponse {
    bool _status = true;           // every address gave a clip
    std::vector<Clip> _audioClips; // in the order of the addresses
    ErrorType _errorType = ErrorType::None;
};

/// Turns addresses of recordings into clips, one after the other: from the cache on disk, else from the network, which
/// fills the cache. After the first failure the other addresses aren't tried; a prefetch tries them all, unless there
/// is no network. The callback isn't called if the caller is hidden or destroyed meanwhile.
class AudiosResolver {
public:
    using Callback = Function<void(const AudioResolverResponse&)>;

    static void ResolveFromUrls(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// Only fills the cache. The answer has no clips: the voices of a whole book would fill the memory.
    static void Prefetch(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// Takes names of files below an end point or, without one, of files packed with the app.
    static void ResolveFromNames(Component* caller, Callback callback, std::string_view endPoint,
                                 const std::vector<std::string>& names);

    /// Raised with each address whose clip has arrived, also from the cache.
    static inline Event<std::string_view> _onFileDownloaded;

    static std::string AudioDirectory();
    static void SaveAudioFile(std::string_view name, std::string_view bytes); // `name`: NoCrap(address)

private:
    static Routine Resolve(Callback callback, std::vector<std::string> addresses, bool keepClips);
    static Answer<Clip> Fetch(std::string address, ErrorType* errors);
};
