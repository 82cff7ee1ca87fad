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
    std::optional<ABDownloadRequest> _request; // none where only the state is known
    DownloadState _downloadState = DownloadState::NotDownloading;
    float _downloadProgress = 0; // 0 to 1
    bool _mayComeLater = false;  // it has failed, and may well be there
    bool IsOf(const ABDownloadRequest& request) const { return _request == request; }
    std::string ToString() const;
};

/// Downloads resource bundles, one after the other, and knows which are here.
///
///     manager->_downloadProgressListener.Add(this, [this](const ABDownloadProgress& download) {
///         if (download.IsOf(_request)) …
///     });
///     manager->Download(_request);
class ABDownloadManager final : public PersistentSingleton<ABDownloadManager> {
public:
    /// Queued, then Downloading in every frame, then Downloaded or Failed once: never earlier than in the next frame.
    Event<const ABDownloadProgress&> _downloadProgressListener;

    void Download(const ABDownloadRequest& request); // a bundle that is here already goes the same way, but quickly
    ABDownloadProgress GetBundleProgress(std::string_view id) const;
    bool IsBundleDownloadQueued(std::string_view id) const; // waits or is on its way

    bool IsBundleDownloaded(std::string_view id, std::string_view hash = {}) const; // of any version
    /// The listener gets none if the bundle isn't here or can't be read.
    void GetDownloadedBundle(const ABDownloadRequest& request, Function<void(const Bundle&)> listener);

    /// Marks what earlier runs have downloaded. Only the first call counts.
    void InitializeProgressDictionary(const std::vector<ContentMetadata>& contents);
    static bool IsBundleAvailableInCache(std::string_view id, std::string_view hash);

private:
    void StartDownloading();
    Routine Run();
    Routine Load(ABDownloadRequest request, Function<void(const Bundle&)> listener);
    const ABDownloadProgress* Find(std::string_view id) const;

    std::list<ABDownloadProgress> _requestsProgress; // the first one is on its way
    std::set<std::string, std::less<>> _downloaded;  // by the bundle's name
    bool _isMarked = false;

    DESCRIBE(ABDownloadManager, PersistentSingleton<ABDownloadManager>)
};
