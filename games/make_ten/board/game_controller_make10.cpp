#include "games/make_ten/board/game_controller_make10.h"
#include "engine/scene/screen.h"
#include "games/host/base_game_behaviour.h"
#include "games/host/guide/guide.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "games/make_ten/board/figure_controller.h"
#include "games/make_ten/board/number_counter.h"
#include "games/make_ten/rules/figures_make10.h"
#include "games/make_ten/rules/wave_algorithm.h"
#include <algorithm>

namespace make_ten {

COMPONENT(GameController_Make10);

// ---- setting up ----

void GameController_Make10::OnCreate()
{
    BaseGameController::OnCreate();
    ChooseLayout();
    _marks = {field.Columns(), field.Rows()};
    for (const Cell cell : field.Cells()) {
        Object& empty = Copy(*_emptyCell, fieldTransform.Get());
        empty.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, GetBrickPosition(cell), GetBrickSize()});
        _marks[cell] = empty.Find("Mark");
    }
    _bricks->MoveLast();
    SpawnNumbersText();

    const std::string id(Owner().NameText());
    UserProgress& progress = UserProgress::Current();
    if (const UserProgress::GameState kept = progress.GetGameState(id))
        gameState = kept;
    else
        progress.SetGameState(id, gameState);
    // One best score for all boards; it may have been reached on another tablet.
    gameState->topScore = std::max(GameStore::GetInt(GameConstants::KeyOfGame(GameConstants::HIGHSCORE)),
                                   BaseGameBehaviour::InputParameters()._coinsCollected);
    progress.SetCurrentGameId(id);
}

void GameController_Make10::ChooseLayout()
{
    constexpr float phoneScale = 0.8f;
    const bool isPhone = Screen::IsWide();
    Fieldcontroller->SetPosition((isPhone ? field_phonepos : field_tabletpos)->Position());
    Fieldcontroller->SetScale(isPhone ? phoneScale : 1);
    if (isPhone)
        std::swap(figureControllers, figureControllers2);
    for (const Ref<FigureController>& slot : figureControllers2)
        slot->Owner().Parent()->Hide();
    for (const Ref<FigureController>& slot : figureControllers) {
        slot->Owner().Parent()->Show();
        slot->SetUp(GetBrickSize());
        slot->PointerUp.Add(this, [this, slot] { FigureOnPointerUp(*slot); });
    }
    figures.assign(figureControllers.size(), -1);
    figureRotations.assign(figureControllers.size(), 0);
}

/// Shows where the figure under the finger would lie.
void GameController_Make10::OnFrame()
{
    std::vector<Cell> cells;
    for (const Ref<FigureController>& slot : figureControllers)
        if (slot->IsHeld())
            cells = TryGetCoords(slot->bricks);
    for (const Cell cell : field.Cells())
        _marks[cell]->SetShown(std::ranges::find(cells, cell) != cells.end());
    ShowHelp();
}

/// Shows an animated hand when the child needs help. The hand moves from a figure to a place on the board where this
/// figure fits.
void GameController_Make10::ShowHelp()
{
    const bool isHeld = std::ranges::any_of(figureControllers, [](const auto& slot) { return slot->IsHeld(); });
    std::vector<Cell> room;
    size_t slot = 0;
    if (!isHeld && Time::Scale > 0 && (HasStoppedAt(gameState->score) || gameState->topScore == 0))
        while (slot < figures.size() && (room = RoomFor(slot)).empty())
            ++slot;
    _help->Owner().SetShown(!room.empty());
    if (room.empty())
        return;
    const auto [left, right] = std::ranges::minmax(room, {}, &Cell::_x);
    const auto [lowest, highest] = std::ranges::minmax(room, {}, &Cell::_y);
    const Point3 middle =
        (_marks[Cell{left._x, lowest._y}]->WorldPosition() + _marks[Cell{right._x, highest._y}]->WorldPosition()) / 2;
    const FigureController& figure = *figureControllers[slot];
    _help->Lead(figure.Owner().Parent()->WorldPosition(), figure.FingerFor(middle));
}

std::vector<Cell> GameController_Make10::RoomFor(size_t slot) const
{
    if (figures[slot] < 0)
        return {};
    const FiguresMake10::Shape& shape = FiguresMake10::Figures[size_t(figures[slot])];
    return make_ten::RoomFor(NumbersOnBoard(), FiguresMake10::Turned(shape, figureRotations[slot]));
}

