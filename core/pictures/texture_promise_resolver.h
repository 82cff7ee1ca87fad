#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"

/// Called once, when every picture has arrived or failed. `success` is true if all have arrived.
using QirelPromiseResolveDelegate = Function<void(bool success, ErrorType)>;

/// Fetches pictures to the disk before they are needed.
class TexturePromiseResolver {
public:
    static void DownloadImages(QirelPromiseResolveDelegate resolve, const std::vector<std::string>& addresses);
    static inline Event<std::string_view> _onFileDownloaded; // raised with each address, even if its picture has failed
};
