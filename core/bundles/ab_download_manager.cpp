#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/net/bundle_load.h"
#include "engine/storage/json.h"
#include <fmt/format.h>
#include <utility>

COMPONENT(ABDownloadManager);

static const std::string NoVersion(32, '0');

static const std::string& VersionOf(const ABDownloadRequest& request)
{
    return request._hash.empty() ? NoVersion : request._hash;
}

std::string ABDownloadProgress::ToString() const
{
    return fmt::format("[ABDownloadProgress] _id = {}, _url = {}, _downloadState = {}, _downloadProgress = {}",
                       _request ? _request->_id : "", _request ? _request->_url : "", EnumName(_downloadState),
                       _downloadProgress);
}

// ---- bundles on the device ----

bool ABDownloadManager::IsBundleAvailableInCache(std::string_view id, std::string_view hash)
{
    return BundleCache::Has(id, hash.empty() ? NoVersion : hash);
}

void ABDownloadManager::InitializeProgressDictionary(const std::vector<ContentMetadata>& contents)
{
    if (std::exchange(_isMarked, true))
        return;
    for (const ContentMetadata& content : contents) {
        if (!NeedsBundle(content._contentType))
            continue;
        // Other code asks by the bundle's name, which may differ from the content's id.
        std::string name = content.getBundleName();
        if (IsBundleAvailableInCache(name, content._hash()))
            _downloaded.insert(std::move(name));
    }
}

bool ABDownloadManager::IsBundleDownloaded(std::string_view id, std::string_view) const
{
    return _downloaded.contains(id);
}

void ABDownloadManager::GetDownloadedBundle(const ABDownloadRequest& request, Function<void(const Bundle&)> listener)
{
    if (IsBundleDownloaded(request._id))
        Start(Load(request, std::move(listener)));
    else
        listener({});
}

Routine ABDownloadManager::Load(ABDownloadRequest request, Function<void(const Bundle&)> listener)
{
    BundleLoad load(request._url, VersionOf(request));
    do
        co_await NextFrame();
    while (!load.HasEnded());
    listener(load.GetBundle());
}

// ---- downloads ----

const ABDownloadProgress* ABDownloadManager::Find(std::string_view id) const
{
    for (const ABDownloadProgress& download : _requestsProgress)
        if (download._request->_id == id)
            return &download;
    return nullptr;
}

bool ABDownloadManager::IsBundleDownloadQueued(std::string_view id) const { return Find(id); }

ABDownloadProgress ABDownloadManager::GetBundleProgress(std::string_view id) const
{
    Log("ABDownloadManager.GetBundleProgress()");
    if (const ABDownloadProgress* download = Find(id))
        return *download;
    return {{}, IsBundleDownloaded(id) ? DownloadState::Downloaded : DownloadState::NotDownloading};
}

void ABDownloadManager::Download(const ABDownloadRequest& request)
{
    Log("ABDownloadManager.Download()");
    std::list<ABDownloadProgress> added{{request, DownloadState::Queued}};
    _downloadProgressListener.Raise(added.front());
    _requestsProgress.splice(_requestsProgress.end(), added);
    StartDownloading();
}

void ABDownloadManager::StartDownloading()
{
    Log("ABDownloadManager.StartDownloading()");
    if (_requestsProgress.empty() || _requestsProgress.front()._downloadState != DownloadState::Queued)
        return;
    _requestsProgress.front()._downloadState = DownloadState::Downloading;
    Start(Run());
}

Routine ABDownloadManager::Run()
{
    ABDownloadProgress& download = _requestsProgress.front();
    const ABDownloadRequest request = *download._request;
    // Only one version of a bundle is kept.
    if (!BundleCache::Has(BundleCache::NameOf(request._url), VersionOf(request)))
        BundleCache::Drop(request._id);

    BundleLoad load(request._url, VersionOf(request));
    do {
        download._downloadProgress = load.Progress();
        _downloadProgressListener.Raise(download);
        co_await NextFrame();
    } while (!load.HasEnded());

    const bool isHere = load.Outcome() == HttpOutcome::Answered;
    download._downloadState = isHere ? DownloadState::Downloaded : DownloadState::Failed;
    download._mayComeLater = load.MayComeLater();
    if (isHere) {
        download._downloadProgress = 1;
        _downloaded.insert(request._id);
    } else {
        LogError("{} wasn't downloaded: {}", request._id, load.Error());
    }
    _downloadProgressListener.Raise(download);
    _requestsProgress.pop_front();
    StartDownloading();
}
