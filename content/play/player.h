#pragma once
#include "content/play/gameplay_engine.h"
#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_play_info.h"

namespace ContentPlayer {

struct PlayRequest {
    ContentMetadata _content;
    std::optional<GamePlayParams> _paramsForGame;
    bool _isCompletedBefore = false;
    /// The school's record of this item in a lesson or book; empty for other content.
    std::optional<BackendResponse::DeliverableContent> _deliverableContent;
    std::optional<ContentPlayInfo> _info;
};

/// Plays one content item. It fetches the item's bundle, if there is one, opens the scene for this type of content, and
/// passes on the outcome.
///
/// Each call of PlayContent() leads to one event: _contentPlayProgressEvent or _contentPlayFailureEvent. There are two
/// exceptions. The child may leave before the item's files have come, or the item itself may open another screen of the
/// app. In these cases, the player's object is destroyed without an event.
class Player final : public Component {
public:
    Event<const ContentMetadata&, ContentPlayFailReason, ErrorType> _contentPlayFailureEvent;
    Event<const ContentMetadata&, GameplayProgress, int, const GamePlayParams*> _contentPlayProgressEvent;

    void PlayContent(PlayRequest request, GameplayEngine::PlayStartListener runningObject);

    /// Takes the child back to where the play was started. Does nothing if the child is already somewhere else in the
    /// app.
    void UnloadContentScene();
    bool IsContentSceneOnTop() const; // false if the child is already somewhere else in the app

    /// For the statistics; describes the content that is being played.
    static inline std::optional<ContentPlayInfo> _contentPlayInfo;

private:
    void OnCreate() override;
    void OnDestroy() override;
    void UnloadBundleOfPreviousGamePlay();
    void OnBundleDownloadProgress(const ABDownloadProgress& download);
    void PlayUsingBundle();
    void FetchFiles(const std::string& packedObject, Action then);
    void PlayFrom(const Bundle& bundle);
    void StartPlayingContent(Object* contentObject);
    void OnContentPlayProgress(GameplayProgress progress, int stars, const GamePlayParams* miniGameParameters);
    void GiveUp();
    void Fail(bool mayWorkLater = false);

    PlayRequest _request;
    GameplayEngine::PlayStartListener _runningObject;
    bool _isWaitingForBundle = false;
    bool _isPlaying = false; // true until one of the two events is raised
    Ref<GameplayEngine> _gameplay;

    // The bundle of the latest play. It stays open until the next play. It is made with `new` and never deleted: the
    // destructor of a bundle uses other static objects, which may be gone already when the program ends.
    static inline Bundle& _bundle = *new Bundle;

    DESCRIBE(Player, Component)
};

}
