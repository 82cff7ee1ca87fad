#include "backend/records/deliverables.h"
#include "backend/records/free_play.h"
#include "backend/records/login.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "core/extensions/addresses.h"
#include "core/vocabulary/storage_addresses.h"

static const ContentMetadata* Content(const std::string& id)
{
    return ServiceFactory::instance().MetadataService().GetContentMetadata(id);
}

const ContentMetadata* BackendResponse::DeliverableDTO::_contentMetadata() const { return Content(_contentId); }

const ContentMetadata* qirelora::content::freeplay::ContentData::_contentMetadata() const
{
    return Content(_contentId);
}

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
