#pragma once
#include "engine/core.h"
#include "engine/draw/sprite.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"
#include <array>

namespace treasure_miner {

/// Counter-clockwise, as the tiles turn.
enum Side { Up, Left, Down, Right };
constexpr Side Opposite(Side side) { return Side((side + 2) % 4); }

/// One piece of tunnel. A tap turns it by a quarter.
class Home final : public Component, public HearsDown {
public:
    enum Kind { Straight = 1, Bend }; // unturned, a Straight opens up and down, a Bend up and left
    void Lay(Kind kind, int step);
    bool OpensTo(Side side) const { return side == R || side == (R + (Num == Straight ? 2 : 1)) % 4; }
    bool IsFed() const;           // true if a lit neighbour opens to this piece
    bool LiesAs(char sign) const; // true if the piece is turned as this sign of a solution says

    Kind Num = Straight;
    int R = 0; // quarter turns
    std::array<Ref<Home>, 4> Homes;
    bool Ready = false; // the light has reached it
    bool Click = false; // it is turning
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
    /// Rows of signs. `|` and `-` are straight pieces. `J`, `7`, `F` and `L` are bends, turned as the letters look. `M`
    /// is the entrance, and `$` the gold, to the left of the last piece. Any other sign is rock; in a solution, it is
    /// anything that isn't on the way to the gold.
    struct Level {
        std::vector<std::string> _laid, _solved;
        DESCRIBE_RECORD(Level, _laid, _solved)
    };
    std::vector<Level> EasyLevels, MedLevels, HardLevels;

    DESCRIBE(Levels, Component, EasyLevels, MedLevels, HardLevels)
};

/// One level: light spreads from the entrance through the pieces that fit, until it reaches the gold.
class Mine final : public Component {
public:
    void Dig(const Levels::Level& level, bool shuffles);
    void CountTurn(); // after each turn of a piece
    Home* At(size_t row, size_t column) const { return _tiles[row * _columns + column].Get(); }
    bool IsWon() const { return _isWon; }
    const Home* NextToTurn() const; // the first wrong piece from the entrance to the gold

    int Move = 0;
    Event<> GoldFound, Won; // GoldFound: at the last turn. Won: when the light has reached the gold

private:
    void Place(char sign, Point place);
    void MeetNeighbours();
    void Shuffle();
    void Darken();
    bool Spread(); // lights one more piece; false if there is none
    bool IsGoldLit() const { return _last->Ready && _last->OpensTo(Left); }
    Routine Shine();

    Needed<Object> _tile, _entrance, _rock, _treasure; // to be copied
    Needed<Object> _board;
    Ref<Object> _gold;
    Point _room; // for the board
    float _largestTile = 2, _secondsForATile = 0.06f;
    Clip magicSfx;

    std::vector<Ref<Home>> _tiles; // row by row; none where there is no tunnel
    size_t _columns = 0;
    std::vector<std::string> _solved;
    Ref<Home> _last;
    bool _isWon = false;

    DESCRIBE(Mine, Component, _tile, _entrance, _rock, _treasure, _board, _room, _largestTile, _secondsForATile,
             magicSfx)
};

}
