#pragma once
#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/scene/needed.h"

namespace engine {
class Image;
}

/// Covers the card of a content whose bundle isn't on the device yet, and shrinks while it is fetched.
class BundleDownloadOverlayAnimation final : public Component {
public:
    /// Call it again when a list reuses the card. The cover shows if the content's bundle has to be fetched.
    void SetContent(const ContentMetadata* content);
    bool IsDownloadNeeded() const;
    void DownloadBundle();

private:
    void OnCreate() override;
    void OnBundleDownloadProgress(const ABDownloadProgress& progress);

    Needed<Object> _cover;
    Needed<Image> _downloadOverlay;            // the part that is still to be fetched
    std::optional<ABDownloadRequest> _request; // unset if it needs no bundle

    DESCRIBE(BundleDownloadOverlayAnimation, Component, _cover, _downloadOverlay, DownloadBundle)
};
