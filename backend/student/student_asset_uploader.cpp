#include "backend/student/student_asset_uploader.h"
#include "backend/client/online.h"
#include "backend/client/servers.h"
#include "backend/requests/dispatch.h"
#include "backend/requests/requests.h"
#include "backend/services/student_service.h"
#include "engine/net/http.h"

COMPONENT(StudentAssetUploader);

/// Returns the student number of the signed-in child. In the content tester, a tool in which no child signs in, returns
/// the number that the file of servers sets for this tool.
static int64_t StudentId()
{
    const std::optional<Profile>& student = School()._currentStudent;
    return student ? student->_studentId : Servers::Current()._contentTestersStudent;
}

void StudentAssetUploader::UploadAsset(const std::string& filePath, Enumerations::AssetType type, Listener listener)
{
    _filePath = filePath;
    _responseCallback = std::move(listener);
    const int64_t student = StudentId();
    if (!student) {
        LogError("Nobody is signed in: {} belongs to no student and stays here", filePath);
        _signUploadResponse._statusCode = StatusCodes::SOMETHING_WENT_WRONG;
        After(0, [this] { Report(ErrorType::HttpError); });
        return;
    }
    const std::string name = filePath.substr(filePath.rfind('/') + 1);
    Backend::Dispatch(
        Requests::Student::Template::PostSignUpload(name, student, type),
        While(this, [this](const ResponseMessage<SignUploadResponse>& response) { PostSignUploadResponse(response); }));
}

void StudentAssetUploader::PostSignUploadResponse(const ResponseMessage<SignUploadResponse>& response)
{
    _signUploadResponse = response;
    if (!response.IsGood() || !IsErrorNone(response._errorType))
        return Report(response._errorType);
    if (!response._entity || response._entity->_signedUrl.empty())
        return Failed();

    HttpRequest upload;
    upload._address = response._entity->_signedUrl;
    upload._method = "PUT";
    upload._bodyFile = _filePath;
    upload._longestSilence = 30; // seconds; the child can't do anything else during the upload
    Http::Send(this, std::move(upload),
               [this](HttpAnswer& answer) { answer.IsGood() ? Report(ErrorType::None) : Failed(); });
}

void StudentAssetUploader::Failed()
{
    CheckInternetConnection(
        While(this, [this](bool isConnected) { Report(isConnected ? ErrorType::HttpError : ErrorType::NoNetwork); }));
}

void StudentAssetUploader::Report(ErrorType error)
{
    const Listener listener = std::move(_responseCallback);
    const ResponseMessage<SignUploadResponse> response = std::move(_signUploadResponse);
    Destroy();
    if (listener)
        listener(response, error);
}
