#include "core/vocabulary/bundle_request.h"
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/storage/files.h"

ABDownloadRequest GetABRequest(const ContentMetadata& content)
{
    const std::string name = content.getBundleName();
    return {name, StorageAddresses::BundlesUrl + name, content._hash()};
}

ABDownloadRequest GetABRequestLocalContents(const ContentMetadata& content)
{
    const std::string name = content.getBundleName();
    return {name, std::string(engine::PackedFolder) + "/" + name, content._hash()};
}
