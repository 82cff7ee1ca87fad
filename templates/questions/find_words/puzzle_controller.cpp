#include "templates/questions/find_words/puzzle_controller.h"
#include "content/inputs/questions_inputs.h"
#include "core/extensions/collections.h"
#include "engine/text/text.h"
#include "engine/ui/groups.h"
#include <algorithm>

namespace find_words {

COMPONENT(PuzzleNode);
COMPONENT(PuzzleController);

void PuzzleNode::Initialize(int row, int column, int arrayIndex)
{
    RowIndex = row;
    ColumnIndex = column;
    ArrayIndex = arrayIndex;
    _nodeText->SetText(std::to_string(arrayIndex));
}

void PuzzleNode::ShowText(std::string_view text)
{
    _nodeText->SetText(text);
    IsOccupied = true;
    _occupied.Raise();
}

/// A random node, or the nearest free one before it; null if all are occupied.
static PuzzleNode* DrawFreeNode(const std::vector<Ref<PuzzleNode>>& nodes)
{
    const int count = int(nodes.size()), drawn = Random::Whole(0, count);
    for (int back = 0; back < count; ++back)
        if (const Ref<PuzzleNode>& node = InTurn(nodes, drawn - back); !node->IsOccupied)
            return node.Get();
    return nullptr;
}

void PuzzleController::Populate(const FindWordsPuzzleInput& input)
{
    _rows = input._puzzleRows;
    _columns = input._puzzleColumns;
    InitPuzzleBoard();
    for (const PuzzleInputWord& word : input._puzzleInputWords) {
        if (EmptyNodes() < int(word._lettersKeys.size()))
            break;
        ShowWordInPuzzleBoard(word._lettersKeys);
    }
}

void PuzzleController::InitPuzzleBoard()
{
    Object& board = _puzzleBoardContainer->Owner();
    _puzzleBoardContainer->_columns = _columns;
    for (int i = 0; i < _rows * _columns; ++i) {
        _puzzleNodes.push_back(Copy(*_nodeTemplate, &board).Get<PuzzleNode>());
        _puzzleNodes.back()->Initialize(i / _columns, i % _columns, i);
    }
    LayoutGroup::LayOutNow(board);
    const Point room = board.Parent()->Size();
    const float scale = std::min(room._x / board.Size()._x, room._y / board.Size()._y);
    board.SetScale({scale, scale, 1});
}

void PuzzleController::ShowWordInPuzzleBoard(const std::vector<std::string>& texts)
{
    constexpr int Tries = 6;
    if (texts.size() < 2)
        return Log("Word length can not be less than 2..");
    for (int i = 0; i < Tries; ++i) {
        const Nodes line = GetLinkedNodesForWordLength(texts.size());
        if (line.size() < texts.size())
            continue;
        for (size_t n = 0; n < texts.size(); ++n)
            line.at(n)->ShowText(texts[n]);
        return;
    }
}

/// The line is shorter than `length` if it meets the edge or another word.
PuzzleController::Nodes PuzzleController::GetLinkedNodesForWordLength(size_t length) const
{
    const PuzzleNode* first = DrawFreeNode(_puzzleNodes);
    const PuzzleNode* second = first ? DrawFreeNode(NeighboursOf(*first)) : nullptr;
    if (!second)
        return {};
    Nodes line;
    int row = first->RowIndex, column = first->ColumnIndex;
    while (line.size() < length && IsOnBoard(row, column) && !Maybe(GetNode(row, column))->IsOccupied) {
        line.push_back(GetNode(row, column));
        row += second->RowIndex - first->RowIndex;
        column += second->ColumnIndex - first->ColumnIndex;
    }
    return line;
}

PuzzleController::Nodes PuzzleController::NeighboursOf(const PuzzleNode& node) const
{
    Nodes around;
    for (int row = node.RowIndex - 1; row <= node.RowIndex + 1; ++row)
        for (int column = node.ColumnIndex - 1; column <= node.ColumnIndex + 1; ++column)
            if (IsOnBoard(row, column) && GetNode(row, column) != &node)
                around.push_back(GetNode(row, column));
    return around;
}

bool PuzzleController::IsOnBoard(int row, int column) const
{
    return row >= 0 && row < _rows && column >= 0 && column < _columns;
}

PuzzleNode* PuzzleController::GetNode(int row, int column) const
{
    if (const int index = row * _columns + column; index >= 0 && index < NodesCount())
        return _puzzleNodes[size_t(index)].Get();
    LogError("Incorrect Index being accessed in Puzzle Nodes");
    return nullptr;
}

int PuzzleController::EmptyNodes() const
{
    return int(std::ranges::count_if(_puzzleNodes, [](const Ref<PuzzleNode>& node) { return !node->IsOccupied; }));
}

}
