#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Grid;
class Text;
}
struct FindWordsPuzzleInput;

namespace find_words {

/// One cell of the grid. If a word goes through the cell, the cell shows one of the word's letters. All other cells
/// show their index. These pale numbers are part of the puzzle's look.
class PuzzleNode final : public Component {
public:
    void Initialize(int row, int column, int arrayIndex);
    void ShowText(std::string_view text);

    int ArrayIndex = 0, RowIndex = 0, ColumnIndex = 0;
    bool IsOccupied = false;

private:
    Needed<Text> _nodeText;
    Event<> _occupied;

    DESCRIBE(PuzzleNode, Component, _nodeText, _occupied)
};

/// Writes words into a grid, each along a straight line in one of eight directions. If there is no room for a word, it
/// is left out.
class PuzzleController final : public Component {
public:
    void Populate(const FindWordsPuzzleInput& input);
    PuzzleNode* GetNode(int row, int column) const;
    int EmptyNodes() const;
    int NodesCount() const { return int(_puzzleNodes.size()); }

private:
    using Nodes = std::vector<Ref<PuzzleNode>>;

    void InitPuzzleBoard();
    void ShowWordInPuzzleBoard(const std::vector<std::string>& texts);
    Nodes GetLinkedNodesForWordLength(size_t length) const;
    Nodes NeighboursOf(const PuzzleNode& node) const;
    bool IsOnBoard(int row, int column) const;

    Needed<Object> _nodeTemplate;
    Needed<Grid> _puzzleBoardContainer; // the grid; it is scaled to fit into its parent object
    int _rows = 0, _columns = 0;
    Nodes _puzzleNodes; // row by row

    DESCRIBE(PuzzleController, Component, _nodeTemplate, _puzzleBoardContainer)
};

}
