#include "games/submarine_runner/level_manager.h"
#include "engine/text/numbers.h"
#include "games/host/ui_controller.h"

namespace submarine_runner {

COMPONENT(GUIManager);
COMPONENT(LevelManager);
COMPONENT(InputManager);

void GUIManager::PlayTrigger(Ref<Object> arrow)
{
    if (_inPlayMode)
        return;
    _inPlayMode = true;
    arrow->Hide();
    Get<LevelManager>()->StartLevel();
}

void GUIManager::OnLateFrame()
{
    if (!_inPlayMode)
        return;
    _coinText->SetText(Whole(Get<LevelManager>()->CollectedCoins(), 4));
    _distanceText->SetText(Whole(Get<LevelGenerator>()->CurrentDistance(), 5));
}

void GUIManager::ShowCrashScreen(int distance) const
{
    UIController::_uiController->OpenPopup(GamePopups::GameOver, distance);
}

void LevelManager::OnCreate()
{
    SaveManager::Current().LoadData();
    SaveManager::Current().LoadMissionData();
    _missionManager->LoadData();
}

void LevelManager::StartLevel()
{
    _collectedCoins = 0;
    _crashedAt.reset();
    _playerManager->EnableSubmarine();
    _levelGenerator->StartToGenerate();
}

void LevelManager::CoinCollected(Point contactPoint)
{
    ++_collectedCoins;
    _levelGenerator->AddCoinParticle(contactPoint);
    _missionManager->CoinEvent(_collectedCoins);
    if (_collectedCoins % 100 == 0)
        AudioController::Current().PlayVictoryMsg();
}

void LevelManager::Collision(std::string_view collidedWith, Point contactPoint)
{
    _levelGenerator->AddExplosionParticle(contactPoint);
    _missionManager->CollisionEvent(collidedWith);
}

void LevelManager::StopLevel()
{
    _crashedAt = _levelGenerator->CurrentDistance();
    BaseGameBehaviour::KeepResult(*_crashedAt); // the child may leave before the crash screen
    _levelGenerator->StopGeneration(2);
    After(2.5f, [this] {
        LevelEnded();
        _guiManager->ShowCrashScreen(*_crashedAt);
    });
}

void LevelManager::LevelEnded()
{
    SaveStats();
    _missionManager->SaveData();
    _missionManager->LoadData();
}

void LevelManager::SaveStats() const
{
    SaveManager& saved = SaveManager::Current();
    saved._bestDistance = std::max(saved._bestDistance, _crashedAt.value_or(_levelGenerator->CurrentDistance()));
    saved._coinAmount += _collectedCoins;
    saved.SaveData();
}

void LevelManager::ReviveUsed()
{
    StopAll(); // or the crash screen would still open
    _crashedAt.reset();
    _playerManager->Revive();
    After(0.75f, [this] { _levelGenerator->ContinueGeneration(); });
}

void LevelManager::QuitToMain()
{
    StopAll();
    _playerManager->Reset();
    _levelGenerator->Reset();
    _powerupManager->Reset();
    _missionManager->SaveData();
}

void LevelManager::Restart()
{
    QuitToMain();
    StartLevel();
}

void LevelManager::SetPauseState(bool state)
{
    _playerManager->SetPauseState(state);
    _levelGenerator->SetPauseState(state);
    _powerupManager->SetPauseState(state);
}

// Only the release of the last finger is passed on. UpdateInput(false) makes a rising submarine dive, but a diving
// submarine rise. A second call would send the submarine up again.
void InputManager::HearDown(const PointerEvent&)
{
    if (!_wasPressed)
        _firstPress.Raise();
    _wasPressed = true;
    ++_fingers;
    _playerManager->UpdateInput(true);
}

void InputManager::HearUp(const PointerEvent&)
{
    if (--_fingers == 0)
        _playerManager->UpdateInput(false);
}

}
