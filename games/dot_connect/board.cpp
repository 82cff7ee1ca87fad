#include "games/dot_connect/board.h"
#include "core/extensions/collections.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace dotconnect {

// ---- one line ----

int PlacedLine::IndexOf(CellPos at) const
{
    const auto found = std::ranges::find(_cells, at);
    return found == _cells.end() ? -1 : int(found - _cells.begin());
}

void PlacedLine::Lay(const Path& cells)
{
    *this = {cells};
    JoinIfNear();
}

void PlacedLine::JoinIfNear() { _isComplete = _isComplete || (Count() > 2 && Head().IsNextTo(_cells.back())); }

void PlacedLine::CutBack(CellPos at, bool keepsIt)
{
    if (_isComplete && IndexOf(at) < Count() / 2)
        std::ranges::reverse(_cells);
    _isComplete = false;
    _cells.erase(_cells.begin() + IndexOf(at) + keepsIt, _cells.end() - 1);
}

void PlacedLine::MarkCuts(const PlacedLine& crossing)
{
    std::vector<int> hits;
    for (int i = 1; i < Count() - 1; ++i)
        if (crossing.IndexOf(_cells[size_t(i)]) >= 0)
            hits.push_back(i);
    _cutFrom = 0, _cutTo = -1;
    if (hits.empty())
        return;
    const bool isNearStart = hits.size() == 1 ? hits[0] < Count() / 2 : hits.front() < Count() - 1 - hits.back();
    const bool losesStart = _isComplete && isNearStart;
    _cutFrom = losesStart ? 1 : hits.front();
    _cutTo = losesStart ? hits.back() : Count() - 2;
}

void PlacedLine::RemoveCut()
{
    if (_cutTo < _cutFrom)
        return;
    _cells.erase(_cells.begin() + _cutFrom, _cells.begin() + _cutTo + 1);
    if (_cutFrom == 1 && Count() > 2)
        std::ranges::reverse(_cells); // the rest now grows from the other dot
    *this = {_cells};
}

// ---- setting up ----

Board::Board(LevelData& level, LevelSaveData saved) : _level(&level)
{
    _saved.id = saved.id;
    for (const Path& solution : level.LinePositions())
        _lines.push_back({{solution.front(), solution.back()}});
    if (Fits(saved)) {
        _saved = std::move(saved);
        Restore(_saved.placed_line_segments);
    }
    _saved.placed_line_segments = Positions();
}

bool Board::Fits(const LevelSaveData& saved) const
{
    const auto isLine = [this](int line) { return line >= 0 && line < int(_lines.size()); };
    if (saved.placed_line_segments.size() != _lines.size() || !std::ranges::all_of(saved.hints, isLine))
        return false;
    for (size_t i = 0; i < _lines.size(); ++i) {
        const Path path = PathFrom(saved.placed_line_segments.at(i));
        if (path.size() < 2 || !_lines[i].IsEnd(path.front()) || !_lines[i].IsEnd(path.back()) ||
            path.front() == path.back())
            return false;
        for (size_t n = 1; n + 1 < path.size(); ++n)
            if (!IsFree(path[n]) || !path[n].IsNextTo(path[n - 1]))
                return false;
    }
    return true;
}

void Board::Restore(const std::vector<std::vector<int>>& lines)
{
    for (size_t i = 0; i < _lines.size(); ++i)
        _lines[i].Lay(PathFrom(lines[i]));
}

std::vector<std::vector<int>> Board::Positions() const
{
    std::vector<std::vector<int>> positions;
    for (const PlacedLine& line : _lines)
        positions.push_back(NumbersOf(line._cells));
    return positions;
}

// ---- the finger ----

void Board::Touch(CellPos at)
{
    if (!_level->Contains(at) || at == _lastCell)
        return;
    if (!std::exchange(_lastCell, at))
        return Begin(at);
    if (_active < 0)
        return;
    PlacedLine& drawn = _lines[size_t(_active)];
    Extend(drawn, at);
    for (PlacedLine& other : _lines)
        if (&other != &drawn)
            other.MarkCuts(drawn);
}

void Board::Begin(CellPos at)
{
    _active = LineAt(at);
    if (_active < 0)
        return;
    PlacedLine& line = _lines[size_t(_active)];
    if (!line.IsEnd(at))
        return line.CutBack(at, true);
    if (at == line._cells.back())
        std::ranges::reverse(line._cells);
    line.Clear();
}

void Board::Extend(PlacedLine& line, CellPos to)
{
    line._isComplete = false;
    if (line.IndexOf(to) >= 0 && to != line._cells.back())
        return line.CutBack(to, true);
    while (const std::optional<CellPos> next = StepTowards(line.Head(), to)) {
        if (line.IndexOf(*next) >= 0)
            line.CutBack(*next, true);
        else
            line._cells.insert(line._cells.end() - 1, *next);
    }
    line._isComplete = to == line._cells.back() && line.Head().IsNextTo(to);
}