void GameController_Make10::SpawnNumbersText()
{
    const Point size = GetBrickSize();
    const auto counterAt = [&](Point place) {
        Object& counter = Copy(*_counter, numbersParent.Get());
        counter.SetAnchored(place);
        return counter.Get<NumberCounter>();
    };
    for (int x = 0; x < field.Columns(); ++x)
        columnNumbers.push_back(counterAt({GetBrickPosition({x, 0})._x, fieldTransform->Size()._y + size._y * 0.25f}));
    for (int y = 0; y < field.Rows(); ++y)
        rawNumbers.push_back(counterAt({fieldTransform->Size()._x + size._x * 0.25f, GetBrickPosition({0, y})._y}));
}

// ---- new and kept games ----

void GameController_Make10::StartGame()
{
    if (gameState->isGameOver || !gameState->Fits(field.Things().size(), figureControllers.size()))
        NewGame();
    else
        LoadGame();
    // A game that was left in the middle of a move goes on with it.
    Start(FinishMove({}));
}

void GameController_Make10::NewGame()
{
    gameState->isGameOver = false;
    gameState->ClearSave();
    gameState->SetScore(0);
    SpawnNewFigures();
    UpdateCounters();
    BoostersController::Instance().SetBoosters();
    SaveGame();
}

void GameController_Make10::LoadGame()
{
    size_t place = 0;
    for (const Cell cell : field.Cells())
        if (const int number = gameState->field[place++]) {
            auto& brick = *Copy(*brickPrefab, _bricks.Get()).Get<NumberedBrick>();
            brick.SetNumber(number);
            Put(brick, cell);
        }
    gameState->SetScore(gameState->score);
    figures = gameState->figures;
    figureRotations = gameState->figureRotations;
    for (size_t slot = 0; slot < figures.size(); ++slot)
        if (figures[slot] >= 0)
            SpawnFigure(slot, gameState->figureStates[slot].State);
    UpdateCounters();
}

void GameController_Make10::SaveGame()
{
    gameState->field = NumbersOnBoard().Things();
    gameState->figures = figures;
    gameState->figureRotations = figureRotations;
    gameState->figureStates.clear();
    for (const Ref<FigureController>& slot : figureControllers) {
        FigureState& state = gameState->figureStates.emplace_back();
        for (const Ref<NumberedBrick>& brick : slot->bricks)
            state.State.push_back(brick->Number());
    }
    UserProgress::Current().SaveGameState(std::string(Owner().NameText()));
}

// ---- figures ----

void GameController_Make10::SpawnNewFigures()
{
    for (size_t slot = 0; slot < figures.size(); ++slot) {
        figures[slot] = Random::Whole(0, FiguresMake10::Count);
        figureRotations[slot] = float(Random::Whole(0, 4) * 90);
        SpawnFigure(slot, FiguresMake10::DrawNumbers(FiguresMake10::Figures[size_t(figures[slot])]));
    }
}

void GameController_Make10::SpawnFigure(size_t slot, const std::vector<int>& numbers)
{
    FigureController& figure = *figureControllers.at(slot);
    const FiguresMake10::Shape& shape = FiguresMake10::Figures[size_t(figures[slot])];
    const Point size = figure.BrickSize();
    const Point middle{float(shape.Columns() - 1) / 2, float(shape.Rows() - 1) / 2};
    for (const Cell place : shape.Bricks()) {
        auto& brick = *Copy(*brickPrefab, &figure.Owner()).Get<NumberedBrick>();
        brick.SetNumber(numbers.at(figure.bricks.size()));
        const Point at = (Point{float(place._x), float(place._y)} - middle) * size;
        brick.Owner().SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, at, size});
        brick.Owner().SetAngle(-figureRotations[slot]); // numbers stay upright
        figure.bricks.push_back(&brick);
    }
    figure.Owner().SetAngle(figureRotations[slot]);
}

// ---- moves ----

