#include "games/coin_frenzy/game_controller.h"
#include "engine/draw/camera.h"
#include "engine/motion/animation.h"
#include "engine/scene/tried.h"
#include "engine/text/text.h"
#include "games/coin_frenzy/things.h"
#include "games/host/screens/count_down.h"
#include "games/host/screens/game_headers.h"
#include "games/kit/chance.h"
#include "shell/language/localized_text.h"
#include "shell/screens/ui_manager.h"
#include <utility>

namespace CoinFrenzyGame {

COMPONENT(CFGGameController);

// ---- the beginning ----

void CFGGameController::OnStart()
{
    GameConstants::CURRENT_GAME = "CF";
    GameAdapter::OnStart();
    if (IsRestart())
        StartGame();
}

void CFGGameController::StartGame()
{
    if (_playObject->IsOn())
        return;
    GameAudio().PlayPrimarySFXSound(_clickSfx);
    _splashObject->Hide();
    _playObject->Show();
    const Camera& camera = *Camera::Main();
    gameAreaLimits = {camera.FromPart({0, 0, 0})._x + sideMargin, topLimit, camera.FromPart({1, 1, 0})._x - sideMargin,
                      bottomLimit};
    playerObject->Owner().SetPosition(startPosition->Position());
    SetControlMode(UserControlMode::Touch);
    SwitchHud();
    Start(Begin());
}

Routine CFGGameController::Begin()
{
    co_await Tried(Teach());
    if (isGameQuitted)
        co_return;
    UIManager::LoadUI<CountDown>(true).Show(3, While(this, [this] {
                                                UIManager::DestroyUI<CountDown>();
                                                GameAudio().PlayMusic(_backgroundMusic);
                                                SetUpRun();
                                            }));
}

void CFGGameController::SetUpRun()
{
    _isRunning = true;
    UpdateScore();
    if (gamePlayHeader)
        gamePlayHeader->SetLevel(currentLevel + 1);
    StartSpawning();
}

void CFGGameController::OnFrame()
{
    if (score > scoreCount) {
        scoreCount = Lerp(scoreCount, score, std::min(1.f, Time::Frame() * 10));
        UpdateScore();
    }
    startDelay -= Time::Frame();
    if (startDelay <= 0 && !isGameOver && playerObject && playerObject->IsShown())
        Steer();
}

// ---- what appears ----

void CFGGameController::StartSpawning()
{
    struct Pace {
        int _enemyMin, _enemyMax;
        float _enemyLimitDelay;
    };
    constexpr Pace ByDifficulty[] = {{5, 10, 30}, {4, 9, 20}, {3, 8, 10}};
    const Pace pace = ByDifficulty[std::min(int(_difficultyLevel), 2)];

    Start(Repeat(1, 3, [this] { SpawnOneOf(items); }));
    SpawnEnemy();
    After(1, [this] { SpawnEnemy(); });
    Start(Repeat(pace._enemyMin, pace._enemyMax, [this] { SpawnEnemy(); }));
    _risingLimit = Every(pace._enemyLimitDelay, [this] { IncreaseDifficulty(); });
}

Routine CFGGameController::Repeat(int leastSeconds, int belowSeconds, Action spawn)
{
    for (;;) {
        co_await Seconds(float(Random::Whole(leastSeconds, belowSeconds)));
        spawn();
    }
}

Object* CFGGameController::SpawnOneOf(const std::vector<Spawn>& table)
{
    const std::vector<Spawn> slots = GameKit::Weighted(table, &Spawn::spawnChance);
    if (slots.empty())
        return nullptr;
    const Object& kind = *GameKit::OneOf(slots).spawnObject;
    return &CopyTo(kind, _playObject.Get(), gameAreaLimits.Anywhere(), kind.Rotation());
}

void CFGGameController::SpawnEnemy()
{
    if (Object* enemy = enemyCount < _enemyLimit ? SpawnOneOf(enemies) : nullptr) {
        enemy->Get<CFGEnemy>()->SetGameAreaLimits(gameAreaLimits);
        ++enemyCount;
    }
}

void CFGGameController::DecrementEnemyCount()
{
    --enemyCount;
    SpawnEnemy();
}

// ---- score and levels ----

void CFGGameController::ChangeScore(int amount)
{
    score += scoreMultiplier * float(amount);
    UpdateScore();
}

void CFGGameController::UpdateScore()
{
    const auto endOf = [this](int level) { return level < 0 ? 0.f : float(levels.at(size_t(level)).scoreToNextLevel); };
    ShowScore();
    if (score >= endOf(currentLevel))
        LevelUp();
    if (progressCanvas)
        progressCanvas->SetSilently((scoreCount - endOf(currentLevel - 1)) /
                                    (endOf(currentLevel) - endOf(currentLevel - 1)));
}

void CFGGameController::LevelUp()
{
    if (currentLevel + 1 >= int(levels.size()))
        return;
    ++currentLevel;
    if (gamePlayHeader)
        gamePlayHeader->SetLevel(currentLevel + 1);
    GameAudio().PlaySecondarySFXSound(soundLevelUp);
    if (!levelUpCanvas)
        return;
    levelUpCanvas->Find<Text>("Text")->SetText(Localized("KEY_FRENZY_LEVEL") + std::to_string(currentLevel + 1));
    levelUpCanvas->Show();
    if (auto animation = levelUpCanvas->Get<Animation>())
        animation->Play();
}

// ---- power-ups ----

Routine CFGGameController::ActivatePowerup(int index)
{
    Powerup& powerup = powerups.at(size_t(index));
    if (std::exchange(powerup._left, powerup.duration) > 0)
        co_return;
    const auto turn = [&](bool isOn, const std::string& function, float parameter) {
        if (powerup.icon)
            powerup.icon->SetShown(isOn);
        if (!function.empty())
            Owner().Send(function, parameter);
    };
    turn(true, powerup.startFunction, powerup.startParameter);
    for (; powerup._left > 0; powerup._left -= Time::Frame()) {
        if (powerup.icon)
            powerup.icon->SetFill(powerup._left / powerup.duration);
        co_await NextFrame();
    }
    turn(false, powerup.endFunction, powerup.endParameter);
}

void CFGGameController::TellPlayer(std::string_view operation, float value)
{
    if (playerObject)
        playerObject->Owner().Send(operation, value);
}

void CFGGameController::SetGiant(float scale)
{
    RescalePlayer(scale);
    ToggleImmortal();
    ToggleKiller();
}

// ---- pauses and the end ----

void CFGGameController::Pause(bool showMenu)
{
    IsPause = true;
    Time::Scale = 0;
    if (showMenu && gamePlayHeader)
        gamePlayHeader->Owner().Hide();
}

void CFGGameController::Unpause()
{
    IsPause = false;
    Time::Scale = 1;
    if (gamePlayHeader)
        gamePlayHeader->Owner().Show();
}

Routine CFGGameController::GameOver(float delay)
{
    constexpr std::string_view BestKey = "CS_HighScore";
    isGameOver = true;
    Stop(_risingLimit);
    for (Powerup& powerup : powerups)
        powerup._left = 0;
    co_await Seconds(delay);

    UIManager::DestroyUI<GameHeader>();
    const float highScore = std::max(score, GameStore::GetFloat(BestKey));
    GameStore::Set(BestKey, highScore);
    GameAudio().StopMusic();
    GameAudio().PlaySecondarySFXSound(soundGameOver);
    ShowHighScore(int(highScore), int(score));
}

void CFGGameController::StopGameTimeUp()
{
    if (!playerObject)
        return; // the run is ending already
    playerObject->Die();
    GameAdapter::StopGameTimeUp();
}

}
