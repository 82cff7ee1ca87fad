#include "games/happy_stack/game_manager.h"
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "engine/ui/input.h"
#include "games/happy_stack/controller.h"
#include "games/host/game_launcher.h"
#include <cmath>
#include <utility>

using namespace HSConstant;

namespace HappyStackGame {

constexpr int PriceOfSkip = 80, PrizeOfLevel = 30;

class HSMainMenu final : public GameLauncher {
    LaunchRules Rules() const override
    {
        return {._prefix = "HS",
                ._highest = Highest::Level,
                ._level = &*CURRENT_LEVEL,
                ._stepsBack = true,
                ._coins = &*SCORE};
    }
    void OnClickStart() override
    {
        *CURRENT_LEVEL = std::min(*CURRENT_LEVEL, TOTAL_LEVEL);
        GameLauncher::OnClickStart();
    }

    DESCRIBE(HSMainMenu, GameLauncher)
};

/// Ends the run when a shape falls on it.
class FloorTrigger final : public Component, public HearsTrigger {
    void HearTriggerEnter(const Contact& contact) override { HearTriggerStay(contact); }
    void HearTriggerStay(const Contact& contact) override
    {
        if (!contact._object || !contact._object->Get<Controller>() || !contact._body->IsDynamic())
            return; // a shape in the child's hand hasn't fallen
        AudioController::Current().playExplosionSound();
        CopyTo(*explosion, Owner().Parent(), contact._object->Position(), Owner().Rotation()).SetRealTime(true);
        contact._object->Destroy();
        manager->GameOver();
    }

    Needed<GameManager> manager;
    Needed<Object> explosion;

    DESCRIBE(FloorTrigger, Component, manager, explosion)
};

/// The two buttons of the end screen. After a click on one of them, the next level waits for a tap before it begins.
class EndScreen final : public Component {
    void Reset() { *GameManager::instantGame = false; }
    void Home() { Reset(); }

    DESCRIBE(EndScreen, Component, Reset, Home)
};

COMPONENT(HSMainMenu);
COMPONENT(FloorTrigger);
COMPONENT(EndScreen);
COMPONENT(GameManager);

static UIController& Host() { return *UIController::_uiController; }
static bool IsSounding() { return Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS); }

void GameManager::OnStart()
{
    levelLabel->SetValue(std::min(*CURRENT_LEVEL + 1, TOTAL_LEVEL));
    diamondsLabel->SetValue(*SCORE);
    if (std::exchange(*hideTransition, false))
        transition->SetTrigger("Hide");
    startPanel->SetShown(!*instantGame);
    if (*instantGame) {
        camAnim->SetTrigger("Instant");
        StartGame();
    }
}

void GameManager::OnFrame()
{
    Sound(false); // only updates the sound button, because the settings can switch the sound, too
    if (Input::Pointer()._wentDown && !Input::IsOverUi())
        StartGame();
}

void GameManager::StartGame()
{
    if (std::exchange(started, true))
        return;
    if (startPanel->IsShown()) {
        Click();
        startPanel->SetTrigger("Fade");
        camAnim->SetTrigger("Start");
    }
    skipButton->SetBool("Show", *SCORE >= PriceOfSkip);
    Get<Spawner>()->Begin();
}

void GameManager::Skip()
{
    Spawner& spawner = *Get<Spawner>();
    if (!spawner.currentShape || !skipButton->Bool("Show"))
        return;
    Click();
    Burst("Puff", *spawner.currentShape);
    spawner.currentShape->Destroy();
    spawner.NewAfterDelay();
    diamondsLabel->SetValue(*SCORE -= PriceOfSkip);
    skipButton->SetBool("Show", false);
}

void GameManager::StartCountdown()
{
    timer->SetTrigger("Show");
    AudioController::Current().PlayClip(clockAudio);
    skipButton->SetBool("Show", false);
    Start(CountDown());
}

Routine GameManager::CountDown()
{
    constexpr float SecondsByDifficulty[] = {2, 3, 5};
    for (float time = SecondsByDifficulty[Host().GetDifficultyIndex()]; time >= 0; time -= Time::Frame()) {
        timeLabel->SetNumber(int(std::ceil(time)));
        clockImage->SetFill(1 - time / waitTime);
        clockCenter->SetAngle(360 * time / waitTime);
        co_await NextFrame();
    }
    if (!done)
        co_await LevelCompleted();
}

void GameManager::End()
{
    done = true;
    *instantGame = true;
    Host().IsPause = true;
    Get<Spawner>()->Clear();
    timer->Hide();
}

Routine GameManager::LevelCompleted()
{
    AudioController::Current().PlayClip(success);
    End();
    floorTrigger->Destroy();
    ++*CURRENT_LEVEL;
    GameStore::Add(LevelKey, 1);
    diamondsLabel->SetValue(*SCORE += PrizeOfLevel);
    BaseGameBehaviour::KeepResult(*SCORE, *CURRENT_LEVEL);
    gameOverPanel->SetTrigger("Show");
    for (const Ref<Object>& cannon : confetti) {
        cannon->Show();
        co_await Seconds(0.2f);
    }
    AudioController::Current().PlayVictoryMsg();
    Host().CreateCustomPopup({._showsScore = true, ._leadsOn = *CURRENT_LEVEL < TOTAL_LEVEL, ._score = *SCORE},
                             *CURRENT_LEVEL);
}

void GameManager::GameOver()
{
    if (done)
        return;
    AudioController::Current().PlayGameOver();
    End();
    Host().OpenPopup(GamePopups::GameOver, *SCORE, *CURRENT_LEVEL);
}

void GameManager::Sound(bool change)
{
    if (change) {
        const bool isOn = !IsSounding();
        GameAudio().ToggleMusic(isOn);
        GameAudio().ToggleSFX(isOn);
        Click();
    }
    soundButtonLine->SetShown(!IsSounding());
}

void GameManager::Reload(bool fade)
{
    if (std::exchange(reloading, true))
        return;
    if (fade)
        transition->SetTrigger("Go");
    else
        *hideTransition = true;
    After(1 / 3.f, [] { Host().OnQuitFunctions(); });
}

}
