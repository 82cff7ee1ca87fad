#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"

/// DownloadImages() below calls this function once, when each of its pictures has arrived or failed. `success` is true
/// if all of them have arrived.
using QirelPromiseResolveDelegate = Function<void(bool success, ErrorType)>;

/// Fetches pictures to the disk before they are needed.
class TexturePromiseResolver {
public:
    static void DownloadImages(QirelPromiseResolveDelegate resolve, const std::vector<std::string>& addresses);
    static inline Event<std::string_view> _onFileDownloaded; // raised with each address, even if its picture has failed
};
