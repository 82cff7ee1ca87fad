#include "games/airplane_runner/qs_game_manager.h"
#include "engine/draw/camera.h"
#include "games/airplane_runner/qs_airplane_game_behaviour.h"
#include "games/host/screens/game_popups.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace airplane_runner {

COMPONENT(QSGameManager);
COMPONENT(QSSoundManager);

void QSGameManager::SetCameraProp()
{
    Camera& camera = *Camera::Main();
    camera.Owner().SetPosition({0, -0.7095f, -10});
    camera._size = 4.41f;
}

void QSGameManager::OnFrame()
{
    if (GameStore::Raise(QSConstants::HIGH_SCORE, _score))
        BaseGameBehaviour::KeepResult(_score);
    ShowGroups();
    if (IsPlaying() && !std::exchange(_createdPlayer, true)) {
        CopyTo(*_player, &Owner(), _startPoint);
        _busyGame = true;
    }
    if (IsOver() && !std::exchange(_soundGameOver, true)) {
        Sounds().BgMusicGameOver();
        if (!_gameTimeUp)
            ShowGameOver();
    }
}

void QSGameManager::ShowGroups()
{
    if (_splash)
        _splash->SetShown(!_startGame);
    if (_hud)
        _hud->SetShown(IsPlaying());
}

void QSGameManager::OnPhysicsStep()
{
    if (!IsPlaying())
        return;
    _gameBehaviour->ShowScore(_score);
    _coinCounter->SetValue(_coinCount);
    _healthCounter->SetValue(_healtCount);
}

void QSGameManager::ShowGameOver()
{
    const int best = GameStore::GetInt(QSConstants::HIGH_SCORE);
    _gameBehaviour->clearAllGeneratedObjects();
    auto& popup = UIManager::LoadUI<HighScorePopup>(true);
    popup.SetScorePicture(_gameBehaviour->ScorePicture());
    popup.Populate(best, _score, While(this, [this, best] { _gameBehaviour->Finish(best); }),
                   While(this, [this] { _gameBehaviour->Restart(); }));
}

}
