#include "home/deliverables/bundle_download_overlay_animation.h"
#include "engine/ui/image.h"

COMPONENT(BundleDownloadOverlayAnimation);

void BundleDownloadOverlayAnimation::OnCreate()
{
    if (auto manager = ABDownloadManager::instance())
        manager->_downloadProgressListener.Add(
            this, [this](const ABDownloadProgress& progress) { OnBundleDownloadProgress(progress); });
}

void BundleDownloadOverlayAnimation::SetContent(const ContentMetadata* content)
{
    _request.reset();
    // A worksheet is a file to print, and has no bundle.
    if (content && NeedsBundle(content->_contentType) && !IsWorksheet(content->_contentType))
        _request = GetABRequest(*content);
    _downloadOverlay->SetFill(1);
    _cover->SetShown(IsDownloadNeeded());
}

bool BundleDownloadOverlayAnimation::IsDownloadNeeded() const
{
    const auto manager = ABDownloadManager::instance();
    return _request && manager && !manager->IsBundleDownloaded(_request->_id);
}

void BundleDownloadOverlayAnimation::DownloadBundle()
{
    if (IsDownloadNeeded() && !ABDownloadManager::instance()->IsBundleDownloadQueued(_request->_id))
        ABDownloadManager::instance()->Download(*_request);
}

void BundleDownloadOverlayAnimation::OnBundleDownloadProgress(const ABDownloadProgress& progress)
{
    if (!_request || !progress.IsOf(*_request))
        return;
    const bool isHere = progress._downloadState == DownloadState::Downloaded;
    if (isHere)
        _cover->Hide();
    const bool isFailed = progress._downloadState == DownloadState::Failed;
    _downloadOverlay->SetFill(isHere ? 1 : isFailed ? 0 : 1 - progress._downloadProgress);
}
