#include "content/assets/remote_assets_resolver.h"
#include "backend/client/qirel_client.h"
#include "backend/services/environment_service.h"
#include "backend/services/service_factory.h"
#include "core/audio/voice_over_handler.h"
#include "core/bundles/ab_download_manager.h"
#include "core/pictures/texture_promise_resolver.h"
#include "core/vocabulary/error_temporary.h"

/// One attempt to fetch everything. It ends when each file has arrived or failed, or as soon as the network fails. A
/// new attempt replaces it. Answers that arrive after its end are ignored.
struct RemoteAssetsResolver::Run {
    RemoteAssetsResolver& _resolver;
    Callback _callback;
    int _open = 3; // sounds, pictures, bundle
    ErrorType _errors{};
    uint32_t _bundleListener = 0;

    ~Run()
    {
        if (_bundleListener && ABDownloadManager::instance())
            ABDownloadManager::instance()->_downloadProgressListener.Remove(_bundleListener);
    }
};

void RemoteAssetsResolver::Finish(const std::weak_ptr<Run>& of, bool success, ErrorType error)
{
    const std::shared_ptr<Run> run = of.lock();
    if (!run)
        return;
    if (!success)
        run->_errors = run->_errors | error;
    if (--run->_open && !IsErrorNetwork(error))
        return;
    run->_resolver._run.reset();
    const bool isComplete = run->_errors == ErrorType{};
    if (isComplete)
        run->_resolver.ReleaseMemory();
    run->_callback(isComplete, isComplete ? error : run->_errors); // may ask for more, or destroy the resolver
}

void RemoteAssetsResolver::FetchBundle(const std::string& name)
{
    const ABDownloadRequest request = GetABRequest(name);
    ABDownloadManager& manager = *ABDownloadManager::instance();
    const auto hear = [run = std::weak_ptr(_run), request](const ABDownloadProgress& download) {
        if (!download.IsOf(request))
            return;
        if (download._downloadState == DownloadState::Downloaded)
            Finish(run, true, ErrorType::None);
        else if (download._downloadState == DownloadState::Failed)
            Finish(run, false, download._mayComeLater ? ErrorType::HttpError | ErrorTemporary : ErrorType::HttpError);
    };
    _run->_bundleListener = manager._downloadProgressListener.Add(&manager, hear);
    if (!manager.IsBundleDownloadQueued(name)) // an earlier attempt may still be fetching it
        manager.Download(request);
}

void RemoteAssetsResolver::Add(std::string_view url, std::vector<std::string>& to)
{
    if (!url.empty() && _known.emplace(url).second)
        to.emplace_back(url);
}

int RemoteAssetsResolver::AssetsCount() const
{
    return int(_audiosUrls.size() + _imagesUrls.size() + _bundlesUrls.size());
}

void RemoteAssetsResolver::ReleaseMemory()
{
    _bundlesUrls.clear();
    _known.clear();
}

ABDownloadRequest RemoteAssetsResolver::GetABRequest(const std::string& bundleName)
{
    const Ref<QirelClient>& client = ServiceFactory::instance().EnvironmentService()._client;
    return {bundleName, client->GetTemplatesBundleURL() + bundleName, std::string(32, '0')};
}

void RemoteAssetsResolver::ResolveAssets(Callback callback)
{
    _run = std::make_shared<Run>(*this, std::move(callback));
    const auto finish = [run = std::weak_ptr(_run)](bool success, ErrorType error) { Finish(run, success, error); };
    if (_audiosUrls.empty())
        finish(true, ErrorType::None);
    else
        VoiceOverHandler::instance()->ResolveVOFromUrl(finish, _audiosUrls);
    if (_imagesUrls.empty())
        finish(true, ErrorType::None);
    else
        TexturePromiseResolver::DownloadImages(finish, _imagesUrls);
    if (_bundlesUrls.empty())
        finish(true, ErrorType::None);
    else
        FetchBundle(_bundlesUrls.front());
}
