#include "games/tube_race/game_manager.h"
#include "engine/draw/solid.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "games/host/guide/guide.h"
#include "games/kit/meters.h"
#include "games/tube_race/car.h"
#include "games/tube_race/world_generator.h"
#include <fmt/format.h>
#include <utility>

namespace tube_race {

COMPONENT(PRSplashManager);
COMPONENT(GameManager);
COMPONENT(WallItem);
COMPONENT(Gate);
COMPONENT(Obstacle);
COMPONENT(CarGameOverTrigger);

void GameManager::OnStart()
{
    UpdateScore(0);
    _knowsHow = GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::HIGHSCORE)) > 0;
}

void GameManager::OnFrame()
{
    if (_knowsHow)
        ExpectNothing(); // a child who just drives straight on needs no help
    const int seconds = int(_time += Time::Frame());
    _timeLabel->SetText(fmt::format("{:02}:{:02}", seconds / 60, seconds % 60));
}

void GameManager::UpdateScore(int points)
{
    _scoreLabel->SetNumber(_score += points);
    BaseGameBehaviour::KeepResult(_score);
    if (points == 0)
        return;
    _knowsHow = true;
    _scoreEffect->SetTrigger("Score");
}

void GameManager::GameOver()
{
    if (std::exchange(_gameOver, true))
        return;
    _car->FallApart();
    Get<WorldGenerator>()->DestroyAllWorlds();
    _wayOut->Show();
    GameStore::Raise(GameConstants::KeyOfGame(GameConstants::HIGHSCORE), _score);
    UIController::_uiController->OpenPopup(GamePopups::HighScore, _score);
    AudioController::Current().PlayClip(_gameOverAudio);
}

void WallItem::SetSeen(bool isSeen, bool castsShadow)
{
    _figure->SetShown(isSeen);
    if (isSeen && std::exchange(_castsShadow, castsShadow) != castsShadow)
        for (Solid* solid : _figure->GetAllBelow<Solid>())
            solid->SetCastsShadow(castsShadow);
}

void Gate::HearTriggerEnter(const Contact& contact)
{
    if (contact._name != Name("CarCol") || std::exchange(_addedScore, true))
        return;
    Owner().GetAbove<GameManager>()->UpdateScore(1);
    AudioController::Current().PlayEffect(_scoreAudio);
    Burst("Stars", *contact._object);
}

void Obstacle::HearCollision(const Contact& contact)
{
    Log("**{}", contact._name);
    if (contact._name == Name("CarCol") || contact._name == Name("WheelCol"))
        Owner().GetAbove<GameManager>()->GameOver();
}

void CarGameOverTrigger::HearTriggerEnter(const Contact& contact)
{
    if (contact._name == Name("World piece"))
        Owner().GetAbove<GameManager>()->GameOver();
}

}
