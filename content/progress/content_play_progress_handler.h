#pragma once
#include "backend/client/outbox.h"
#include "content/play/player.h"
#include "content/progress/vain_tries.h"

class ISceneLoader;

/// Plays one content item, decides what its outcome means, tells the school and leads the child back:
///
///     ContentPlayProgressHandler::GetHandler(lesson, item, info).Play();
///
/// It has an object of its own, which survives scene changes and is destroyed when all is done. Only one content plays
/// at a time in the whole app: calling Play() meanwhile does nothing.
class ContentPlayProgressHandler : public Component {
public:
    using PlayInfo = std::optional<ContentPlayInfo>; // without it, no statistics are sent
    using DeliverableDTO = BackendResponse::DeliverableDTO;
    using DeliverableContent = BackendResponse::DeliverableContent;

    // ---- making a handler ----
    // Which one you need depends on where the content comes from. Call Play() in the same frame.
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& lesson, const DeliverableContent& item,
                                                  PlayInfo info);
    static ContentPlayProgressHandler& GetGRHandler(const DeliverableDTO& book, const DeliverableContent& item,
                                                    PlayInfo info);
    /// For a deliverable that is a single content.
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& deliverable, PlayInfo info);
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& game, PlayInfo info,
                                                  const GamePlayParams& paramsForGame);
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& content, PlayInfo info); // free play, archive
    static ContentPlayProgressHandler& GetBaselineHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetSummativeHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetAssessmentBankHandler(const std::string& assessmentId, PlayInfo info);
    static ContentPlayProgressHandler& GetListeningTemplateHandler(const ContentMetadata& content);

    /// Opens the path of a lesson or book; plays anything that is a single content.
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
    /// Which handler reports the answers if the content is an assessment.
    struct AssessmentReport {
        AssessmentType _type;
        std::string_view _playType; // for the statistics
        bool _ignoresUpdates = false;
    };
    virtual std::optional<AssessmentReport> ReportOfAssessment() const { return {}; }
    virtual void OnPlayStarted() {}
    /// The report for the school once the item is done. The outbox keeps it from then on, whatever happens before the
    /// outcome.
    virtual std::optional<RequestMessage> ReportOfResult() const { return {}; }
    void KeepResult(); // stores the present report, or updates the stored one
    bool IsResultKept() const { return bool(_result); }
    /// When these are called, the next play is already allowed. Both must end with GoBack(), GoOn() or Destroy(),
    /// perhaps after an answer of the school.
    virtual void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters);
    virtual void OnFailure(ErrorType error);                // tells the child
    virtual std::unique_ptr<ISceneLoader> GetScene() const; // where to go after a play that failed

    // If the child has been led elsewhere meanwhile, these two leave it there.
    void GoBack();                 // to where the play was started
    void GoOn(const Action& lead); // calls `lead`, which opens another scene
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

    std::optional<VainTries> _vainTries; // counts failed tries of assigned work that isn't done yet
    float _triesInVain = 0;              // how many failed tries this play counts as if the child leaves now
    std::optional<double> _awaitedSince; // since when the child has waited for the item to show; empty once it shows

    static inline Ref<ContentPlayProgressHandler> _playing;

    DESCRIBE(ContentPlayProgressHandler, Component)
};
