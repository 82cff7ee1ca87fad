#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"

/// Called once, when all that was asked for has answered: did everything work, and what went wrong?
using QirelPromiseResolveDelegate = Function<void(bool success, ErrorType)>;

/// Fetches pictures before they are needed, so that they lie on the disk.
class TexturePromiseResolver {
public:
    static void DownloadImages(QirelPromiseResolveDelegate resolve, const std::vector<std::string>& addresses);
    static inline Event<std::string_view> _onFileDownloaded; // each address that has answered, one way or the other
};
