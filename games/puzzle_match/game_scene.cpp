#include "games/puzzle_match/game_scene.h"
#include "core/extensions/collections.h"
#include "engine/motion/tween.h"
#include "games/host/guide/guide.h"
#include "games/match_kit/sound_manager.h"
#include "games/puzzle_match/launcher.h"
#include <fmt/format.h>

namespace puzzle_match {

using namespace match_kit;

COMPONENT(GameScene);

namespace {

enum PopupIndex : size_t { GoalsPopup = 0, WinPopup = 2, LosePopup = 4, RegenLevelPopup = 5, BoosterAwardPopup = 6 };
constexpr float timeBetweenMatchSuggestions = 5, endGamePopupDelay = 0.75f;

PuzzleMatchMainMenu& Launcher() { return *FirstInScene<PuzzleMatchMainMenu>(); }
StarScores MarksOf(const Level& level) { return {level.score1, level.score2, level.score3}; }

}

void GameScene::OnStart()
{
    std::optional<Level> level = Launcher().LoadLevelData(*CURRENT_LEVEL + 1);
    if (!level)
        return UIController::_uiController->GameQuit();
    _view->_pressed.Add(this, [this](int cell) { OnPress(cell); });
    ResetLevelData(std::move(*level));
}

void GameScene::ResetLevelData(Level level)
{
    StopAll();
    _phase = Phase::Goals;
    _falling = 0;
    suggestedMatchBlocks.clear();
    board.emplace(std::move(level), Launcher().Configuration);
    _view->Build(*board);
    progressBar->Fill(MarksOf(board->level));
    goalUi->SetGoals(Goals());
    _score->SetValue(0);
    _movesTitle->SetShown(!IsTimed());
    _timeTitle->SetShown(IsTimed());
    SetLimit(board->level.limit);
    SetPurchasableBoostersData();

    LevelPopup& popup = *OpenPopup(GoalsPopup).Get<LevelPopup>();
    popup.SetLevel(board->level.id);
    popup.goalGroup->SetGoals(Goals());
    popup.Find(GameStore::GetInt("avatar_selected") == 0 ? "Panel/Crest/Girl" : "Panel/Crest/Boy")->Show();
    popup.onClose.Add(this, [this] { StartGame(); });
}

void GameScene::StartGame()
{
    _phase = Phase::Playing;
    if (IsTimed())
        _countdown = Start(StartCountdown());
}

std::vector<GoalProgress> GameScene::Goals() const
{
    std::vector<GoalProgress> goals;
    for (const AnyGoal& goal : board->level.goals) {
        const auto [name, target, reached] = board->gameState.ProgressOf(goal);
        const Picture* icon = _goalIcons.Find(name);
        goals.push_back({icon ? *icon : _scoreIcon, target, reached});
    }
    return goals;
}

// ---- taps ----

void GameScene::OnPress(int cell)
{
    if (!TakesTaps())
        return;
    if (_boosterMode) {
        ClearSuggestion();
        return PlaceBooster(cell);
    }
    const bool awaitsTheEnd = currentLimit == 0 && _falling > 0; // the last move is made
    if (cell < 0 || !board->CanTap(cell) || awaitsTheEnd)
        return;
    const Clearing clearing = board->At(cell)._booster ? board->DestroyBooster(cell) : board->DestroyBlock(cell);
    if (clearing._tiles.empty()) {
        _view->Trigger(cell, "NoMatches");
        PlaySound("CubePressError");
        if (!_penalty && board->level.penalty > 0)
            _penalty = Start(AnimateLimitDown());
        return;
    }
    ClearSuggestion(); // only now: a child whose taps all fail needs the suggestion
    if (!IsTimed())
        SetLimit(currentLimit - 1);
    Resolve(cell, clearing);
}

void GameScene::Resolve(int cell, const Clearing& clearing)
{
    _view->ShowClearing(clearing);
    _view->ShowPoints(clearing._points, cell);
    ShowProgress();
    Start(ApplyGravityAsync());
}

void GameScene::ShowProgress()
{
    _score->SetValue(board->gameState.score);
    progressBar->UpdateProgressBar(board->gameState.score);
    goalUi->UpdateGoals(Goals());
}

Routine GameScene::ApplyGravityAsync()
{
    ++_falling;
    for (bool hasGaps = true; hasGaps;) {
        co_await Seconds(0.1f);
        board->ApplyGravity();
        _view->Follow(true);
        co_await Seconds(0.5f);
        const Clearing collected = board->CheckForCollectables();
        hasGaps = !collected._tiles.empty();
        _view->ShowClearing(collected);
        for (const Clearing::Taken& taken : collected._tiles)
            _view->ShowPoints(Board::CollectableScore, taken._cell);
        ShowProgress();
    }
    --_falling;
    CheckEndGame();
}

// ---- help ----

void GameScene::OnFrame()
{
    if (TakesTaps() && !_boosterMode && (accTime += Time::Frame()) >= timeBetweenMatchSuggestions) {
        accTime = 0;
        if (suggestedMatchBlocks.empty())
            HighlightRandomMatch();
    }
    const int score = board->gameState.score;
    _firstHelp->SetShown(!suggestedMatchBlocks.empty() && (HasStoppedAt(score) || score == 0));
    if (_firstHelp->IsShown())
        _firstHelp->SetWorldPosition(_view->ScreenPlaceOf(suggestedMatchBlocks.front()));
}

void GameScene::HighlightRandomMatch()
{
    suggestedMatchBlocks = board->FindRandomMatch();
    if (suggestedMatchBlocks.empty())
        Start(RegenerateLevel());
    for (const int cell : suggestedMatchBlocks)
        _view->Trigger(cell, "SuggestedMatch");
}

void GameScene::ClearSuggestion()
{
    accTime = 0;
    for (const int cell : std::exchange(suggestedMatchBlocks, {}))
        _view->Trigger(cell, "Reset");
}

Routine GameScene::RegenerateLevel()
{
    OpenPopup(RegenLevelPopup);
    co_await Seconds(2);
    board->RegenerateLevel();
    _view->Follow(false);
}

// ---- the limit ----

void GameScene::SetLimit(int limit)
{
    currentLimit = std::max(0, limit);
    limitText->SetText(IsTimed() ? fmt::format("{:02}:{:02}", currentLimit / 60, currentLimit % 60)
                                 : std::to_string(currentLimit));
}

Routine GameScene::StartCountdown()
{
    while (currentLimit > 0) {
        SetLimit(currentLimit - 1);
        co_await Seconds(1);
    }
    CheckEndGame();
}

Routine GameScene::AnimateLimitDown()
{
    Stop(_countdown);
    // In a timed level, the countdown starts again afterwards and takes off a second at once. So stop a second earlier.
    const int end = std::max(0, currentLimit - board->level.penalty + IsTimed());
    while (currentLimit > end) {
        SetLimit(currentLimit - 1);
        co_await Seconds(0.1f);
    }
    if (IsTimed() && _phase == Phase::Playing)
        _countdown = Start(StartCountdown());
}

void GameScene::Continue()
{
    SetLimit(IsTimed() ? board->gameConfig.numExtraTime : board->gameConfig.numExtraMoves);
    StartGame();
}

// ---- the end ----

void GameScene::CheckEndGame()
{
    const bool isWon = board->IsWon(), isLost = currentLimit == 0 && _falling == 0;
    if (_phase != Phase::Playing || (!isWon && !isLost))
        return;
    _phase = Phase::Finished;
    Stop(_countdown);
    ClearSuggestion();
    SetBoosterMode(std::nullopt);
    if (isWon)
        return Win();
    After(endGamePopupDelay, [this] { OpenEndPopup(false); });
}

void GameScene::Win()
{
    const int highest = std::max(2, ++*CURRENT_LEVEL);
    GameStore::Set(HighestLevelKey, highest);
    BaseGameBehaviour::KeepResult(highest, *CURRENT_LEVEL);
    if (!IsTimed() && board->level.awardBoostersWithRemainingMoves && currentLimit > 0)
        Start(AwardBoosters());
    else
        After(endGamePopupDelay, [this] { OpenEndPopup(true); });
}

Routine GameScene::AwardBoosters()
{
    co_await Seconds(1);
    OpenPopup(BoosterAwardPopup);
    co_await Seconds(1.5f);
    while (currentLimit > 0) {
        Cells free;
        for (int cell = 0; cell < board->Count(); ++cell)
            if (!board->At(cell) || board->At(cell).IsColorBlock())
                free.push_back(cell);
        if (free.empty())
            break;
        board->CreateBooster(board->level.awardedBoosterType, GetRandom(free));
        _view->Follow(false);
        PlaySound("BoosterAward");
        SetLimit(currentLimit - 1);
        co_await Seconds(0.25f);
    }
    for (int cell = 0; cell < board->Count(); ++cell)
        if (board->At(cell)._booster) {
            Resolve(cell, board->DestroyBooster(cell, false));
            co_await Seconds(0.5f);
            cell = -1; // from the start again, as tiles have fallen meanwhile
        }
    OpenEndPopup(true);
}

void GameScene::OpenEndPopup(bool isWon)
{
    const int score = board->gameState.score, stars = StarsFor(score, MarksOf(board->level));
    LevelPopup& popup = *OpenPopup(isWon ? WinPopup : LosePopup).Get<LevelPopup>();
    popup.SetLevel(board->level.id);
    popup.SetScore(score);
    popup.goalGroup->SetGoals(Goals(), true);
    if (!isWon)
        return;
    popup.SetStars(stars);
    KeepBest(board->level.id, score, stars);
}

// ---- boosters in stock ----

void GameScene::SetPurchasableBoostersData()
{
    for (int type = 0; type < BoosterKinds; ++type) {
        Object& button = *_boosterButtons.at(size_t(type));
        const bool* isAllowed = board->level.availableBoosters.Find(EnumName(BoosterType(type)));
        const int stock = GameStore::GetInt(StockKey(BoosterType(type)));
        button.SetShown(isAllowed && *isAllowed);
        button.Find<Text>("Stock/Amount")->SetNumber(stock);
        button.Find<Graphic>("Icon")->SetOpacity(stock > 0 ? 1 : 0.35f);
    }
}

void GameScene::OnBoosterButtonPressed(int type)
{
    if (!TakesTaps())
        return;
    if (GameStore::GetInt(StockKey(BoosterType(type))) > 0)
        return SetBoosterMode(BoosterType(type));
    Tween::ShakeTurn(*_boosterButtons.at(size_t(type)));
    PlaySound("CubePressError");
}

void GameScene::SetBoosterMode(std::optional<BoosterType> type)
{
    _boosterMode = type;
    Tween::StopAll(*_boosterOverlay);
    Tween::FadeTo(*_boosterOverlay, type ? 1 : 0, type ? 0.4f : 0.2f);
    for (int button = 0; button < BoosterKinds; ++button)
        Tween::ScaleTo(*_boosterButtons.at(size_t(button)), type == BoosterType(button) ? 1.2f : 1, 0.2f);
}

void GameScene::PlaceBooster(int cell)
{
    if (cell >= 0) {
        const Tile& tile = board->At(cell);
        // Replacing a ball or stone counts as collecting it, as no new one comes.
        const bool isCounted = tile.Is(BlockType::Ball) || tile.Is(BlockType::Stone);
        if (board->HasIce(cell) || tile._booster)
            return;
        if (isCounted)
            ++board->gameState.collectedBlocks[size_t(tile._block)];
        board->CreateBooster(*_boosterMode, cell);
        _view->Follow(false);
        PlaySound("BoosterAward");
        GameStore::Add(StockKey(*_boosterMode), -1);
        SetPurchasableBoostersData();
        ShowProgress();
    }
    SetBoosterMode(std::nullopt);
    if (board->IsWon()) // the booster has replaced the last ball or stone
        CheckEndGame();
}

}
