#pragma once
#include "content/play/play_outcome.h"
#include "core/single/scene_singleton.h"
#include "core/vocabulary/enumerations.h"
#include "engine/sound/clip.h"
#include <optional>

namespace engine {
class Button;
}

/// Plays an activity (see activities/README.md) or an interactive book, whose packed object came in a bundle. At its
/// end the activity calls CommonGameHandler::instance()->GameFinished(3), with the number of stars.
class CommonGameHandler final : public SceneSingleton<CommonGameHandler> {
public:
    void StartGame(Object& gameObject, const GamePlayParams* inputParameters, SceneProgressDelegate progressListener);
    void GameFinished(int starsCount);
    void KeepStars(int starsCount); // call it once all is solved: from then on, leaving counts as finishing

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
    Ref<Object> tmpObj; // what CreateObj made last
    Ref<Object> curgame;

private:
    void OnStart() override;
    void Report(); // reports only once
    std::optional<int> _stars;
    Ref<Object> _variationObject; // what curgame is a copy of
    SceneProgressDelegate _progressListener;

    DESCRIBE(CommonGameHandler, SceneSingleton<CommonGameHandler>, _backButton, GameFinished, onBackSelected, onQuit,
             showQuitPopup, hideQuitPopup, HideBackButton, pauseGame, unpauseGame, restartGame, playBGmusic)
};
