#include "games/pet_chase/game_manager.h"
#include "core/arabic/rtl_text.h"
#include "engine/ui/input.h"

namespace pet_chase {

COMPONENT(PetchaseHandleBehaviour);
COMPONENT(PetChaseGameManager);

constexpr std::string_view MusicOffKey = "Music";

/// Arabic counts 5 metres in one form, 50 in another, and 500 in a third.
static std::string InMetres(int metres)
{
    const int rest = metres % 100;
    const char* unit = rest < 3 ? "KEY_PET_HUNDRED_METRES" : rest < 11 ? "KEY_PET_FEW_METRES" : "KEY_PET_METRES";
    return std::to_string(metres) + " " + RtlText::LookUp(unit);
}

// ---- the adapter ----

void PetchaseHandleBehaviour::OnStart()
{
    GameAdapter::OnStart();
    _currentGameplayObj = &Copy(*PetChaseGame, &Owner());
    if (IsRestart()) // then there is no splash header, and the run begins at once
        _currentGameplayObj->Get<PetChaseGameManager>()->StartGame();
}

void PetchaseHandleBehaviour::ResetAndRestart()
{
    if (isGameQuitted)
        return;
    _currentGameplayObj->Destroy();
    _currentGameplayObj = &Copy(*PetChaseGame, &Owner());
    LoadSplashHeader();
}

int PetchaseHandleBehaviour::HeaderScore() const
{
    return _currentGameplayObj->Get<PetChaseGameManager>()->WholeMetres();
}

// ---- a run ----

void PetChaseGameManager::OnStart()
{
    _screenshakeToggle->SetSilently(GameStore::GetInt(ScreenshakeKey) == 1);
    _musicToggle->SetSilently(GameStore::GetInt(MusicOffKey) == 0);
}

void PetChaseGameManager::StartGame()
{
    if (IsRunning())
        return;
    levelSpawner->StartSpawning();
    _startPanel->SetTrigger("Hide");
    _gamePanel->SetBool("Show", true);
    _tip->SetTrigger("Show tip");
    After(1.6f, [this] { TipSound(); });
    GameAudio().PlayPrimarySFXSound(_buttonAudio);
    Adapter().SwitchHud();
}

void PetChaseGameManager::OnFrame()
{
    if (IsRunning() && !paused) {
        _meters += Time::Frame() * _dogSpeed;
        Adapter().ShowScore();
    }
    if (IsRunning() && Time::Scale > 0 && Input::TakeBackKey())
        Start(Restart());
}

void PetChaseGameManager::PetDied()
{
    if (!IsRunning())
        return;
    if (!_hearts.empty()) {
        _hearts.at(0)->SetTrigger("Hide");
        _hearts.erase(_hearts.begin());
    }
    GameAudio().PlayPrimarySFXSound(_deathSound);
    if (--_petCount == 0)
        EndGame();
}

void PetChaseGameManager::EndGame()
{
    _gamePanel->SetBool("Show", false);
    _gameOverPanel->SetTrigger("Game over");
    SetScore();
    Adapter().ShowGameOver(WholeMetres(), {._again = While(this, [this] { Continue(); })});
}

void PetChaseGameManager::SetScore()
{
    GameStore::Raise(BestDistanceKey, WholeMetres());
    _distText->SetText(InMetres(WholeMetres()));
    _bestText->SetText(InMetres(GameStore::GetInt(BestDistanceKey)));
}

void PetChaseGameManager::Continue()
{
    GameAudio().PlayPrimarySFXSound(_buttonAudio);
    Start(Restart());
}

Routine PetChaseGameManager::Restart()
{
    _transition->SetTrigger("Fade in");
    co_await Seconds(1 / 3.0f);
    Adapter().ResetAndRestart();
}

void PetChaseGameManager::TipSound() { GameAudio().PlaySecondarySFXSound(_tipSound); }
void PetChaseGameManager::OpenCloseSettings()
{
    _settings->SetBool("Show settings", !_settings->Bool("Show settings"));
}
void PetChaseGameManager::ToggleScreenshake(bool on) { GameStore::Set(ScreenshakeKey, on ? 1 : 0); }
void PetChaseGameManager::ToggleMusic(bool on) { GameStore::Set(MusicOffKey, on ? 0 : 1); }

}
