#include "backend/metadata/metadata_service_impl.h"
#include "backend/analytics/analytics_service.h"
#include "backend/client/app_calls.h"
#include "backend/client/online.h"
#include "backend/metadata/metadata_files.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/service_factory.h"
#include "core/extensions/strings.h"
#include <utility>

using namespace MetadataFiles;

static const ServiceMaker<IMetadataService> maker([]() -> std::shared_ptr<IMetadataService> {
    return std::make_shared<MetadataServiceImpl>();
});

void MetadataServiceImpl::Initialize(Component& context)
{
    _context = &context;
    metadataDownloadStatus = 0;
    IsAlone = false;
    _templateCache.clear();
    CopyMissing();
    CheckInternetConnection([self = weak_from_this()](bool isConnected) {
        const auto service = self.lock();
        if (!service || !service->_context)
            return;
        if (isConnected)
            return service->HandleAvatars();
        if (CanStartAlone)
            return service->GoOnAlone();
        const Action again = [self] {
            if (const auto service = self.lock(); service && service->_context)
                service->Initialize(*service->_context);
        };
        AppCalls::Call(AppCalls::ShowFailure, ErrorType::NoNetwork, "", again, nullptr);
    });
}

/// The later of the two downloads reports that all is ready.
void MetadataServiceImpl::CheckAndProceed(MetadataDownloadStatus done)
{
    metadataDownloadStatus |= done;
    if (metadataDownloadStatus == Ready)
        _initializationEvent.Raise();
}

/// Tells the user in a popup that a download has failed. Several downloads can fail at the same time, but there is only
/// one popup. The button that the user presses therefore counts for all failed downloads.
void MetadataServiceImpl::Complain(const char* messageKey, Answers answers)
{
    _complaints.push_back(std::move(answers));
    const auto goOn = [self = weak_from_this()](Action Answers::* answer) {
        if (const auto service = self.lock())
            for (const Answers& each : std::exchange(service->_complaints, {}))
                (each.*answer)();
    };
    AppCalls::Call(
        AppCalls::ShowFailure, ErrorType::HttpError, messageKey, [goOn] { goOn(&Answers::_ok); },
        [goOn] { goOn(&Answers::_leave); });
}

void MetadataServiceImpl::GoOnAlone()
{
    IsAlone = true;
    QirelClient::TemplatesBundleVersion = Read<TemplateConfig>(FILE_CONFIG).GetBundlesVersion();
    ReadContentMetadata();
    _initializationEvent.Raise();
}

// ---- lists of the web API ----

template <class T>
void MetadataServiceImpl::DownloadMetadataFromServer(const char* file, RequestFor<T> (*request)(),
                                                     void (MetadataServiceImpl::*next)())
{
    const auto again = [=, self = weak_from_this()] {
        if (const auto service = self.lock())
            service->DownloadMetadataFromServer(file, request, next);
    };
    const auto hear = [=, self = weak_from_this()](const ResponseMessage<T>& answer) {
        const auto service = self.lock();
        if (!service)
            return;
        if (answer.IsGood() && answer._entity) {
            Write(file, ToJson(*answer._entity)); // if that fails, the app goes on with the file as it was
            return (service.get()->*next)();
        }
        if (CanStartAlone)
            return service->GoOnAlone();
        const auto goOnWithOldList = [self, next] {
            if (const auto service = self.lock())
                (service.get()->*next)();
        };
        if (IsErrorNetwork(answer._errorType)) // the user can try again, or go on with the old list
            return AppCalls::Call(AppCalls::ShowFailure, answer._errorType, "", again, goOnWithOldList);
        service->Complain("KEY_FAILED_API_CALL_MSG", {again, goOnWithOldList});
        Statistics().ReportEventError(AnalyticParam::DATA_ISSUE);
    };
    QirelPromiseResolver::Resolve(PromiseInput<T>{request(), hear,
                                                  ResolutionMode::MemoryImmediate | ResolutionMode::ReturnOnceOnly,
                                                  [](const ResponseMessage<T>& answer) { return answer.IsGood(); }});
}

void MetadataServiceImpl::HandleAvatars()
{
    _avatarUrls = Read<std::vector<std::string>>(FILE_AVATAR); // a new list counts from the next start on
    DownloadMetadataFromServer(FILE_AVATAR, &Requests::Content::GetAvatars, &MetadataServiceImpl::HandleContent);
}

void MetadataServiceImpl::HandleContent()
{
    _contentMetadataMap.clear();
    ReadContentMetadata();
    // Don't pass the function's address instead of this lambda. WebAssembly's linker needs the complete return type,
    // and the compiler only works that out where the function is called.
    const auto request = [] { return Requests::Content::GetContentMetadata(); };
    DownloadMetadataFromServer(FILE_CONTENT_METADATA, +request, &MetadataServiceImpl::ContentHasCome);
    _context->Start(DownloadTemplatesMetadata());
}

void MetadataServiceImpl::ContentHasCome()
{
    ReadContentMetadata();
    CheckAndProceed(ContentDownloadStatus);
}

/// Items that a newer list leaves out are still found by their id until the next start.
void MetadataServiceImpl::ReadContentMetadata()
{
    _contentsMetadata.push_back(Read<std::vector<ContentMetadata>>(FILE_CONTENT_METADATA));
    for (ContentMetadata& content : _contentsMetadata.back()) {
        content._id = std::string(Trimmed(content._id));
        _contentMetadataMap.insert_or_assign(content._id, &content);
    }
}

// ---- published while the app is open ----

void MetadataServiceImpl::LearnAbout(const std::vector<std::string>& contentIds, Action learned)
{
    bool isNew = false;
    for (const std::string& id : contentIds)
        isNew |= !id.empty() && !_contentMetadataMap.contains(id) && _askedAbout.insert(id).second;
    if (!isNew || !_context)
        return;
    _learners.push_back(std::move(learned));
    if (_learners.size() == 1)
        _context->Start(FetchNews());
}

/// Fetches the list of contents. FetchNews() calls this after it has updated the files that the contents need, so that
/// everything on the new list can be played.
void MetadataServiceImpl::FetchNewContents(std::vector<Action> learned)
{
    Backend::Dispatch(Requests::Content::GetContentMetadata(),
                      [learned, self = weak_from_this()](const ResponseMessage<std::vector<ContentMetadata>>& answer) {
                          const auto service = self.lock();
                          if (!service || !answer._entity)
                              return;
                          Write(FILE_CONTENT_METADATA, ToJson(*answer._entity));
                          service->ReadContentMetadata();
                          for (const Action& next : learned)
                              next();
                      });
}
