#include "games/dot_connect/game_grid.h"
#include "engine/ui/finger_way.h"
#include "games/host/guide/guide.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace dotconnect {

COMPONENT(GameGrid);

void GameGrid::SetupLevel(LevelData& level, LevelSaveData saved)
{
    for (const Ref<GridCell>& cell : std::exchange(_cells, {}))
        _pool.Return(cell->Owner());
    _board.emplace(level, std::move(saved));
    _finger.reset();
    cursorImage->Hide();

    const float rows = float(level.GridRows()), cols = float(level.GridCols());
    _cellSize = std::min(gridContainer->Size()._x / cols, gridContainer->Size()._y / rows);
    for (int row = 0; row < level.GridRows(); ++row)
        for (int col = 0; col < level.GridCols(); ++col) {
            Object& view = _pool.Take(gridContainer.Get());
            view.MoveLast();
            view.SetScale(_cellSize / view.Size()._x);
            view.SetAnchored(Point{float(col) - (cols - 1) / 2, (rows - 1) / 2 - float(row)} * _cellSize);
            _cells.push_back(view.Get<GridCell>());
            _cells.back()->Setup(level, {row, col});
        }
    Draw();
}

// ---- the finger ----

void GameGrid::HearDown(const PointerEvent& event)
{
    if (!IsIdle())
        return;
    _finger = event._id;
    _underFinger.reset();
    Follow(event);
    if (_board->ActiveLine() < 0)
        KeepFinger(false);
}

void GameGrid::HearHeld(const PointerEvent& event)
{
    if (_finger == event._id)
        Follow(event);
}

void GameGrid::Follow(const PointerEvent& event)
{
    const Point place = event.PlaceOn(*gridContainer);
    const CellPos at{int(std::floor(float(_board->Level().GridRows()) / 2 - place._y / _cellSize)),
                     int(std::floor(float(_board->Level().GridCols()) / 2 + place._x / _cellSize))};
    cursorImage->Owner().SetAnchored(place);
    if (std::exchange(_underFinger, at) == at)
        return;
    _board->Touch(at);
    Draw();
    AudioController::Current().PlayCoinCollected();
    if (const int line = _board->ActiveLine(); line >= 0) {
        cursorImage->SetTint(LookOf(line)._colour);
        cursorImage->SetOpacity(0.5f);
        cursorImage->Show();
    }
}

/// Returns true if this touch was a hand resting on the screen: the touch was cancelled, and has hardly moved. Touches
/// are also cancelled when the app goes to the background. What a finger has drawn must stay then, so a touch that has
/// moved further isn't taken for a resting hand.
static bool IsRestingHand(const PointerEvent& event)
{
    return event._cancelled && Distance(event._start, event._position) < 5 * DragBegins();
}

void GameGrid::HearUp(const PointerEvent& event)
{
    if (_finger != event._id)
        return;
    if (!event._cancelled)
        Follow(event);
    _finger.reset();
    cursorImage->Hide();
    const int drawn = IsRestingHand(event) ? -1 : _board->ActiveLine();
    IsRestingHand(event) ? _board->TakeBack() : _board->Lift();
    Settle();
    if (drawn >= 0 && _board->Lines()[size_t(drawn)]._isComplete)
        Cheer(_board->Lines()[size_t(drawn)]);
}

void GameGrid::Press(void (Board::*button)())
{
    if (!IsIdle())
        return;
    (*_board.*button)();
    Settle();
}

void GameGrid::Settle()
{
    Draw();
    Changed.Raise();
    if (_board->IsSolved())
        ActiveLevelCompleted.Raise(_board->Saved().num_moves);
}

// ---- what is seen ----

void GameGrid::Cheer(const PlacedLine& line)
{
    AudioController::Current().PlayPowerUp();
    for (const CellPos end : {line._cells.front(), line._cells.back()}) {
        Cell(end).Pop();
        Burst("Sparkle", Cell(end).Owner(), 1.5f);
    }
}

void GameGrid::Draw()
{
    for (const Ref<GridCell>& cell : _cells)
        cell->ClearLine();
    for (int i = 0; i < int(_board->Lines().size()); ++i)
        DrawLine(i);

    const int moves = _board->Saved().num_moves;
    moveAmountText->SetNumber(moves);
    lineAmountText->SetText(std::to_string(_board->CompleteLines()) + "/" + std::to_string(_board->Lines().size()));
    fillAmountText->SetText(std::to_string(_board->FillPercent()) + "%");
    undoButton->SetUsable(_board->Level()._undo.has_value());
}

/// Returns the cell for the picture of a hand that shows how to draw a line, in the first level of a pack. The cell is
/// in the middle of a row that a single line fills. If there are several such rows, the function takes the one nearest
/// to the middle of the grid.
std::optional<CellPos> GameGrid::RowToShow() const
{
    const std::vector<Path>& solution = _board->Level().LinePositions();
    const int middle = _board->Level().GridRows() / 2;
    std::optional<CellPos> shown;
    for (size_t line = 0; line < solution.size() && _board->Level().LevelIndex == 0; ++line) {
        const CellPos first = solution[line].front();
        const bool isRow = int(solution[line].size()) == _board->Level().GridCols() &&
                           std::ranges::all_of(solution[line], [=](CellPos cell) { return cell.row == first.row; });
        if (isRow && !_board->Lines()[line]._isComplete &&
            (!shown || std::abs(first.row - middle) < std::abs(shown->row - middle)))
            shown = CellPos{first.row, _board->Level().GridCols() / 2};
    }
    return shown;
}

void GameGrid::OnFrame()
{
    if (!_board)
        return;
    const std::optional<CellPos> row = RowToShow();
    const int moves = _board->Saved().num_moves;
    _firstHelp->SetShown(row && !_finger && (HasStoppedAt(moves) || moves == 0));
    if (_firstHelp->IsShown())
        _firstHelp->SetWorldPosition(Cell(*row).Owner().WorldPosition());
}

void GameGrid::DrawLine(int index)
{
    const PlacedLine& line = _board->Lines()[size_t(index)];
    const LineLook& look = LookOf(index);
    const int reached = line.Count() - (line._isComplete ? 0 : 1);
    for (int i = 0; i < reached; ++i) {
        GridCell& cell = Cell(line._cells[size_t(i)]);
        if (index != _board->ActiveLine() && line.Count() > 2)
            cell.Tint(look._colour);
        if (line.IsCut(i))
            continue;
        cell.ShowLine(look._colour);
        for (const int next : {i - 1, i + 1})
            if (next >= 0 && next < reached && !line.IsCut(next))
                cell.ReachTo(line._cells[size_t(next)], look._colour);
    }
    for (const CellPos end : {line._cells.front(), line._cells.back()})
        Cell(end).ShowEnd(look, _board->IsHinted(index));
}

}
