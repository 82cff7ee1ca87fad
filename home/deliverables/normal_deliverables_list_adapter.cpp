#include "home/deliverables/normal_deliverables_list_adapter.h"
#include "content/progress/content_play_progress_handler.h"
#include "home/deliverables/bundle_download_overlay_animation.h"
#include "home/deliverables/deliverable_card.h"
#include "shell/screens/scene_loaders.h"

COMPONENT(NormalDeliverablesListAdapter);
COMPONENT(WorksheetDeliverablesListAdapter);

void NormalDeliverablesListAdapter::Open(DeliverableCard& card)
{
    const DeliverableDTO& work = card.Deliverable();
    const ContentMetadata* content = work._contentMetadata();
    if (!content)
        return;
    if (card._bundleDownloadOverlayAnimation->IsDownloadNeeded())
        card._bundleDownloadOverlayAnimation->DownloadBundle();
    else if (IsLesson(content->_contentType))
        SceneManager::_instance().PushScene(
            NormalDeliverableContentsScene(work, {_contentplaySource, "Lesson Activity", ""}));
    else
        ContentPlayProgressHandler::GetHandler(work, ContentPlayInfo{_contentplaySource, "Freeplay", content->_id})
            .Play();
}

void WorksheetDeliverablesListAdapter::Open(DeliverableCard& card)
{
    DeliverableDTO worksheet = card.Deliverable();
    worksheet._deliverableStatus = BackendResponse::DeliverableStatus::PRACTICAL; // so nothing is reported
    OpenWorksheet(worksheet);
}
