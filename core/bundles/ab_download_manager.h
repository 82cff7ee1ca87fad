#pragma once
#include "core/single/persistent_singleton.h"
#include "core/vocabulary/bundle_request.h"
#include "engine/storage/bundle.h"
#include <list>
#include <optional>
#include <set>

struct ContentMetadata;

enum class DownloadState : int32_t { NotDownloading, Queued, Downloading, Downloaded, Failed };
DESCRIBE_ENUM(DownloadState, NotDownloading, Queued, Downloading, Downloaded, Failed)

/// How far the download of one bundle is.
struct ABDownloadProgress {
    std::optional<ABDownloadRequest> _request; // GetBundleProgress() leaves this unset if no download waits or runs
    DownloadState _downloadState = DownloadState::NotDownloading;
    float _downloadProgress = 0; // 0 to 1
    bool _mayComeLater = false;  // the download has failed, but may work later
    bool IsOf(const ABDownloadRequest& request) const { return _request == request; }
    std::string ToString() const;
};

/// Downloads resource bundles, one after the other, and knows which are on the device.
///
///     manager->_downloadProgressListener.Add(this, [this](const ABDownloadProgress& download) {
///         if (download.IsOf(_request)) …
///     });
///     manager->Download(_request);
class ABDownloadManager final : public PersistentSingleton<ABDownloadManager> {
public:
    /// Raised for each download: once with Queued, then in every frame with Downloading, and at the end once with
    /// Downloaded or Failed. The end comes in a later frame than the call of Download().
    Event<const ABDownloadProgress&> _downloadProgressListener;

    /// Downloads the bundle, unless it is already on the device. `_downloadProgressListener` is raised in both cases.
    void Download(const ABDownloadRequest& request);
    ABDownloadProgress GetBundleProgress(std::string_view id) const;
    bool IsBundleDownloadQueued(std::string_view id) const; // the bundle waits, or is being downloaded

    /// Returns true if the device has the present version of the bundle. `hash` isn't used, because the manager
    /// only remembers bundles of that version.
    bool IsBundleDownloaded(std::string_view id, std::string_view hash = {}) const;
    /// The listener gets an empty bundle if the one asked for isn't on the device or can't be read.
    void GetDownloadedBundle(const ABDownloadRequest& request, Function<void(const Bundle&)> listener);

    /// Looks on the device for the bundles of these contents. Earlier runs of the app may have downloaded them. Only
    /// the first call has an effect.
    void InitializeProgressDictionary(const std::vector<ContentMetadata>& contents);
    static bool IsBundleAvailableInCache(std::string_view id, std::string_view hash);

private:
    void StartDownloading();
    Routine Run();
    Routine Load(ABDownloadRequest request, Function<void(const Bundle&)> listener);
    const ABDownloadProgress* Find(std::string_view id) const;

    std::list<ABDownloadProgress> _requestsProgress; // the first one is being downloaded
    std::set<std::string, std::less<>> _downloaded;  // by the bundle's name
    bool _isMarked = false;

    DESCRIBE(ABDownloadManager, PersistentSingleton<ABDownloadManager>)
};
