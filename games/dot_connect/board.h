#pragma once
#include "games/dot_connect/level_data.h"
#include "games/dot_connect/save_data.h"

namespace dotconnect {

/// Two dots and the line that the child draws between them. The line always begins at the first dot.
struct PlacedLine {
    Path _cells;              // the first dot, the cells drawn so far, the second dot
    bool _isComplete = false; // true: the line reaches the second dot
    /// While the child draws another line across this line, the cells from index _cutFrom to index _cutTo are only
    /// marked as cut off. They are removed when the finger lifts. If no cell is marked, _cutTo is less than _cutFrom.
    int _cutFrom = 0, _cutTo = -1;

    int Count() const { return int(_cells.size()); }
    CellPos Head() const { return _cells[_cells.size() - 2]; }
    int IndexOf(CellPos at) const; // -1 if the cell isn't on the line
    bool IsEnd(CellPos at) const { return at == _cells.front() || at == _cells.back(); }
    bool IsCut(int index) const { return index >= _cutFrom && index <= _cutTo; }

    void Lay(const Path& cells);
    void Clear() { Lay({_cells.front(), _cells.back()}); }
    /// Cuts the line at this cell. A complete line keeps its longer part. An incomplete line keeps the part that begins
    /// at the first dot. `keepsIt` decides whether the cell itself stays in the line.
    void CutBack(CellPos at, bool keepsIt);
    void MarkCuts(const PlacedLine& crossing);
    void RemoveCut();
    void JoinIfNear();
};

/// The rules: one finger draws lines from dot to dot until they fill the grid.
class Board {
public:
    Board(LevelData& level, LevelSaveData saved); // ignores saved data that doesn't fit the level

    void Touch(CellPos at); // call it for each cell that the finger touches
    void Lift();
    void TakeBack(); // undoes everything since the finger came down
    void ShowHint();
    void UndoLastMove();
    void ResetBoard();

    const LevelData& Level() const { return *_level; }
    const LevelSaveData& Saved() const { return _saved; }
    const std::vector<PlacedLine>& Lines() const { return _lines; }
    int ActiveLine() const { return _active; } // -1: none
    int LineAt(CellPos at) const;
    bool IsHinted(int line) const;
    int CompleteLines() const;
    int FillPercent() const;
    bool IsSolved() const;

private:
    void Begin(CellPos at);
    void Extend(PlacedLine& line, CellPos to);
    std::optional<CellPos> StepTowards(CellPos from, CellPos to) const;
    bool IsFree(CellPos at) const;
    void ShowSolution(int line);
    void KeepMove(int line, bool counts);
    void Restore(const std::vector<std::vector<int>>& lines);
    bool Fits(const LevelSaveData& saved) const;
    std::vector<std::vector<int>> Positions() const;

    LevelData* _level;
    LevelSaveData _saved;
    std::vector<PlacedLine> _lines;
    int _active = -1, _lastChanged = -1;
    std::optional<CellPos> _lastCell; // the cell that the finger touched last; empty while no finger is down
};

}
