#include "backend/services/metadata_service.h"
#include "content/progress/progress_handlers.h"

using BackendResponse::DeliverableStatus;
using ContentPlayer::PlayRequest;

/// An item that the app doesn't know keeps only its id: playing it fails, and the child is told.
static ContentMetadata Known(const ContentMetadata* content, const std::string& id)
{
    return content ? *content : ContentMetadata(id, {}, "");
}

static PlayRequest ToPlay(const BackendResponse::DeliverableContent& item, bool isCompletedBefore,
                          std::optional<ContentPlayInfo> info)
{
    const std::string& id = item._contentId;
    const ContentMetadata* content = Metadata().GetContentMetadata(std::string_view(id));
    return {Known(content, id), {}, isCompletedBefore, item, std::move(info)};
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetHandler(const DeliverableDTO& lesson,
                                                                   const DeliverableContent& item, PlayInfo info)
{
    if (item._status == ContentProgress::COMPLETED || item._contentType() == ContentType::WordsGames)
        return New<LessonProgressIgnoreHandler>(ToPlay(item, true, std::move(info)), lesson);
    return New<LessonProgressUpdateHandler>(ToPlay(item, false, std::move(info)), lesson);
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetGRHandler(const DeliverableDTO& book,
                                                                     const DeliverableContent& item, PlayInfo info)
{
    if (item._status == ContentProgress::COMPLETED || IsClosed(book._deliverableStatus))
        return New<GRContentProgressIgnoreHandler>(ToPlay(item, true, std::move(info)), book);
    return New<GRContentProgressHandler>(ToPlay(item, false, std::move(info)), book);
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetHandler(const DeliverableDTO& deliverable, PlayInfo info)
{
    const DeliverableStatus status = deliverable._deliverableStatus;
    const bool isClosed = IsClosed(status);
    PlayRequest request{Known(deliverable._contentMetadata(), deliverable._contentId),
                        {},
                        isClosed || status == DeliverableStatus::ARCHIVED,
                        {},
                        std::move(info)};
    if (isClosed)
        return New<DeliverableProgressIgnoreHandler>(std::move(request), deliverable);
    return New<DeliverableProgressUpdateHandler>(std::move(request), deliverable);
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetHandler(const ContentMetadata& game, PlayInfo info,
                                                                   const GamePlayParams& paramsForGame)
{
    return New<MiniGamePlayProgressHandler>(
        {game, MiniGamePlayProgressHandler::WithUnheard(paramsForGame), true, {}, std::move(info)});
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetHandler(const ContentMetadata& content, PlayInfo info)
{
    return New<ArchiveProgressIgnoreHandler>({content, {}, true, {}, std::move(info)});
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetBaselineHandler(const ContentMetadata& assessment,
                                                                           PlayInfo info)
{
    return New<BaselinePlayProgressHandler>({assessment, {}, false, {}, std::move(info)});
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetSummativeHandler(const ContentMetadata& assessment,
                                                                            PlayInfo info)
{
    return New<SAPlayProgressHandler>({assessment, {}, false, {}, std::move(info)});
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetAssessmentBankHandler(const std::string& assessmentId,
                                                                                 PlayInfo info)
{
    ContentMetadata assessment(assessmentId, ContentType::Assessment, "");
    assessment._contentCategory = Enumerations::Category::Language_Literacy;
    return New<AssessmentBankPlayProgressHandler>({std::move(assessment), {}, false, {}, std::move(info)});
}

ContentPlayProgressHandler& ContentPlayProgressHandler::GetListeningTemplateHandler(const ContentMetadata& content)
{
    return New<ListeningTemplateContentProgressHandler>({content, {}, false, {}, {}});
}

void ContentPlayProgressHandler::PlayContentViaDeliverableDTO(const DeliverableDTO& deliverable)
{
    const ContentMetadata* content = deliverable._contentMetadata();
    const ContentType type = content ? content->_contentType : ContentType{};
    if (IsGuidedReading(type))
        SceneManager::_instance().PushScene(GRDeliverableContentsScene(deliverable, {}));
    else if (IsLesson(type))
        SceneManager::_instance().PushScene(NormalDeliverableContentsScene(deliverable, {}));
    else
        GetHandler(deliverable, {}).Play();
}
