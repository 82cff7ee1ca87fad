#include "backend/records/deliverables.h"
#include "backend/records/login.h"
#include "core/extensions/addresses.h"
#include "core/vocabulary/storage_addresses.h"

ContentType BackendResponse::DeliverableContent::_contentType()
{
    if (!int32_t(_type))
        _type = ContentType(_contentTypeId);
    return _type;
}

int BackendResponse::CompletedCount(const std::vector<DeliverableDTO>& deliverables)
{
    int count = 0;
    for (const DeliverableDTO& each : deliverables)
        count += each._deliverableStatus == DeliverableStatus::FINISHED;
    return count;
}

std::vector<BackendResponse::DeliverableDTO>
BackendResponse::InComplete(const std::vector<DeliverableDTO>& deliverables)
{
    std::vector<DeliverableDTO> open;
    for (const DeliverableDTO& each : deliverables)
        if (each._deliverableStatus != DeliverableStatus::FINISHED &&
            each._deliverableStatus != DeliverableStatus::PRACTICAL)
            open.push_back(each);
    return open;
}

std::string Profile::AvatarUrl(const std::string& stored)
{
    if (stored.empty() || stored.starts_with(StorageAddresses::BucketUrl))
        return stored;
    return StorageAddresses::BucketUrl + GetPathWithoutUrl(stored);
}
