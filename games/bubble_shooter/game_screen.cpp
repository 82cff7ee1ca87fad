#include "games/bubble_shooter/game_screen.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/ui/button.h"
#include "games/bubble_shooter/handle_gameplay_next_level.h"
#include "games/bubble_shooter/rules/careful_player.h"
#include "games/host/guide/guide.h"
#include "games/match_kit/sound_manager.h"

namespace bubble_shooter {

using namespace match_kit;

COMPONENT(GameScreen);

namespace {

constexpr float PopupDelay = 0.5f;

HandleGameplayNextLevel& Game() { return HandleGameplayNextLevel::instance(); }
StarScores MarksOf(const LevelInfo& level) { return {level.Star1Score, level.Star2Score, level.Star3Score}; }

}

void GameScreen::OnStart()
{
    _level = LoadLevel(GameStore::GetInt(BubbleShooterConstants::LAST_SELECTED_LEVEL)).value();
    _drawn = TakeStoredColours();
    if (_drawn.empty())
        _drawn = _level.AvailableColors;
    _background->SetPicture({{Name(_level.BackgroundSprite)}});
    shooter->_released.Add(this, [this](Point direction) {
        if (CanShoot())
            _turn = Start(Shoot(direction));
    });
    RestartGame();
}

void GameScreen::RestartGame()
{
    Stop(_turn);
    _hasContinued = false;
    board.emplace(_level, _drawn, Game().GameConfig.DefaultBubbleScore);
    _view->Build(*board);
    playerBubbles->Initialize(*board, _level.NumBubbles);
    shooter->ApplySuperAim(false);
    _progressBar->Fill(MarksOf(_level));
    _goals->SetGoals(GoalsOf(*board));
    ShowProgress();
    const bool isAvailable[] = {_level.IsSuperAimAvailable, _level.IsRainbowBombAvailable,
                                _level.IsHorizontalBombAvailable, _level.IsCircleBombAvailable};
    for (size_t type = 0; type < _boosterButtons.size(); ++type)
        _boosterButtons[type]->SetShown(isAvailable[type]);

    LevelPopup& popup = *bubble_shooter::OpenPopup(*this, "LevelGoalsPopup").Get<LevelPopup>();
    popup.SetLevel(_level.Number);
    popup.goalGroup->SetGoals(GoalsOf(*board));
}

void GameScreen::OnFrame()
{
    shooter->SetUp(board->Wall() * TileSize, BubbleLooks::Of(playerBubbles->Current())._crumbs);
    const bool isFirst = _level.Number == 1 && playerBubbles->NumBubblesLeft == _level.NumBubbles;
    const bool helps = CanShoot() && (HasStoppedAt(playerBubbles->NumBubblesLeft) || isFirst);
    if (helps && !_firstHelp->IsOn())
        _firstHelp->SetAngle(EasiestAim(*board, playerBubbles->Current()) - 90);
    _firstHelp->SetShown(helps);
}

void GameScreen::OnBoosterPressed(int type)
{
    Object& button = *_boosterButtons.at(size_t(type));
    if (!CanShoot())
        return;
    if (type == int(PurchasableBoosterBubbleType::SuperAim))
        shooter->ApplySuperAim(true);
    else if (!playerBubbles->LoadSpecialBubble({BubbleKind::Purchasable, type, {}}, button.WorldPosition().Flat()))
        return;
    Burst("Sparkle", button);
    button.Hide();
}

Routine GameScreen::Shoot(Point direction)
{
    const TileInfo shot = playerBubbles->ShootBubble();
    const Flight flight = board->Trace(direction);
    co_await Tried(_view->Fly(shot, flight));
    if (flight._landing) {
        const Outcome outcome = board->Land(shot, *flight._landing, flight._touched);
        for (int group = 0; group < outcome._groups; ++group)
            playerBubbles->FillEnergyOrb();
        co_await Tried(_view->Play(outcome));
        ShowProgress();
    }
    if (board->IsWon())
        co_await Win();
    else if (playerBubbles->NumBubblesLeft == 0)
        co_await RunOut();
}

void GameScreen::ShowProgress()
{
    _score->SetValue(board->State.Score);
    _progressBar->UpdateProgressBar(board->State.Score);
    _goals->UpdateGoals(GoalsOf(*board));
}

// ---- the end ----

Routine GameScreen::Win()
{
    playerBubbles->OnGameEnded();
    Game().LevelWon(_level.Number);
    if (playerBubbles->NumBubblesLeft >= 2)
        co_await PlayOutTheRest();
    co_await Seconds(PopupDelay);
    const int score = board->State.Score, stars = StarsFor(score, MarksOf(_level));
    KeepBest(_level.Number, score, stars);
    GameStore::Add("BubbleShooterScore", score);
    Game().ShowScore();
    OpenEndPopup("WinPopup").SetStars(stars);
}

Routine GameScreen::PlayOutTheRest()
{
    constexpr float StartingDelay = 1, FlightSeconds = 0.75f, Apart = 0.12f;
    PlaySound("LevelComplete");
    _banner->Show();
    co_await Seconds(StartingDelay);
    _banner->Hide();
    while (playerBubbles->NumBubblesLeft > 0) {
        const Ref<Object> bubble = &Dress(_fireworks->Lend({}, FlightSeconds + 0.1f), playerBubbles->Current());
        const Point top = DirectionOf(Random::Number(60, 120)) * (Random::Number(4, 8) * TileSize);
        Tween::MoveTo(*bubble, top, FlightSeconds).Then([bubble] {
            Burst("Stars", *bubble);
            PlaySound("Explode");
        });
        playerBubbles->PlayOutOne();
        board->State.Score += Game().GameConfig.DefaultBubbleScore;
        ShowProgress();
        co_await Seconds(Apart);
    }
    co_await Seconds(FlightSeconds);
}

Routine GameScreen::RunOut()
{
    playerBubbles->OnGameEnded();
    if (std::exchange(_hasContinued, true)) {
        co_await Lose();
        co_return;
    }
    co_await Seconds(PopupDelay);
    const int extra = Game().GameConfig.NumExtraBubbles;
    Popup& popup = bubble_shooter::OpenPopup(*this, "OutOfBubblesPopup");
    popup.Find<Text>("Panel/Extra")->SetText("+ " + std::to_string(extra));
    OnClick(popup, "Continue", [this, extra] { playerBubbles->Refill(extra); });
    OnClick(popup, "GiveUp", [this] { _turn = Start(Lose()); });
}

Routine GameScreen::Lose()
{
    co_await Seconds(PopupDelay);
    OpenEndPopup("LosePopup");
}

LevelPopup& GameScreen::OpenEndPopup(std::string_view name)
{
    LevelPopup& popup = *bubble_shooter::OpenPopup(*this, name).Get<LevelPopup>();
    popup.SetLevel(_level.Number);
    popup.SetScore(board->State.Score);
    popup.goalGroup->SetGoals(GoalsOf(*board), true);
    popup.Find<Button>("Panel/Restart")->SetUsable(LivesSystem::Lives() >= 1);
    OnClick(popup, "Restart", [this] { RestartGame(); });
    OnClick(popup, "Levels", [] { Game().GoToLevelSelection(); });
    return popup;
}

// ---- pause ----

void GameScreen::OnPauseButtonPressed()
{
    if (HasPopup() || _turn)
        return;
    Popup& popup = bubble_shooter::OpenPopup(*this, "PausePopup");
    popup.Find<Button>("Panel/Restart")->_click.Add(this, [this] { Ask([this] { RestartGame(); }); });
    popup.Find<Button>("Panel/Levels")->_click.Add(this, [this] { Ask([] { Game().GoToLevelSelection(); }); });
}

void GameScreen::Ask(Action onYes)
{
    OnClick(bubble_shooter::OpenPopup(*this, "ConfirmationPopup"), "Yes", [this, onYes] {
        CloseCurrentPopup();
        onYes();
    });
}

/// Makes the button close its popup, and then run the action.
void GameScreen::OnClick(Popup& popup, std::string_view button, Action action)
{
    popup.Find("Panel")->Find<Button>(button)->_click.Add(this, [&popup, action] {
        popup.Close();
        action();
    });
}

}
