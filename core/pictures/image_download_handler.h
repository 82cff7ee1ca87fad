#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/error_type.h"
#include "engine/draw/texture.h"
#include <memory>

/// A request for one picture. The listener is called once, with the picture, or with an empty one and what went wrong.
struct ImageDownloadRequest {
    using Listener = Function<void(const Texture&, std::string_view address, ErrorType)>;

    std::string _url;
    Listener _textureListener;

    bool operator==(const ImageDownloadRequest& other) const { return _url == other._url; }
};

/// Gets pictures from the school's storage. Pictures that were fetched before are read from the disk at once. All
/// others are downloaded, up to five at a time. The newest request is served first, because the screen that the child
/// sees now probably needs that picture.
class ImageDownloadHandler final : public PersistentSingleton<ImageDownloadHandler> {
public:
    void GetImage(ImageDownloadRequest request);
    /// Does the same as GetImage(), but decodes a picture from the disk in the background, as a large picture would
    /// delay the frame. The listener is called some frames later.
    void GetImageAhead(ImageDownloadRequest request);
    void ResetQueue(); // drops the waiting requests; running downloads go on and still call their listeners

    static bool IsOnDisk(std::string_view address);
    /// Hands the picture to the listener at once. Returns false if it isn't on the disk, or can't be read and so has to
    /// be fetched again.
    static bool GetTextureFromDisk(const ImageDownloadRequest& request);

    /// Returns the folder of the fetched pictures, with "/" at the end. To get the name of a picture's file there, pass
    /// the picture's address to NoCrap() (core/vocabulary/storage_addresses.h).
    static std::string ImageDirectory();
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
