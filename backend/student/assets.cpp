#include "backend/client/app_calls.h"
#include "backend/requests/requests.h"
#include "backend/student/student_asset_uploader.h"
#include "backend/student/student_service_impl.h"

using namespace BackendResponse;

void StudentServiceImpl::GetStudentAssets(const std::string& contentId)
{
    Ask(Requests::Student::Assets::GetStudentAssets(StudentId(), contentId),
        &StudentServiceImpl::GetStudentAssetsResponse);
}

/// This event always reports success; on a failure there are no assets.
void StudentServiceImpl::GetStudentAssetsResponse(const ResponseMessage<StudentAssets>& answer)
{
    _studentAssetsReceivedEvent.Raise(true, answer.Entity(), ErrorType::None);
}

void StudentServiceImpl::PostStudentAssets(const std::string& contentId, const StudentAssets& assets,
                                           const std::string& assessmentId)
{
    Ask(Requests::Student::Assets::PostStudentAssets(StudentId(), contentId, assets, assessmentId),
        &StudentServiceImpl::PostStudentAssetsResponse, _aboutRecordings);
}

void StudentServiceImpl::PostStudentAssetsResponse(const ResponseMessage<std::vector<StudentAsset>>& answer)
{
    if (IsErrorNetwork(answer._errorType))
        return _studentAssetsPostEvent.Raise(false, nullptr, ErrorType::NoNetwork);
    switch (answer._statusCode) {
    case StatusCodes::STUDENT_RECORD_NOT_FOUND: return AppCalls::Call(AppCalls::StudentRecordNotFound);
    case StatusCodes::ASSET_ALREADY_UPLOADED_SPEAKING:
    case StatusCodes::ASSET_ALREADY_UPLOADED_READING:
    case StatusCodes::ASSET_ALREADY_UPLOADED_SCANPHOTO:
        return _studentAssetsPostEvent.Raise(false, nullptr, ErrorType::HttpError);
    default: _studentAssetsPostEvent.Raise(answer.IsGood(), nullptr, ErrorType::None);
    }
}

void StudentServiceImpl::StudentAssetUploaderAPI(const std::string& filePath, Enumerations::AssetType type,
                                                 UploadListener listener)
{
    Object& object = Make("StudentAssetUploder", nullptr);
    object.SurviveScenes();
    object.Add<StudentAssetUploader>().UploadAsset(filePath, type, std::move(listener));
}
