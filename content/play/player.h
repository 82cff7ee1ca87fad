#pragma once
#include "content/play/gameplay_engine.h"
#include "core/bundles/ab_download_manager.h"
#include "core/vocabulary/content_play_info.h"

namespace ContentPlayer {

struct PlayRequest {
    ContentMetadata _content;
    std::optional<GamePlayParams> _paramsForGame;
    bool _isCompletedBefore = false;
    std::optional<BackendResponse::DeliverableContent> _deliverableContent; // the item of a lesson or book
    std::optional<ContentPlayInfo> _info;
};

/// Plays one content item: fetches its bundle if it needs one, opens the scene for its type, and passes the outcome on.
/// Each play request ends in exactly one outcome or failure. If the child is led elsewhere meanwhile, there may be
/// none, and the player's object is destroyed.
class Player final : public Component {
public:
    Event<const ContentMetadata&, ContentPlayFailReason, ErrorType> _contentPlayFailureEvent;
    Event<const ContentMetadata&, GameplayProgress, int, const GamePlayParams*> _contentPlayProgressEvent;

    void PlayContent(PlayRequest request, GameplayEngine::PlayStartListener runningObject);

    /// Leads back to where the play was started. Does nothing if the child has gone elsewhere already.
    void UnloadContentScene();
    bool IsContentSceneOnTop() const; // false if the child has been led elsewhere

    static inline std::optional<ContentPlayInfo> _contentPlayInfo; // of what plays now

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
    bool _isPlaying = false; // until the outcome or failure
    Ref<GameplayEngine> _gameplay;

    // The bundle of the latest play; the next play closes it. Never destroyed, as its files are gone already when the
    // program ends and destroys its static objects.
    static inline Bundle& _bundle = *new Bundle;

    DESCRIBE(Player, Component)
};

}
