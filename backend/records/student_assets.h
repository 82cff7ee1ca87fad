#pragma once
#include "engine/scene/describe.h"

namespace BackendResponse {

enum class AssetType : int32_t { AUDIO, IMAGE, VIDEO };
DESCRIBE_ENUM(AssetType, AUDIO, IMAGE, VIDEO)

/// A recording or photo that the child made.
struct StudentAsset {
    std::string _type;
    std::string _url;
    DESCRIBE_RECORD(StudentAsset, _type, _url)
};

struct StudentAssets {
    std::vector<StudentAsset> _assets;
    DESCRIBE_RECORD(StudentAssets, _assets)
};

}

/// The school's answer when the app wants to upload a recording or photo. The app uploads the file to `_signedUrl`.
/// Afterwards, the file can be read at `_readUrl`.
struct SignUploadResponse {
    int32_t _statusCode = 0;
    std::string _signedUrl;
    std::string _readUrl;
    std::string _error;
    DESCRIBE_RECORD(SignUploadResponse, _statusCode, _signedUrl, _readUrl, _error)
};
