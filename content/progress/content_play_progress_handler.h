#pragma once
#include "backend/client/outbox.h"
#include "content/play/player.h"
#include "content/progress/vain_tries.h"

class ISceneLoader;

/// Plays one content item, decides what its outcome means, tells the school and leads the child back:
///
///     ContentPlayProgressHandler::GetHandler(lesson, item, info).Play();
///
/// It lives on an object of its own, which survives scene changes and goes when all is done. One content plays at a
/// time in the whole app: another Play meanwhile does nothing.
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
    static ContentPlayProgressHandler& GetListeningTemplateHandler(const ContentMetadata& content);

    /// Opens a lesson's or book's path; plays what is one content.
    static void PlayContentViaDeliverableDTO(const DeliverableDTO& deliverable);

    static bool IsPlaying() { return bool(_playing); } // anything, anywhere in the app

    void Play();

    // ---- for handlers of other kinds of content: New<MyHandler>({content, …}).Play() ----
    template <class T>
    static T& New(ContentPlayer::PlayRequest request, std::optional<DeliverableDTO> deliverable = {})
    {
        Object& place = Make("Play", nullptr);
        place.SurviveScenes();
        T& handler = place.Add<T>();
        handler._request = std::move(request);
        handler._deliverableDto = std::move(deliverable);
        return handler;
    }

protected:
    /// Who reports the answers if the content is an assessment.
    struct AssessmentReport {
        AssessmentType _type;
        std::string_view _playType; // for the statistics
        bool _ignoresUpdates = false;
    };
    virtual std::optional<AssessmentReport> ReportOfAssessment() const { return {}; }
    virtual void OnPlayStarted() {}
    /// What the school is to know once the item is done. It is kept for the school from then on, whatever comes before
    /// the outcome.
    virtual std::optional<RequestMessage> ReportOfResult() const { return {}; }
    void KeepResult(); // as it is now
    bool IsResultKept() const { return bool(_result); }
    /// By now the next play is allowed. Both end with GoBack(), GoOn() or Destroy(), perhaps after an answer of the
    /// school.
    virtual void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters);
    virtual void OnFailure(ErrorType error);                // the child is told
    virtual std::unique_ptr<ISceneLoader> GetScene() const; // where a play that failed leads

    void GoBack();                 // to where the play was started
    void GoOn(const Action& lead); // to another scene. Both leave a child alone that was led away
    int64_t SecondsPlayed() const;

    ContentPlayer::PlayRequest _request;
    std::optional<DeliverableDTO> _deliverableDto; // the lesson or book
    int64_t _timeSpent = 0;                        // seconds, until the result was kept or the play ended

private:
    void OnCreate() override;
    void OnStart() override;
    void OnDestroy() override;
    void PlayStarted(Object& playingObject);
    void PlayerOnContentPlayProgressEvent(GameplayProgress progress, const GamePlayParams* miniGameParameters);
    void PlayerOnContentPlayFailureEvent(ErrorType error);
    void AllowNextPlay();
    void NoteDone();
    void NoteTrouble(bool isCertain);
    void NoteAwaited(bool isAwaited);
    void NoteIfInVain();
    Ref<ContentPlayer::Player> _player;
    Outbox::Held _result;
    bool _wasPlayed = false;
    bool _hasBegun = false;
    int64_t _beganAt = 0; // whole seconds

    std::optional<VainTries> _vainTries; // of assigned work, as long as it is undone
    float _triesInVain = 0;              // as which this one counts, if the child leaves now
    std::optional<double> _awaitedSince; // none: it can be seen

    static inline Ref<ContentPlayProgressHandler> _playing;

    DESCRIBE(ContentPlayProgressHandler, Component)
};
