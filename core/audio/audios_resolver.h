#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"
#include "engine/sound/clip.h"

struct AudioResolverResponse {
    bool _status = true;           // false if any clip is missing
    std::vector<Clip> _audioClips; // in the order of the addresses
    ErrorType _errorType = ErrorType::None;
};

/// Gets recordings as clips, one after the other. Each comes from the cache on disk or, if it isn't there, from the
/// network, and is then kept in the cache. After the first failure the rest isn't tried. The callback isn't called if
/// the caller is hidden or destroyed meanwhile.
class AudiosResolver {
public:
    using Callback = Function<void(const AudioResolverResponse&)>;

    static void ResolveFromUrls(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// Only fills the cache. The response has no clips, as the voices of a whole book would fill the memory. After a
    /// failure the rest is still tried, unless there is no network.
    static void Prefetch(Component* caller, Callback callback, std::vector<std::string> addresses);
    /// Gets the files with these names from the address `endPoint`. If `endPoint` is empty, gets them from the files
    /// that are packed with the app.
    static void ResolveFromNames(Component* caller, Callback callback, std::string_view endPoint,
                                 const std::vector<std::string>& names);

    /// Raised when a clip has been downloaded or read from the cache. Passes the address from which it came: for a clip
    /// from the cache, this is the address of the file on disk.
    static inline Event<std::string_view> _onFileDownloaded;

    static std::string AudioDirectory();
    /// Puts a recording into the cache. For `name`, pass NoCrap(address): it makes a file name from the address.
    static void SaveAudioFile(std::string_view name, std::string_view bytes);

private:
    static Routine Resolve(Callback callback, std::vector<std::string> addresses, bool keepClips);
    static Answer<Clip> Fetch(std::string address, ErrorType* errors);
};
