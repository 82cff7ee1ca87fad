#include "backend/records/deliverables.h"
#include "backend/records/free_play.h"
#include "backend/services/metadata_service.h"

// The school's records have only the ids of content; the metadata service knows the content itself.

static const ContentMetadata* Content(const std::string& id) { return Metadata().GetContentMetadata(id); }

const ContentMetadata* BackendResponse::DeliverableDTO::_contentMetadata() const { return Content(_contentId); }

const ContentMetadata* qirelora::content::freeplay::ContentData::_contentMetadata() const
{
    return Content(_contentId);
}
