#pragma once
#include "core/vocabulary/bundle_request.h"
#include "core/vocabulary/error_type.h"
#include "engine/core.h"
#include <memory>
#include <set>

/// Collects the names of all files that an activity needs from the school's storage, then fetches them all at once.
class IRemoteAssetsResolver {
public:
    using Callback = Function<void(bool success, ErrorType)>;

    virtual ~IRemoteAssetsResolver() = default;
    virtual int AssetsCount() const = 0;
    // Empty addresses and repeated ones are ignored.
    virtual void AddAudio(std::string_view audioUrl) = 0;
    virtual void AddImage(std::string_view imageUrl) = 0;
    /// Takes a bundle's name, not its address. An activity has at most one bundle: if you add more, only the first is
    /// fetched.
    virtual void AddBundle(std::string_view bundleUrl) = 0;

    /// Fetches everything, then calls `callback` once. If there is nothing to fetch, `callback` is called before this
    /// function returns. After a failure, you can call the function again. If you call it while it is still fetching,
    /// only the new `callback` is called.
    virtual void ResolveAssets(Callback callback) = 0;
};

/// Fetches the files into the app's caches. It belongs to an activity and is destroyed with it, even if it is still
/// fetching. Its callback is then never called.
class RemoteAssetsResolver final : public IRemoteAssetsResolver {
public:
    int AssetsCount() const override;
    void AddAudio(std::string_view audioUrl) override { Add(audioUrl, _audiosUrls); }
    void AddImage(std::string_view imageUrl) override { Add(imageUrl, _imagesUrls); }
    void AddBundle(std::string_view bundleUrl) override { Add(bundleUrl, _bundlesUrls); }
    void ResolveAssets(Callback callback) override;

    const std::vector<std::string>& AudioUrls() const { return _audiosUrls; }
    const std::vector<std::string>& ImageUrls() const { return _imagesUrls; }
    static ABDownloadRequest GetABRequest(const std::string& bundleName);

private:
    struct Run;
    static void Finish(const std::weak_ptr<Run>& of, bool success, ErrorType error);
    void FetchBundle(const std::string& name);
    void Add(std::string_view url, std::vector<std::string>& to);
    /// Called when all files have been fetched. Forgets the bundle's name, so that another bundle can be added. The
    /// addresses of sounds and pictures are kept for AudioUrls() and ImageUrls().
    void ReleaseMemory();

    std::vector<std::string> _audiosUrls, _imagesUrls, _bundlesUrls; // in the order they were added
    std::set<std::string, std::less<>> _known; // every address in these lists, to ignore repeated ones
    std::shared_ptr<Run> _run;
};
