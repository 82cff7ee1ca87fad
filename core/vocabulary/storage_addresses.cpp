#include "core/vocabulary/storage_addresses.h"

std::string StorageAddresses::BucketUrl;
std::string StorageAddresses::BundlesUrl;
std::string StorageAddresses::FormerBucketUrl;

std::string (*StorageAddresses::TransformUrlToActiveBucket)(std::string_view) = [](std::string_view url) {
    return std::string(url);
};

std::string StorageAddresses::OfFile(std::string_view name)
{
    return name.empty() ? std::string() : BucketUrl + std::string(name);
}

std::string ToCloudFrontURL(std::string_view url)
{
    const std::string& former = StorageAddresses::FormerBucketUrl;
    std::string moved(url);
    if (former.empty())
        return moved;
    for (size_t at = 0; (at = moved.find(former, at)) != moved.npos; at += StorageAddresses::BucketUrl.size())
        moved.replace(at, former.size(), StorageAddresses::BucketUrl);
    return moved;
}
