#include "backend/records/deliverables.h"
#include "backend/records/login.h"
#include "core/extensions/addresses.h"
#include "core/vocabulary/storage_addresses.h"

ContentType BackendResponse::DeliverableContent::_contentType() const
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
    std::vector<DeliverableDTO> open = deliverables;
    std::erase_if(open, [](const DeliverableDTO& each) { return IsClosed(each._deliverableStatus); });
    return open;
}

std::string Profile::AvatarUrl(const std::string& stored)
{
    if (stored.empty() || stored.starts_with(StorageAddresses::BucketUrl))
        return stored;
    return StorageAddresses::BucketUrl + GetPathWithoutUrl(stored);
}
