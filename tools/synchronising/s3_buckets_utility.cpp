#include "tools/synchronising/s3_buckets_utility.h"
#include "engine/storage/json.h"
#include "tools/service/tool_settings.h"

std::vector<S3Directory> S3BucketsUtility::_s3Directories = {
    {false, "Data", "templates/JSONs"},
    {false, "Audios", "Qirelora-VO/WORDS-MP3"},
    {false, "Thumbnails", "Content_Thumbnails"},
    {false, "Videos", "Videos/Qirelora_Content"},
    {false, "Videos", "Videos/Lesson"},
    {false, "Images", "ImagesLibrary"},
    {false, "Bundles Android ", "bundles/Android"},
    {false, "Bundles iOS", "bundles/iOS2018"},
    {false, "Worksheets", "worksheets"},
    {false, "Games Bundles", "templates/bundles"},
    {false, "OCR Audios", "OCRToolData/books_audios"},
    {false, "OCR Pages", "OCRToolData/books_pages"},
};

struct RequestBodyData {
    std::string _sourceBucketName, _destinationBucketName;
    std::vector<std::string> _paths;
    bool _clearCache = false, _delete = false, _dryRun = false;
    DESCRIBE_RECORD(RequestBodyData, _sourceBucketName, _destinationBucketName, _paths, _clearCache, _delete, _dryRun)
};

struct CacheClearRequestBodyData {
    std::string _destinationBucketName;
    std::vector<std::string> _paths;
    bool _onlyClearCache = false, _dryRun = false;
    DESCRIBE_RECORD(CacheClearRequestBodyData, _destinationBucketName, _paths, _onlyClearCache, _dryRun)
};

std::vector<std::string> S3BucketsUtility::SelectedDirectories()
{
    std::vector<std::string> names;
    for (const S3Directory& directory : _s3Directories)
        if (directory._shouldMigrate)
            names.push_back(directory._directoryName);
    return names;
}

std::vector<std::string> S3BucketsUtility::SelectedCachePaths()
{
    std::vector<std::string> paths = SelectedDirectories();
    for (std::string& path : paths)
        path = "/" + path + "/*";
    return paths;
}

std::string S3BucketsUtility::BucketName(Environment environment)
{
    constexpr const char* Settings[] = {"bucket Dev", "bucket Staging", "bucket Prod"};
    return ToolSettings::Address(Settings[size_t(environment)]);
}

static HttpRequest SyncRequest(std::string body)
{
    return {._address = ToolSettings::Address("storage sync"),
            ._method = "PUT",
            ._headers = {{"Content-Type", "application/json"}},
            ._body = std::move(body)};
}

HttpRequest S3BucketsUtility::GetMigrateDataRequest()
{
    HttpRequest request = SyncRequest(ToJson(RequestBodyData{._sourceBucketName = BucketName(_fromEnvironment),
                                                             ._destinationBucketName = BucketName(_toEnvironment),
                                                             ._paths = SelectedDirectories(),
                                                             ._clearCache = _clearCacheFlag,
                                                             ._dryRun = _dryRunFlag}));
    request._headers.push_back({"Authorization", ToolSettings::Secret("Storage sync")});
    return request;
}

HttpRequest S3BucketsUtility::GetClearCacheRequest()
{
    return SyncRequest(ToJson(
        CacheClearRequestBodyData{BucketName(_fromEnvironment), SelectedCachePaths(), _clearCacheFlag, _dryRunFlag}));
}
