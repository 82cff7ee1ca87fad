#pragma once
#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

/// Covers the card of a content whose bundle isn't on the device yet. While the bundle is downloaded, a disc on the
/// cover disappears bit by bit.
class BundleDownloadOverlayAnimation final : public Component {
public:
    /// Shows the cover if the content's bundle has to be downloaded. Call this again when a list reuses the card.
    void SetContent(const ContentMetadata* content);
    bool IsDownloadNeeded() const;
    void DownloadBundle();

private:
    void OnCreate() override;
    void OnBundleDownloadProgress(const ABDownloadProgress& progress);

    Needed<Object> _cover;
    Needed<Image> _downloadOverlay;            // the disc on the cover: shows how much is still to be downloaded
    std::optional<ABDownloadRequest> _request; // unset if the content needs no bundle

    DESCRIBE(BundleDownloadOverlayAnimation, Component, _cover, _downloadOverlay, DownloadBundle)
};
