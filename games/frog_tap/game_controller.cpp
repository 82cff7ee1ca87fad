#include "games/frog_tap/game_controller.h"
#include "engine/motion/animator.h"
#include "games/frog_tap/player_control.h"
#include "games/frog_tap/scenery.h"
#include "games/host/sound/audio_controller.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "games/kit/timed_hand.h"

namespace frog_tap {

COMPONENT(FrogTapSplash);
COMPONENT(GameController);

constexpr std::string_view Flies = "Flies";

void GameController::OnStart()
{
    constexpr float HalfWall = 0.155f;
    const Rectangle field = _cameraControl->GetBounds();
    _leftWall->SetPosition({field._x - HalfWall, 0, 0});
    _rightWall->SetPosition({field._x + field._width + HalfWall, 0, 0});
    for (Object* spikes : {&*_topSpikes, &*_bottomSpikes})
        spikes->SetPosition(spikes->Position() * _cameraControl->Adjustment());
    _txtScore->SetValue(0);
    ShowFlies();
}

void GameController::StartGame()
{
    _menuMain->Hide();
    _menuGame->Show();
    _panelInstructions->ResetTrigger("Hide");
    _panelInstructions->SetShown(_showInstructions);
    if (_showInstructions && _timeInstructions > 0)
        _hidingInstructions = After(_timeInstructions, [this] { HideGameInstructions(); });
    _playerControlScript->EnableCharacter();
}

bool GameController::TapAt(bool isMomentToTap) const
{
    TimedHand* hand = _panelInstructions->Owner().GetBelow<TimedHand>();
    return hand && hand->TapAt(isMomentToTap);
}

void GameController::HideGameInstructions()
{
    Stop(_hidingInstructions);
    if (_panelInstructions->IsShown())
        _panelInstructions->SetTrigger("Hide");
}

void GameController::IncreaseScore()
{
    _txtScore->SetValue(++_score);
    BaseGameBehaviour::KeepResult(_score);
}

void GameController::ShowFlies() { _txtFlies->SetValue(GameStore::GetInt(Flies)); }

void GameController::IncreaseFlies(int fliesToAdd)
{
    GameStore::Add(Flies, fliesToAdd);
    ShowFlies();
    GameAudio().PlayEffect(_flySFX, 0.7f);
}

bool GameController::SpendFlies(int price)
{
    if (GameStore::GetInt(Flies) < price) {
        GameAudio().PlayEffect(_noEnoughFliesSFX);
        return false;
    }
    GameStore::Add(Flies, -price);
    ShowFlies();
    return true;
}

void GameController::GameOver()
{
    constexpr float ShakeSeconds = 0.5f;
    _cameraShake->Shake(ShakeSeconds);
    _menuGame->Hide();
    if (GameStore::Raise(GameConstants::KeyOfGame(GameConstants::HIGHSCORE), _score) && _score > 0)
        AudioController::Current().PlayVictoryMsg();
    // Wait for the end of the shake: the popup stops time.
    After(ShakeSeconds + 0.3f, [this] {
        UIController::_uiController->OpenPopup(_score > 0 ? GamePopups::HighScore : GamePopups::GameOver, _score);
    });
}

// ---- menus ----

void GameController::PauseGame() { _menuPause->Show(); }
void GameController::RestartGame() { Start(ResetValues(true)); }
void GameController::GoHomeFromPauseMenu() { Start(ResetValues(false)); }

void GameController::OpenShopMenu()
{
    _menuMain->Hide();
    _menuShop->Show();
}

void GameController::GoHomeFromShop() { GoHomeFrom(*_menuShop); }
void GameController::CloseCreditsMenu() { GoHomeFrom(*_menuCredits); }

void GameController::GoHomeFrom(Object& menu)
{
    if (_menuGameOver->IsShown())
        return GoHomeFromGameOver();
    menu.Hide();
    _menuMain->Show();
}

void GameController::OnBackButtonPressed()
{
    if (_menuCredits->IsShown())
        CloseCreditsMenu();
    else if (_menuShop->IsShown())
        GoHomeFromShop();
    else if (_menuGameOver->IsShown())
        RestartGame();
    else if (_menuGame->IsShown())
        _menuPause->IsShown() ? ResumeGame() : PauseGame();
}

Routine GameController::ResetValues(bool playImmediately)
{
    Stop(_hidingInstructions);
    for (const Ref<Object>& menu : {_menuPause, _menuGame, _menuShop, _menuCredits, _menuGameOver})
        menu->Hide();
    _playerControlScript->DisableCharacter();
    _screenFade->Show();
    co_await Seconds(0.4f);

    _txtScore->SetValue(_score = 0);
    _levelManager->Restart();
    _playerControlScript->BackToStart();
    if (playImmediately)
        StartGame();
    else
        _menuMain->Show();
}

}
