#include "core/vocabulary/storage_addresses.h"
#include "core/extensions/strings.h"
#include "engine/storage/digests.h"

std::string StorageAddresses::BucketUrl;
std::string StorageAddresses::BundlesUrl;
std::string StorageAddresses::FormerBucketUrl;

std::string (*StorageAddresses::TransformUrlToActiveBucket)(std::string_view) = [](std::string_view url) {
    return std::string(url);
};

std::string StorageAddresses::OfFile(std::string_view name)
{
    const std::string_view file = Trimmed(name); // typed by hand
    return file.empty() ? std::string() : BucketUrl + std::string(file);
}

std::string NoCrap(std::string_view address)
{
    return address.empty() ? std::string() : HexText(Sha256(address)) + std::string(KeptEnding);
}

std::string ToCloudFrontURL(std::string_view url)
{
    return Replaced(std::string(url), StorageAddresses::FormerBucketUrl, StorageAddresses::BucketUrl);
}
