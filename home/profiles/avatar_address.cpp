#include "home/profiles/avatar_address.h"
#include "core/extensions/addresses.h"
#include "core/vocabulary/storage_addresses.h"

std::string AvatarAddress(const std::string& stored)
{
    if (stored.empty() || stored.starts_with(StorageAddresses::BucketUrl))
        return stored;
    return StorageAddresses::BucketUrl + GetPathWithoutUrl(stored);
}
