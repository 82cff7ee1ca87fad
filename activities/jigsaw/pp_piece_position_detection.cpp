#include "activities/jigsaw/pp_piece_position_detection.h"
#include "activities/jigsaw/pp_puzzle_controller.h"
#include <cmath>

namespace jigsaw {

COMPONENT(PPPiecePositionDetection);

void PPPiecePositionDetection::FindMistakes(std::vector<std::string>& mistakes) const
{
    MustBeOn::FindMistakes(mistakes);
    if (_reach <= 0)
        mistakes.push_back("reach must be greater than 0, or no piece finds its place");
}

void PPPiecePositionDetection::Watch(PPPuzzleController& board, int cell)
{
    _board = &board;
    _cell = cell;
    Owner()._name = Name("BackgroundCollider" + std::to_string(cell));
    Owner().SetAnchored(board.MiddleOfCell(cell));
    Show();
}

void PPPiecePositionDetection::OnLateFrame()
{
    Object* piece = _board->HeldPiece();
    const Point off = piece ? piece->Anchored() - Owner().Anchored() : Point{};
    const Point reach = _board->CellSize() * _reach;
    if (std::abs(off._x) > reach._x || std::abs(off._y) > reach._y)
        piece = nullptr;
    const bool hasEntered = piece && piece != _visitor.Get();
    _visitor = piece;
    if (!hasEntered)
        return;
    if (piece == _board->Pieces()[_cell].Get())
        _board->PiecePlaceFound(_cell);
    else
        _board->RefusePiece(*piece);
}

}
