#pragma once
#include "engine/storage/bundle.h"
#include "http.h"
#include <memory>

namespace engine {

/// Gets a bundle (a zip file with content to play) from the cache, or from the network into the cache:
///
///     BundleLoad load(address, version);
///     while (!load.HasEnded()) {
///         ShowProgress(load.Progress());
///         co_await NextFrame();
///     }
///
/// Destroying this object ends the download.
class BundleLoad {
public:
    BundleLoad(std::string_view address, std::string_view version);
    ~BundleLoad();
    BundleLoad(const BundleLoad&) = delete;

    bool HasEnded() const { return _hasEnded; }
    float Progress() const; // 0 to 1
    HttpOutcome Outcome() const { return _outcome; }
    bool MayComeLater() const { return _mayComeLater; } // the download has failed, but may work later
    const std::string& Error() const { return _error; } // empty if all went well
    Bundle GetBundle() const { return _bundle; }

private:
    void Unpack(HttpAnswer& answer, const std::string& zipFile);
    void End(bool isSound);

    std::string _name, _version, _error;
    HttpOutcome _outcome = HttpOutcome::Answered;
    Ref<HttpTransfer> _transfer;
    Bundle _bundle;
    bool _hasEnded = false, _mayComeLater = false;
    /// `*_self` becomes null when this object is destroyed. This is checked after another thread has unpacked the
    /// bundle, because this object may no longer exist by then.
    std::shared_ptr<BundleLoad*> _self;
};

}
