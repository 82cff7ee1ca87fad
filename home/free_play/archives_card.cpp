#include "home/free_play/archives_card.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/draw/shape.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include "engine/ui/image.h"
#include "home/deliverables/bundle_download_overlay_animation.h"
#include "home/deliverables/picture_pool.h"
#include "shell/header/app_header_new.h"
#include "shell/popups/qirel_utility.h"
#include "shell/screens/scene_loaders.h"
#include "shell/screens/ui_manager.h"

COMPONENT(ArchivesCard);

void ArchivesCard::PopulateData(const ContentData& content)
{
    _content = content;
    const ContentMetadata* known = Content();
    if (!known)
        return;
    ShowKind(known->_contentType);
    if (!known->RelativeThumbUrl().empty())
        Owner().GetAbove<PicturePool>()->Show(*_thumbnail, known->RelativeThumbUrl());
    contentName->SetText(known->_contentName);
    bundleDownloadOverlayAnimation->SetContent(known);
}

void ArchivesCard::ShowKind(ContentType type)
{
    const bool hasGames = _content._gamesAvailable;
    const bool isVideo = isContentTypeVideo(type) || type == ContentType::InteractiveVideoTemplate;
    contentTypeGame->SetShown(hasGames);
    contentTypeVideo->SetShown(!hasGames && isVideo);
    contentTypeBook->SetShown(!hasGames && isContentTypeBook(type));
    contentTypePractice->SetShown(!hasGames && isContentTypePractice(type));
    contentTypeLesson->SetShown(!hasGames && isContentTypeLesson(type));
    _layoutGroup->_padding._right = hasGames ? 12 : 0;
    _layoutGroup->LayOut();
}

void ArchivesCard::SetColour(Colour colour) { _background->SetColour(colour); }

// ---- taps ----

void ArchivesCard::Open(const std::string& playType)
{
    if (auto header = UIManager::GetUI<AppHeaderNew>())
        header->DisableMoreDropDown();
    QirelUtility::IfConnected(*this, [this, playType] { OpenNow(playType); });
}

void ArchivesCard::OpenNow(const std::string& playType)
{
    constexpr const char* Source = "Qirelora";
    const ContentMetadata* content = Content();
    if (!content)
        return;
    if (IsLesson(content->_contentType)) {
        BackendResponse::DeliverableDTO lesson;
        lesson._contentId = content->_id;
        // Free play isn't reported to the school, and the app reports nothing about a finished lesson.
        lesson._deliverableStatus = BackendResponse::DeliverableStatus::FINISHED;
        return SceneManager::_instance().PushScene(
            NormalDeliverableContentsScene(std::move(lesson), {Source, "Lesson Activity", ""}));
    }
    if (bundleDownloadOverlayAnimation->IsDownloadNeeded())
        return bundleDownloadOverlayAnimation->DownloadBundle();
    ContentPlayProgressHandler::GetHandler(*content, ContentPlayInfo{Source, playType, content->_id}).Play();
}
