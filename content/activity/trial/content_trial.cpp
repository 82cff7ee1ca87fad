#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "content/progress/content_play_progress_handler.h"
#include <cstdlib>

/// For authors of activities: plays the content named in $CONTENT, as free play does. tests/journeys/try_content.txt
/// signs a child in and opens its scene.
class ContentTrial final : public Component {
    void OnStart() override
    {
        const char* id = std::getenv("CONTENT");
        const ContentMetadata* content = ServiceFactory::instance().MetadataService().GetContentMetadata(id ? id : "");
        if (!content)
            return LogError("$CONTENT must be the id of a content, such as CWG_1");
        ContentPlayProgressHandler::GetHandler(*content, {}).Play();
    }
    DESCRIBE(ContentTrial, Component)
};
COMPONENT(ContentTrial);
