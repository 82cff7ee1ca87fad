#pragma once
#include "core/vocabulary/error_type.h"
#include "engine/scene/event.h"

/// The callback of DownloadImages(). It is called only once, after the last picture has arrived or failed. `success` is
/// true if no picture has failed.
using QirelPromiseResolveDelegate = Function<void(bool success, ErrorType)>;

/// Fetches pictures to the disk before they are needed.
class TexturePromiseResolver {
public:
    static void DownloadImages(QirelPromiseResolveDelegate resolve, const std::vector<std::string>& addresses);
    static inline Event<std::string_view> _onFileDownloaded; // raised with each address, even if its picture has failed
};
