#include "backend/client/online.h"
#include "backend/client/qirel_client.h"
#include "backend/metadata/metadata_files.h"
#include "backend/metadata/metadata_service_impl.h"
#include "backend/services/template_types.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include <utility>

using namespace MetadataFiles;

Answer<std::string> MetadataServiceImpl::GetRemoteFileContents(std::string name)
{
    HttpRequest request{._address = StorageAddresses::BucketUrl + REMOTE_FOLDER_PATH + name + JSON_SUFFIX};
    request._timeOut = 30;
    HttpAnswer answer = co_await Http::Fetch(std::move(request));
    co_return answer.IsGood() ? std::move(answer._body) : std::string();
}

void MetadataServiceImpl::SetTotalDownloadables(int count)
{
    _downloadablesCount = count;
    _onDownloadableCountUpdate.Raise(count);
}

Routine MetadataServiceImpl::DownloadTemplatesMetadata()
{
    const auto alive = shared_from_this();
    const auto local = Read<TemplateConfig>(FILE_CONFIG);
    _remoteConfig = {};
    const std::string text = co_await GetRemoteFileContents(FILE_CONFIG);
    if (!FromJson(text, _remoteConfig) || _remoteConfig.GetBundlesVersion().empty()) {
        QirelClient::TemplatesBundleVersion = local.GetBundlesVersion();
        GoOnWithLocalFiles();
        co_return;
    }
    QirelClient::TemplatesBundleVersion = _remoteConfig.GetBundlesVersion();

    SetTotalDownloadables(0);
    _downloadCount = 0;
    _isAllStored = true;
    for (const auto& outdated :
         {local.GetUpgradeableStandaloneFiles(_remoteConfig), local.GetUpgradeableContentTypes(_remoteConfig)}) {
        SetTotalDownloadables(_downloadablesCount + int(outdated.size()));
        for (const std::string& name : outdated)
            _context->Start(GetRemoteFileAndSave(name));
    }
    if (!_downloadablesCount)
        CheckAndProceed(TemplatesDataDownloadStatus);
}

void MetadataServiceImpl::GoOnWithLocalFiles()
{
    CheckInternetConnection([self = weak_from_this()](bool isConnected) {
        const auto service = self.lock();
        if (!service)
            return;
        const auto goOn = [service = service.get()] { service->CheckAndProceed(TemplatesDataDownloadStatus); };
        if (isConnected) // so the school itself has failed: tell the user
            service->Complain("KEY_FAILED_API_CALL_MSG", {goOn, goOn});
        else
            goOn();
    });
}

Routine MetadataServiceImpl::GetRemoteFileAndSave(std::string name)
{
    const auto alive = shared_from_this();
    constexpr int Attempts = 4;
    for (int attempt = 0; attempt < Attempts; ++attempt) {
        const std::string text = co_await GetRemoteFileContents(name);
        if (!IsWhole(text))
            continue;
        if (IsValid(name, text)) {
            _isAllStored &= Replace(name, text);
            ReportDownloadSuccess();
            co_return;
        }
        break; // asking again won't mend it
    }
    LogError("{} can't be fetched: the old one stays", name);
    _remoteConfig.SetVersion(name, 0); // the next start looks again
    ReportDownloadSuccess();
}

bool MetadataServiceImpl::Replace(const std::string& name, const std::string& text)
{
    const auto former = _templateCache.find(TypeOfInputs(name));
    if (former != _templateCache.end()) {
        _formerInputs.push_back(std::move(former->second));
        _templateCache.erase(former);
    }
    return Write(name, text);
}

/// Updates the files as at the start, but nobody waits for it, so failures aren't shown.
Routine MetadataServiceImpl::FetchNews()
{
    const auto alive = shared_from_this();
    auto config = Read<TemplateConfig>(FILE_CONFIG);
    TemplateConfig news;
    const std::string versions = co_await GetRemoteFileContents(FILE_CONFIG);
    if (FromJson(versions, news))
        for (const auto& outdated :
             {config.GetUpgradeableStandaloneFiles(news), config.GetUpgradeableContentTypes(news)})
            for (const std::string& name : outdated)
                if (const std::string text = co_await GetRemoteFileContents(name);
                    IsWhole(text) && IsValid(name, text) && Replace(name, text))
                    config.TakeVersion(name, news);
    Write(FILE_CONFIG, ToJson(config));
    RefreshToolsData();
    FetchNewContents(std::exchange(_learners, {}));
}

void MetadataServiceImpl::ReportDownloadSuccess()
{
    _onDownloadedCountUpdate.Raise(++_downloadCount);
    if (_downloadCount != _downloadablesCount)
        return;
    // The new versions count only when all files are there: else the next start tries again.
    if (_isAllStored)
        Write(FILE_CONFIG, ToJson(_remoteConfig));
    CheckAndProceed(TemplatesDataDownloadStatus);
}
