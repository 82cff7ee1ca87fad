#pragma once
#include "core/extensions/collections.h"
#include "engine/scene/needed.h"
#include "engine/scene/pool.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/pointer.h"
#include "games/dot_connect/board.h"
#include "games/dot_connect/grid_cell.h"

namespace dotconnect {

/// Shows a Board, and lets the first finger that comes down draw on it.
class GameGrid final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    void SetupLevel(LevelData& level, LevelSaveData saved);
    bool IsIdle() const { return _board && !_finger && !_board->IsSolved(); } // while false, the buttons do nothing
    void ShowHint() { Press(&Board::ShowHint); }
    void UndoLastMove() { Press(&Board::UndoLastMove); }
    void ResetBoard() { Press(&Board::ResetBoard); }

    const Board& GetBoard() const { return *_board; }
    GridCell& Cell(CellPos at) const { return *_cells[size_t(at.row * _board->Level().GridCols() + at.col)]; }

    Event<> Changed;
    Event<int> ActiveLevelCompleted; // the int is the number of moves

private:
    void OnCreate() override { _pool = Pool(gridCellPrefab.Get()); }
    void OnFrame() override;
    std::optional<CellPos> RowToShow() const;
    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;
    void Follow(const PointerEvent& event);
    void Press(void (Board::*button)());
    void Settle();
    void Cheer(const PlacedLine& line);
    void Draw();
    void DrawLine(int index);
    const LineLook& LookOf(int line) const { return InTurn(lineColors, line); }

    Needed<Object> gridContainer;
    Ref<Object> gridCellPrefab;
    std::vector<LineLook> lineColors;
    Needed<Shape> cursorImage;
    Needed<Text> moveAmountText, lineAmountText, fillAmountText;
    Needed<Button> undoButton;
    /// A hand that shows how to draw a line. It appears in the first level of a pack (a set of levels), until the first
    /// move is made, and again if the child stops playing.
    Needed<Object> _firstHelp;

    std::optional<Board> _board;
    Pool _pool;
    std::vector<Ref<GridCell>> _cells;
    float _cellSize = 1;
    std::optional<int> _finger;
    std::optional<CellPos> _underFinger;

    DESCRIBE(GameGrid, Component, gridContainer, gridCellPrefab, lineColors, cursorImage, moveAmountText,
             lineAmountText, fillAmountText, undoButton, _firstHelp, UndoLastMove, ResetBoard)
};

}