std::optional<CellPos> Board::StepTowards(CellPos from, CellPos to) const
{
    const int rows = to.row - from.row, cols = to.col - from.col;
    const CellPos byRow{from.row + (rows > 0 ? 1 : -1), from.col}, byCol{from.row, from.col + (cols > 0 ? 1 : -1)};
    const bool canByRow = rows != 0 && IsFree(byRow), canByCol = cols != 0 && IsFree(byCol);
    if (canByRow && (std::abs(rows) > std::abs(cols) || !canByCol))
        return byRow;
    return canByCol ? std::optional(byCol) : std::nullopt;
}

bool Board::IsFree(CellPos at) const
{
    return _level->At(at) == Ground::Open &&
           std::ranges::none_of(_lines, [at](const PlacedLine& line) { return line.IsEnd(at); });
}

void Board::Lift()
{
    _lastCell.reset();
    const int drawn = std::exchange(_active, -1);
    if (drawn < 0)
        return;
    for (PlacedLine& line : _lines) {
        line.RemoveCut();
        line.JoinIfNear();
    }
    const Path before = PathFrom(_saved.placed_line_segments.at(size_t(drawn))), &now = _lines[size_t(drawn)]._cells;
    if (now != before && now != Path(before.rbegin(), before.rend()))
        KeepMove(drawn, drawn != _lastChanged);
}

void Board::TakeBack()
{
    _lastCell.reset();
    _active = -1;
    Restore(_saved.placed_line_segments);
}

void Board::KeepMove(int line, bool counts)
{
    _level->_undo = {std::exchange(_saved.placed_line_segments, Positions()), _saved.num_moves, _lastChanged};
    _saved.num_moves += counts;
    _lastChanged = line;
}

// ---- the buttons ----

void Board::ShowHint()
{
    const bool areAllComplete = CompleteLines() == int(_lines.size());
    std::vector<int> candidates;
    for (size_t i = 0; i < _lines.size(); ++i)
        if (areAllComplete || !_lines[i]._isComplete)
            candidates.push_back(int(i));
    if (candidates.empty())
        return;
    const int line = GetRandom(candidates);
    ShowSolution(line);
    _saved.hints.push_back(line);
    KeepMove(line, true);
}

void Board::ShowSolution(int line)
{
    const Path& solution = _level->LinePositions()[size_t(line)];
    _lines[size_t(line)].Clear();
    for (size_t i = 1; i + 1 < solution.size(); ++i)
        if (const int other = LineAt(solution[i]); other >= 0)
            _lines[size_t(other)].CutBack(solution[i], false);
    _lines[size_t(line)].Lay(solution);
    std::ranges::for_each(_lines, &PlacedLine::JoinIfNear);
}

void Board::UndoLastMove()
{
    const std::optional<LevelData::Snapshot> before = std::exchange(_level->_undo, std::nullopt);
    if (!before)
        return;
    Restore(before->_lines);
    _saved.placed_line_segments = before->_lines;
    _saved.num_moves = before->_moves;
    _lastChanged = before->_lastChangedLine;
}

void Board::ResetBoard()
{
    std::ranges::for_each(_lines, &PlacedLine::Clear);
    for (const int line : _saved.hints)
        ShowSolution(line);
    _saved.placed_line_segments = Positions();
    _saved.num_moves = int(_saved.hints.size());
    _level->_undo.reset();
    _lastChanged = -1;
}

// ---- the state of the board ----

int Board::LineAt(CellPos at) const
{
    const auto found = std::ranges::find_if(_lines, [at](const PlacedLine& line) { return line.IndexOf(at) >= 0; });
    return found == _lines.end() ? -1 : int(found - _lines.begin());
}

bool Board::IsHinted(int line) const { return std::ranges::count(_saved.hints, line) > 0; }

int Board::CompleteLines() const { return int(std::ranges::count_if(_lines, &PlacedLine::_isComplete)); }

int Board::FillPercent() const
{
    int drawn = 0, blank = 0;
    for (size_t i = 0; i < _lines.size(); ++i) {
        drawn += _lines[i].Count() - 2 - (_lines[i]._cutTo + 1 - _lines[i]._cutFrom);
        blank += int(_level->LinePositions()[i].size()) - 2;
    }
    const double percent = 100.0 * drawn / std::max(blank, 1);
    return int(percent > 99 ? std::floor(percent) : std::ceil(percent));
}

bool Board::IsSolved() const
{
    for (int row = 0; row < _level->GridRows(); ++row)
        for (int col = 0; col < _level->GridCols(); ++col)
            if (_level->At({row, col}) == Ground::Open && LineAt({row, col}) < 0)
                return false;
    return !_lines.empty() && CompleteLines() == int(_lines.size());
}

}
