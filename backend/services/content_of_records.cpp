#include "backend/records/deliverables.h"
#include "backend/records/free_play.h"
#include "backend/services/metadata_service.h"

// The school's records name their content by its id; what that is, the metadata service knows.

static const ContentMetadata* Content(const std::string& id) { return Metadata().GetContentMetadata(id); }

const ContentMetadata* BackendResponse::DeliverableDTO::_contentMetadata() const { return Content(_contentId); }

const ContentMetadata* qirelora::content::freeplay::ContentData::_contentMetadata() const
{
    return Content(_contentId);
}
