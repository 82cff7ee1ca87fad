#pragma once
#include "backend/records/deliverables.h"
#include "content/play/play_outcome.h"
#include "core/vocabulary/content_play_info.h"
#include "engine/core.h"

namespace ContentPlayer {
class Player;
}

/// Plays one content item, decides what its outcome means, tells the school and leads the child back:
///
///     ContentPlayProgressHandler::GetHandler(lesson, item, info).Play();
///
/// It lives on an object of its own, which survives scene changes and goes when all is done. One content plays at a time
/// in the whole app: another Play meanwhile does nothing.
class ContentPlayProgressHandler : public Component {
public:
    using PlayInfo = std::optional<ContentPlayInfo>; // none: no statistics
    using DeliverableDTO = BackendResponse::DeliverableDTO;
    using DeliverableContent = BackendResponse::DeliverableContent;

    // ---- which handler, by where the content comes from; call Play() in the same frame ----
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& lesson, const DeliverableContent& item,
                                                  PlayInfo info);
    static ContentPlayProgressHandler& GetGRHandler(const DeliverableDTO& book, const DeliverableContent& item,
                                                    PlayInfo info);
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& deliverable, PlayInfo info); // as one content
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& game, PlayInfo info,
                                                  const GamePlayParams& paramsForGame);
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& content, PlayInfo info); // free play, archive
    static ContentPlayProgressHandler& GetBaselineHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetSummativeHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetAssessmentBankHandler(const std::string& assessmentId, PlayInfo info);

    /// Opens a lesson's or book's path; plays what is one content.
    static void PlayContentViaDeliverableDTO(const DeliverableDTO& deliverable);

    static bool IsPlaying(); // anything, anywhere in the app

    void Play();

private:
    DESCRIBE(ContentPlayProgressHandler, Component)
};
