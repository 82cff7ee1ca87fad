#include "games/wave_shooter/sas_game_controller.h"
#include "engine/text/numbers.h"
#include "games/host/ui_controller.h"
#include "games/wave_shooter/sas_enemy.h"
#include "games/wave_shooter/sas_item.h"
#include "shell/language/lang_resolver.h"
#include <algorithm>

namespace wave_shooter {

COMPONENT(SASGameController);

std::string Translated(std::string_view text)
{
    const LangResolver* table = FirstInScene<LangResolver>();
    return table ? table->GetMeaning(text) : std::string(text);
}

/// Writes the words into the display's text and into its shadow.
static void Write(const Object& display, const std::string& words)
{
    for (Text* text : display.GetAllBelow<Text>())
        text->SetText(words);
}

void SASGameController::OnStart()
{
    if (_playerObject) {
        _playerObject->SetSpawnArea(_spawnArea);
        _moveArea = _playerObject->_moveArea;
    }
    _digits = int(_scoreObject->Find<Text>("Text")->Written().size());
    if (_saveProgress)
        LoadProgress();
    if (_currentWave >= WaveCount() && _endlessMode._repeatCount == 0 && !_waves.empty()) {
        _endlessMode._repeatCount = _currentWave / WaveCount();
        _currentWave = _endlessMode._repeatFromWave + _currentWave % WaveCount();
    }
}

// ---- waves ----

void SASGameController::OnFrame()
{
    if (_isPaused)
        return;
    MoveParallax();
    if (!_waveIsCleared && _currentWave < WaveCount())
        RunWave(_waves.at(_currentWave));
}

void SASGameController::MoveParallax() const
{
    for (size_t i = 0; _playerObject && i < _parallaxObjects.size(); ++i)
        Put(*_parallaxObjects[i], -PlaceOf(_playerObject->Owner()) * _parallaxStrength / float(i + 1));
}

void SASGameController::RunWave(Wave& wave)
{
    for (Spawn& group : wave._spawns)
        if (group.IsDue(Time::Frame()))
            Create(group._spawnObject, &Owner(), group._spawnInside ? _moveArea.Anywhere() : PlaceBeyondAnEdge());
    if ((wave._spawnTimeTemp -= Time::Frame()) > 0 || FirstInScene<SASEnemy>())
        return;
    ++_currentWave;
    WaveCleared();
}

Point SASGameController::PlaceBeyondAnEdge() const
{
    constexpr float Beyond = 2;
    const float side = Random::Chance(0.5f) ? 1 : -1;
    if (Random::Chance(0.5f))
        return {side * (Beyond - _spawnArea._left), Random::Number(-_spawnArea._bottom, _spawnArea._bottom)};
    return {Random::Number(-_spawnArea._left, _spawnArea._left), side * (Beyond - _spawnArea._bottom)};
}

void SASGameController::WaveCleared()
{
    _waveIsCleared = true;
    const bool isPastTheEnd = _currentWave >= WaveCount();
    if (isPastTheEnd && (!_endlessMode._repeatAfterEnd || _endlessMode._repeatCount >= _endlessMode._repeatLimit)) {
        Start(Victory());
        return;
    }
    if (_saveProgress)
        SaveProgress();
    if (isPastTheEnd)
        return RepeatWave();
    Start(StartWave());
}

void SASGameController::RepeatWave()
{
    _currentWave = _endlessMode._repeatFromWave;
    ++_endlessMode._repeatCount;
    Start(StartWave());
}

int SASGameController::WaveNumber() const
{
    return _currentWave + 1 + (_endlessMode._repeatAfterEnd ? _endlessMode._repeatCount * WaveCount() : 0);
}

Routine SASGameController::StartWave()
{
    if (_waveMessageObject) {
        _waveMessageObject->Show();
        Write(*_waveMessageObject, std::to_string(WaveNumber()) + " " + Translated(_endlessMode._waveMessagePrefix));
        _waveMessageObject->Get<Animation>()->Play();
    }
    _waves.at(_currentWave).Prepare(_endlessMode._repeatCount * _endlessMode._spawnIncrease);
    AudioController::Current().PlayClip(_audioWave);
    co_await Seconds(0.5f);
    _waveIsCleared = false;
}

// ---- the end ----

Routine SASGameController::Victory()
{
    co_await Seconds(1);
    if (!_victoryScreen)
        co_return;
    _victoryScreen->Show();
    if (const auto animation = _victoryScreen->Get<Animation>())
        co_await Seconds(animation->Length({}));
    _victoryScreen->Hide();
    if (_saveProgress)
        ClearProgress();
    GameOver(true);
}

Routine SASGameController::Defeat()
{
    co_await Seconds(1);
    GameOver(false);
}

void SASGameController::GameOver(bool isWon)
{
    if (!_gameOverScreen || _isOver) // the ship may go down together with the last enemy
        return;
    _isOver = true;
    _gameOverScreen->Show();
    GameStore::Raise("SASHighscore", _score);
    UIController::_uiController->OpenPopup(GamePopups::GameOver, _score, _currentWave);
    if (const auto popup = FirstInScene<GameOverPopup>())
        isWon ? popup->Praise() : popup->OfferToGoOn();
    for (const Ref<Object>& control : {_optionsButton, _inventoryMenu})
        if (control)
            control->Hide();
}

// ---- score and pause ----

void SASGameController::AddScore(int addValue)
{
    _score += int(_scoreMultiplier * float(addValue));
    BaseGameBehaviour::KeepResult(_score, _currentWave);
    Write(*_scoreObject, Whole(_score, _digits));
}

void SASGameController::PauseGame()
{
    _isPaused = true;
    Time::Scale = 0;
}

void SASGameController::UnpauseGame()
{
    _isPaused = false;
    Time::Scale = _gameSpeed;
}

void SASGameController::ToggleOptions()
{
    // The time scale can't tell whether this game is paused: popups of the host change it, too.
    _isPaused ? UnpauseGame() : PauseGame();
    if (_optionsScreen) {
        _optionsScreen->SetShown(_isPaused);
        _optionsScreen->Send(_isPaused ? "GetInFocus" : "GetOutOfFocus");
    }
    if (_inventoryMenu)
        _inventoryMenu->Send(_isPaused ? "GetOutOfFocus" : "GetInFocus");
}

// ---- progress ----

void SASGameController::LoadProgress()
{
    _currentWave = std::max(GameStore::GetInt(Key("currentWave")), 0);
    _endlessMode._repeatCount = std::clamp(GameStore::GetInt(Key("repeatCount")), 0, _endlessMode._repeatLimit);
    _score = GameStore::GetInt(Key("score"));
    AddScore(0);
    if (SASPlayer* ship = _playerObject.Get()) {
        ship->_speed = GameStore::GetFloat(Key("speed"), ship->_speed);
        ship->_weaponIndex = std::max(std::min(GameStore::GetInt(Key("weapon")), ship->WeaponCount() - 1), 0);
        ship->SetWeapon(ship->_weaponIndex);
    }
    if (auto spawner = Get<SASSpawnItems>())
        spawner->_itemIndex = GameStore::GetInt(Key("itemIndex"), spawner->_itemIndex);
}

void SASGameController::SaveProgress() const
{
    if (!_playerObject || _playerObject->_health <= 0)
        return;
    GameStore::Set(Key("currentWave"), _currentWave);
    GameStore::Set(Key("repeatCount"), _endlessMode._repeatCount);
    GameStore::Set(Key("score"), _score);
    GameStore::Set(Key("speed"), _playerObject->_speed);
    GameStore::Set(Key("weapon"), _playerObject->_weaponIndex);
    if (const auto spawner = Get<SASSpawnItems>())
        GameStore::Set(Key("itemIndex"), spawner->_itemIndex);
}

void ForgetProgress(std::string_view stage)
{
    for (const char* word : {"currentWave", "repeatCount", "score", "speed", "weapon", "backgroundColor", "itemIndex"})
        GameStore::Delete(std::string(stage) + word);
}

}
