#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"
#include "core/vocabulary/enumerations.h"
#include "engine/sound/clip.h"
#include <optional>

namespace engine {
class Button;
}

/// Plays an activity (see activities/README.md) or an interactive book. Both are packed objects (prefabs in JSON) from
/// a bundle. When the child has finished, the activity or book has to call GameFinished() with the number of stars.
class CommonGameHandler final : public SceneSingleton<CommonGameHandler> {
public:
    void StartGame(Object& gameObject, const GamePlayParams* inputParameters, SceneProgressDelegate progressListener);
    void GameFinished(int starsCount);
    /// Call this as soon as the child has solved everything. If the child leaves after that, the activity still counts
    /// as finished.
    void KeepStars(int starsCount);

    // ---- leaving ----
    void onBackSelected();
    void onQuit();
    void showQuitPopup();
    void hideQuitPopup();
    void HideBackButton();
    Ref<Button> _backButton;

    // ---- while it runs ----
    void pauseGame();
    void unpauseGame();
    void restartGame();
    void playBGmusic(Clip clip);
    Object& CreateObj(const Object& original, float x, float y, Object* parent);
    GameplayState _gameState{};
    Ref<Object> tmpObj;  // the object that CreateObj made last
    Ref<Object> curgame; // the running activity

private:
    void OnStart() override;
    void Report(); // does nothing if the outcome has been reported already
    std::optional<int> _stars;
    Ref<Object> _variationObject; // the packed object of which curgame is a copy
    SceneProgressDelegate _progressListener;

    DESCRIBE(CommonGameHandler, SceneSingleton<CommonGameHandler>, _backButton, GameFinished, onBackSelected, onQuit,
             showQuitPopup, hideQuitPopup, HideBackButton, pauseGame, unpauseGame, restartGame, playBGmusic)
};
