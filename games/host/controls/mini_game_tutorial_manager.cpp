#include "games/host/controls/mini_game_tutorial_manager.h"
#include "engine/scene/time.h"
#include "engine/text/text.h"
#include "engine/ui/control.h"
#include "games/host/controls/if_there.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"

COMPONENT(MiniGameTutorialManager);
COMPONENT(RestsInTutorial);

bool MiniGameTutorialManager::IsOver()
{
    const auto tutorial = FirstInScene<MiniGameTutorialManager>();
    return !tutorial || tutorial->IsDone;
}

void RestsInTutorial::OnFrame()
{
    auto button = Get<Control>();
    if (const bool isOver = MiniGameTutorialManager::IsOver(); isOver != button->_usable)
        button->SetUsable(isOver);
}

void MiniGameTutorialManager::OnStart()
{
    _instance = this;
    if (GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::TUTORIAL)) != 1)
        return;
    CurrentTutorialCount = TutorialCount;
    Start(StartCountDown());
}

void MiniGameTutorialManager::IncreaseCount()
{
    ++CurrentTutorialCount;
    OnIncreaseCount();
    if (CurrentTutorialCount == TutorialCount)
        Start(StartCountDown());
}

Routine MiniGameTutorialManager::StartCountDown()
{
    co_await Seconds(0.5f);
    ShowIfThere(Blur, true);
    CountDown->Show();
    for (int number = 3; number > 0; --number) {
        CountDown->SetText(std::to_string(number));
        Colour colour;
        while (colour._a > 0.0001f) {
            CountDown->SetTint(colour);
            co_await NextFrame();
            colour._a -= colour._a * std::min(Time::Frame() * 7, 1.0f);
        }
        CountDown->SetTint({1, 1, 1, 0});
        co_await Seconds(0.3f);
    }
    co_await Seconds(0.2f);
    CountDown->Hide();
    ShowIfThere(HintPointers, false);
    IsDone = true;
    GameStore::Set(GameConstants::KeyOfGame(GameConstants::TUTORIAL), 1);
    ShowIfThere(Blur, false);
    OnCompleteTutorial();
}
