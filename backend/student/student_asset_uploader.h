#pragma once
#include "backend/services/student_service.h"

/// Uploads one recording or photo of the child to the school's storage in the background, then removes itself.
/// Destroying this component cancels the upload.
class StudentAssetUploader final : public Component {
public:
    using Listener = IStudentService::UploadListener;
    void UploadAsset(const std::string& filePath, Enumerations::AssetType type, Listener listener);

private:
    void PostSignUploadResponse(const ResponseMessage<SignUploadResponse>& response);
    void Failed();
    void Report(ErrorType error);
    std::string _filePath;
    Listener _responseCallback;
    ResponseMessage<SignUploadResponse> _signUploadResponse;

    DESCRIBE(StudentAssetUploader, Component)
};
