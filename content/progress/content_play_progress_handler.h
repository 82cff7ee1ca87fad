#pragma once
#include "backend/client/outbox.h"
#include "content/play/player.h"
#include "content/progress/vain_tries.h"

class ISceneLoader;

/// Plays one content item, tells the school how it ended, and takes the child back:
///
///     ContentPlayProgressHandler::GetHandler(lesson, item, info).Play();
///
/// The handler has an object of its own, which survives scene changes and is destroyed when everything is done. In the
/// whole app only one content is played at a time: if you call Play() while another one runs, nothing happens.
class ContentPlayProgressHandler : public Component {
public:
    /// Describes the play for the statistics; if empty, nothing is sent to them.
    using PlayInfo = std::optional<ContentPlayInfo>;
    using DeliverableDTO = BackendResponse::DeliverableDTO;
    using DeliverableContent = BackendResponse::DeliverableContent;

    // ---- making a handler ----
    // Choose the function by where the content comes from. Call Play() in the same frame. If you don't, the handler
    // destroys itself: nothing else would remove it, because it survives scene changes.
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& lesson, const DeliverableContent& item,
                                                  PlayInfo info);
    static ContentPlayProgressHandler& GetGRHandler(const DeliverableDTO& book, const DeliverableContent& item,
                                                    PlayInfo info);
    /// For assigned work that is a single content, not a lesson or book.
    static ContentPlayProgressHandler& GetHandler(const DeliverableDTO& deliverable, PlayInfo info);
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& game, PlayInfo info,
                                                  const GamePlayParams& paramsForGame);
    /// For content from free play or the archive.
    static ContentPlayProgressHandler& GetHandler(const ContentMetadata& content, PlayInfo info);
    static ContentPlayProgressHandler& GetBaselineHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetSummativeHandler(const ContentMetadata& assessment, PlayInfo info);
    static ContentPlayProgressHandler& GetAssessmentBankHandler(const std::string& assessmentId, PlayInfo info);
    static ContentPlayProgressHandler& GetListeningTemplateHandler(const ContentMetadata& content);

    /// If the assigned work is a single content, plays it. If it is a lesson or book, opens its path: the screen with a
    /// card for each item.
    static void PlayContentViaDeliverableDTO(const DeliverableDTO& deliverable);

    static bool IsPlaying() { return bool(_playing); } // true while any content is played, anywhere in the app

    void Play();

    // ---- to play content with a handler class of your own: New<MyHandler>({content, …}).Play() ----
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
    /// Says how the answers are reported if the content is an assessment.
    struct AssessmentReport {
        AssessmentType _type;
        std::string_view _playType; // the type of content, for the statistics
        bool _ignoresUpdates = false;
    };
    virtual std::optional<AssessmentReport> ReportOfAssessment() const { return {}; }
    virtual void OnPlayStarted() {}
    /// Returns the message that tells the school that the item is done; nothing if the school isn't told. As soon as
    /// the item is done, the outbox stores this message, so it isn't lost if the app ends.
    virtual std::optional<RequestMessage> ReportOfResult() const { return {}; }
    void KeepResult(); // stores the message of ReportOfResult() in the outbox, or updates it there
    bool IsResultKept() const { return bool(_result); }
    /// Called when the play has ended. Other content can be played now. Every override has to call GoBack(), GoOn() or
    /// Destroy() in the end, but it may wait for the school's answer first.
    virtual void OnOutcome(GameplayProgress progress, const GamePlayParams* miniGameParameters);
    virtual void OnFailure(ErrorType error);                // called if the content can't be played; tells the child
    virtual std::unique_ptr<ISceneLoader> GetScene() const; // the scene that opens after a failure

    // Both functions destroy the handler. If the child is already on another screen, they do nothing else.
    void GoBack();                 // takes the child back to where the play was started
    void GoOn(const Action& lead); // calls `lead`, which has to open another scene
    int64_t SecondsPlayed() const;

    ContentPlayer::PlayRequest _request;
    std::optional<DeliverableDTO> _deliverableDto; // the assigned work that the content belongs to
    int64_t _timeSpent = 0; // seconds from the start of the play until the child was done or left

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
    int64_t _beganAt = 0; // when the play began, in whole seconds

    std::optional<VainTries> _vainTries; // counts failed tries; only for assigned work that isn't done yet
    /// How many failed tries an error in this play counts for: 1 if the item may work another time, VainTries::Enough
    /// if it never will. 0 if there was no error.
    float _triesInVain = 0;
    /// The time at which the child began to wait for the item to show. Empty if the child isn't waiting.
    std::optional<double> _awaitedSince;

    static inline Ref<ContentPlayProgressHandler> _playing;

    DESCRIBE(ContentPlayProgressHandler, Component)
};
