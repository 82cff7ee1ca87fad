#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"

/// Called once, when every request has answered, with whether all of them worked and what went wrong.
using QirelPromiseResolveDelegate = Function<void(bool success, ErrorType)>;

/// Fetches pictures to the disk before they are needed.
class TexturePromiseResolver {
public:
    static void DownloadImages(QirelPromiseResolveDelegate resolve, const std::vector<std::string>& addresses);
    static inline Event<std::string_view> _onFileDownloaded; // each address that has answered, also with a failure
};
