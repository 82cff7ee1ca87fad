#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/error_type.h"
#include "engine/draw/texture.h"
#include <memory>

/// One picture wanted. The listener gets it once, or none and what went wrong.
struct ImageDownloadRequest {
    using Listener = Function<void(const Texture&, std::string_view address, ErrorType)>;

    std::string _url;
    Listener _textureListener;

    bool operator==(const ImageDownloadRequest& other) const { return _url == other._url; }
};

/// All pictures that the school keeps: from the disk if they were fetched before, which answers at once, else from the
/// network, five at a time. The newest request comes first: it is what the child looks at now.
class ImageDownloadHandler final : public PersistentSingleton<ImageDownloadHandler> {
public:
    void GetImage(ImageDownloadRequest request);
    /// For a large picture that is wanted soon: it comes some frames later, and holds none of them up.
    void GetImageAhead(ImageDownloadRequest request);
    void ResetQueue(); // of what waits; running downloads still answer

    static bool IsOnDisk(std::string_view address);
    /// No: there is none, or it can't be read. Then it is fetched anew next time.
    static bool GetTextureFromDisk(const ImageDownloadRequest& request);

    static std::string ImageDirectory(); // ends in "/"; others find pictures here too, by NoCrap of their addresses
    static void ClearDirectory();

private:
    void DownloadNext();
    void Download(const ImageDownloadRequest& request);
    void Keep(const ImageDownloadRequest& request, std::shared_ptr<const std::string> file);
    void Finish(const ImageDownloadRequest& request, const Texture& texture, ErrorType error);

    std::vector<ImageDownloadRequest> _downloadRequests; // the newest last
    std::vector<std::string> _activeDownloads;

    DESCRIBE(ImageDownloadHandler, PersistentSingleton<ImageDownloadHandler>, ResetQueue)
};
