#pragma once
#include "engine/core.h"
#include "engine/draw/sprite.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"
#include <array>

namespace treasure_miner {

/// The sides of a tile, counter-clockwise, because a tap turns tiles that way.
enum Side { Up, Left, Down, Right };
constexpr Side Opposite(Side side) { return Side((side + 2) % 4); }

/// One piece of tunnel. A tap turns it by a quarter turn.
class Home final : public Component, public HearsDown {
public:
    // Before any turn, a Straight is open at the top and bottom, a Bend at the top and left.
    enum Kind { Straight = 1, Bend };
    void Lay(Kind kind, int step);
    bool OpensTo(Side side) const { return side == R || side == (R + (Num == Straight ? 2 : 1)) % 4; }
    bool IsFed() const; // returns true if light can come in from a neighbour
    // Returns true if the piece is turned as in the solved level. `sign` is the character for the piece's cell in
    // Levels::Level::_solved. For `.`, the function always returns true: such a piece isn't on the way to the gold.
    bool LiesAs(char sign) const;

    Kind Num = Straight;
    int R = 0; // the number of quarter turns, counter-clockwise
    std::array<Ref<Home>, 4> Homes;
    bool Ready = false; // true if the light has reached this piece
    bool Click = false; // true while the piece is turning
    bool Firsthome = false;

private:
    void HearDown(const PointerEvent& event) override;
    void OnFrame() override;
    Routine TurnOnce();

    std::vector<Picture> _dark, _lit; // one for each kind
    Needed<Sprite> _picture;
    Needed<Object> Stone;
    std::vector<Clip> Sounds;

    DESCRIBE(Home, Component, Firsthome, _dark, _lit, _picture, Stone, Sounds)
};

/// The levels in three packs, one for each difficulty. A data asset (a JSON file of shared data).
class Levels final : public Component {
public:
    /// A level at its start (`_laid`) and when it is solved (`_solved`). Each string is a row of the board, with a sign
    /// for each cell:
    /// - `|` and `-` are straight pieces.
    /// - `J`, `7`, `F` and `L` are bends. Each of these signs has the shape of its bend.
    /// - `M` is the entrance.
    /// - `$` is the gold. The light reaches it from the right.
    /// - `.` is rock. In `_solved`, it also stands for pieces that aren't on the way to the gold.
    struct Level {
        std::vector<std::string> _laid, _solved;
        DESCRIBE_RECORD(Level, _laid, _solved)
    };
    std::vector<Level> EasyLevels, MedLevels, HardLevels;

    DESCRIBE(Levels, Component, EasyLevels, MedLevels, HardLevels)
};

/// Runs one level. Light spreads from the entrance through all connected pieces, until it reaches the gold.
class Mine final : public Component {
public:
    void Dig(const Levels::Level& level, bool shuffles);
    void CountTurn(); // called after each turn of a piece
    Home* At(size_t row, size_t column) const { return _tiles[row * _columns + column].Get(); }
    bool IsWon() const { return _isWon; }
    const Home* NextToTurn() const; // returns the first piece on the way to the gold that is still turned wrongly

    int Move = 0;
    // GoldFound is raised as soon as the way to the gold is open. The light still needs a moment to get there. Won is
    // raised when the light has reached the gold.
    Event<> GoldFound, Won;

private:
    void Place(char sign, Point place);
    void MeetNeighbours();
    void Shuffle();
    void Darken();
    bool Spread(); // lights one more piece; returns false if the light can't go further
    bool IsGoldLit() const { return _last->Ready && _last->OpensTo(Left); }
    Routine Shine();

    Needed<Object> _tile, _entrance, _rock, _treasure; // each cell of the level gets a copy of one of these
    Needed<Object> _board;
    Ref<Object> _gold;
    Point _room; // width and height of the place for the board
    float _largestTile = 2, _secondsForATile = 0.06f;
    Clip magicSfx;

    std::vector<Ref<Home>> _tiles; // one for each cell, row by row; null if the cell has no tunnel
    size_t _columns = 0;
    std::vector<std::string> _solved;
    Ref<Home> _last;
    bool _isWon = false;

    DESCRIBE(Mine, Component, _tile, _entrance, _rock, _treasure, _board, _room, _largestTile, _secondsForATile,
             magicSfx)
};

}
