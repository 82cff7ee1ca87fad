#pragma once
#include "games/bubble_shooter/rules/level_info.h"
#include <array>
#include <optional>

namespace bubble_shooter {

struct Cell {
    int _row = 0, _column = 0;
    auto operator<=>(const Cell&) const = default;
};
using Cells = std::vector<Cell>;

/// The path of a shot. Positions are measured in tiles, from the middle of the top row.
struct Flight {
    std::vector<Point> _way; // the launcher, each point where the bubble bounces off a wall, and the end of the path
    std::optional<Cell> _touched, _landing;
};

/// What a shot did, step by step.
struct Outcome {
    enum class What { Bursts, Falls, Changes, LosesLeaf };
    struct Step {
        What _what;
        Cell _cell;
        TileInfo _bubble; // the bubble or leaf that disappears; for Changes: the new bubble
        float _at;        // when to show the step, in seconds after the shot bubble has arrived
    };
    std::vector<Step> _steps;
    int _groups = 0; // groups of bubbles that have disappeared; each one adds to the energy orb
    float End() const;
};

struct GameState {
    int Score = 0, CollectedCollectables = 0, CollectedLeaves = 0;
    std::array<int, 10> ExplodedBubbles{};
    int Collected(const LevelGoal& goal) const;
};

/// The honeycomb of bubbles and its rules, without anything visible.
class Board {
public:
    static constexpr float TileWidthMultiplier = 0.91f, TileHeightMultiplier = 0.85f;

    Board(const LevelInfo& level, Colours drawn, int bubbleScore);

    int Rows() const { return int(_tiles.size()); }
    int Width(int row) const { return _columns - (row & 1); }
    TileInfo At(Cell cell) const; // its kind is None outside the board
    // True if there is a leaf above this column. The child wins the leaf when the bubble in row 0 is gone.
    bool HasLeaf(int column) const { return _leaves[size_t(column)]; }
    Point PlaceOf(Cell cell) const;
    // A flying bubble bounces off when its middle is this far to the left or right of the board's middle.
    float Wall() const { return float(_columns - 1) * TileWidthMultiplier / 2; }
    int GetGround() const;
    float ScrolledHeight() const; // how much of the board is out of sight above the screen
    Point Launcher() const;
    bool IsWon() const;
    TileInfo RandomBubble() const; // a bubble in a colour that is still on the board

    Flight Trace(Point direction) const;
    Outcome Land(TileInfo shot, Cell cell, std::optional<Cell> touched);
    Cells Neighbours(Cell cell) const; // without the empty cells
    static int RingDistance(Cell a, Cell b);

    std::vector<LevelGoal> Goals;
    GameState State;

private:
    bool IsValid(Cell cell) const { return cell._row >= 0 && cell._column >= 0 && cell._column < Width(cell._row); }
    TileInfo& Place(Cell cell) { return _tiles[size_t(cell._row)][size_t(cell._column)]; }
    template <class Test>
    Cells AllWhere(Test test) const;
    template <class Test>
    Cells Spread(Cells from, Test joins) const;
    std::optional<Cell> TouchedAt(Point place) const;
    std::optional<Cell> Nearest(const Cells& cells, Point place) const;
    Cells GetMatches(Cell cell) const;
    Cells Selection(Cell booster, std::optional<Cell> touched) const;
    void RunPostShootingLogic(Cell cell, std::optional<Cell> touched);
    void DestroyTiles(Cells cells, Cell middle, float at);
    void DestroyBubble(Cell cell, float at);
    void TurnVoid(Cell cell, int colour, float at);
    void Uncover(Cell cell, float at);
    void Take(Cell cell, Outcome::What how, float at);
    void RemoveFloatingGroups();

    int _columns, _bubbleScore;
    Colours _drawn;
    std::vector<std::vector<TileInfo>> _tiles;
    std::vector<bool> _leaves;
    TileInfo _shot;
    Outcome _outcome;
};

}
