#include "games/box_stacker/game_controller.h"
#include "engine/ui/input.h"
#include "games/host/game_launcher.h"

namespace BoxStacker {

class BoxStackerMenu final : public GameLauncher {
    LaunchRules Rules() const override { return {._prefix = "BS", ._firstInput = FirstInput::Joystick}; }
    void StartGame(UIController::Headers scene) override
    {
        stages.at(size_t(UIController::_uiController->GetDifficultyIndex()))->Show();
        GameLauncher::StartGame(scene);
    }

    std::vector<Ref<Object>> stages; // easy, medium, hard

    DESCRIBE(BoxStackerMenu, GameLauncher, stages)
};

COMPONENT(BoxStackerMenu);
COMPONENT(SoundController);
COMPONENT(GameController);

void GameController::OnStart()
{
    AudioController::Current().PlayCoinCollected();
    Time::FrameRate = 60;
    for (int i = 0; i < boxAmount; ++i)
        AddBox();
    UpdateScore();
    soundController->StartGame();
}

void GameController::OnFrame()
{
    constexpr float RoomToFall = 4;
    if (Input::AnythingWentDown())
        tapToDropText->Owner().Hide();
    if (boxSpawner->Position()._y < highestPoint + RoomToFall)
        for (const Ref<Object>& rising : {mainCamera, background, boxSpawner})
            rising->SetPosition(rising->Position() + Point3{0, speed * Time::Frame(), 0});
}

bool GameController::TapAt(bool isMomentToTap) const
{
    return tapToDropText->IsShown() && tapToDropText->TapAt(isMomentToTap);
}

Object& GameController::AddBox() { return *boxObjects.emplace_back(&Copy(*boxObject, &Owner())); }

Object& GameController::GetBoxObject()
{
    const auto unused = std::ranges::find_if(boxObjects, [](const Ref<Object>& box) { return box && !box->IsOn(); });
    return unused != boxObjects.end() ? **unused : AddBox();
}

void GameController::SetScore(int platformIndex, int newScore)
{
    currentScore[size_t(platformIndex)] = newScore;
    UpdateScore();
    BaseGameBehaviour::KeepResult(GetScore());
}

void GameController::GameOver()
{
    if (std::exchange(_hasEnded, true))
        return;
    soundController->GameOver();
    StoreHighscore(GetScore());
    boxSpawner->Hide();
}

void GameController::StoreHighscore(int score)
{
    GameStore::Raise(GameConstants::KeyOfGame(GameConstants::HIGHSCORE), score);
    for (const Ref<Object>& box : boxObjects)
        if (box && box->IsOn())
            box->Destroy();
    UIController::_uiController->OpenPopup(score < 1 ? GamePopups::GameOver : GamePopups::HighScore, score);
}

}