void GameController_Make10::FigureOnPointerUp(FigureController& slot)
{
    const std::vector<Cell> cells = TryGetCoords(slot.bricks);
    if (cells.empty())
        return;
    SaveGameState();
    for (size_t i = 0; i < cells.size(); ++i)
        Put(*slot.bricks[i], cells[i]);
    gameState->SetScore(gameState->score + int(cells.size()));
    PlaySound(SoundId::Landing);
    slot.Clear();
    figures[size_t(std::ranges::find(figureControllers, &slot, &Ref<FigureController>::Get) -
                   figureControllers.begin())] = -1;
    UpdateCounters();
    SaveGame();
    Start(FinishMove(cells));
}

/// Merges bricks after a move. Meanwhile, the child can already place the next figure, so several of these routines may
/// run at the same time.
Routine GameController_Make10::FinishMove(std::vector<Cell> placed)
{
    ++_movesUnderWay;
    co_await CheckLines(placed);
    --_movesUnderWay;
    if (std::ranges::all_of(figureControllers, [](const auto& slot) { return slot->IsEmpty(); }))
        SpawnNewFigures();
    UpdateCounters();
    SaveGame();
    if (!_movesUnderWay)
        CheckGameOver();
}

/// Merges the rows and columns whose numbers add up to ten, beginning with those of the placed bricks. Each merge can
/// bring another row or column to ten.
Routine GameController_Make10::CheckLines(std::vector<Cell> placed)
{
    Merging merging = BestMerging(NumbersOnBoard(), placed);
    while (merging._lines || BestMerging(NumbersOnBoard(), field.Cells())._lines) {
        if (merging._lines)
            co_await Merge(merging);
        co_await Seconds(0.25f);
        merging = BestMerging(NumbersOnBoard(), field.Cells());
    }
}

Routine GameController_Make10::Merge(Merging merging)
{
    const Cell target = merging._target;
    const Ref<NumberedBrick> ten = &TakeOff(target);
    ten->SetNumber(maxNumber);
    ten->Owner().MoveLast();
    std::vector<std::pair<Ref<NumberedBrick>, Cell>> others;
    for (const Cell cell : merging._cells)
        if (field[cell]) {
            others.emplace_back(&TakeOff(cell), cell);
            others.back().first->SetColorIndex(maxNumber - 1);
        }

    for (const auto& [brick, from] : others) {
        std::vector<Point> route;
        for (const Cell cell : WaveAlgorithm::GetPath(field, from, target, [](const auto& taken) { return !taken; }))
            route.push_back(GetBrickPosition(cell));
        brick->Start(brick->Walk(route));
    }
    for (const auto& [brick, from] : others)
        co_await Until([brick = brick] { return !brick; });
    co_await Seconds(0.1f);
    PlaySound(SoundId::Merging);
    ten->Merge();
    co_await Seconds(0.25f);

    GetCoin(target);
    ten->Destroy();
    gameState->SetScore(gameState->score + 1);
    UpdateCounters();
    SaveGame();
}

void GameController_Make10::GetCoin(Cell cell)
{
    UserProgress& progress = UserProgress::Current();
    progress.SetCoins(progress.Coins() + 1);
    Object& coin = Copy(*Coinvfx, fieldTransform.Get());
    coin.SetAnchored(GetBrickPosition(cell));
    coin.DestroyAfter(1.5f);
    if (AudioController::_instance)
        AudioController::_instance->PlayCoinCollected();
}

void GameController_Make10::UpdateCounters()
{
    const Numbers numbers = NumbersOnBoard();
    for (int x = 0; x < numbers.Columns(); ++x)
        columnNumbers.at(size_t(x))->UpdateValue(ColumnSum(numbers, x), maxNumber);
    for (int y = 0; y < numbers.Rows(); ++y)
        rawNumbers.at(size_t(y))->UpdateValue(RowSum(numbers, y), maxNumber);
}

// ---- the end ----

void GameController_Make10::CheckGameOver()
{
    for (size_t slot = 0; slot < figures.size(); ++slot)
        if (!RoomFor(slot).empty())
            return;
    gameState->isGameOver = true;
    SaveGame();
    GameOver.Raise();
}

void GameController_Make10::OnLastChanceCompleted()
{
    gameState->isGameOver = false;
    gameState->ClearSave();
    UpdateCounters();
    Start(FinishMove({}));
}

void GameController_Make10::OnBoostersComplete()
{
    UpdateCounters();
    SaveGame();
    Start(FinishMove({}));
}

}
