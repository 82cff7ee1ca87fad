#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/image.h"
#include "games/host/store/game_constants.h"
#include "games/unblock_the_ball/level.h"

namespace unblock_the_ball {

inline constexpr float TileSize = 300; // width and height of a tile, before the board is scaled to fit the screen

class SoundManager final : public Singleton<SoundManager> {
public:
    Clip moveTileSound, star1Sound, star2Sound, star3Sound, pathCompletedSound, hintSound, scoreSound, goalSound;

private:
    DESCRIBE(SoundManager, Singleton<SoundManager>, moveTileSound, star1Sound, star2Sound, star3Sound,
             pathCompletedSound, hintSound, scoreSound, goalSound)
};

class Tile final : public Component {
public:
    static constexpr float movSpeed = 15 * TileSize / 1.5f, rotationSpeed = 900;

    void Lay(const LaidTile& laid);
    bool isStartTile() const { return _laid._type == TileType::Start; }
    bool isGoalTile() const { return _laid._type == TileType::Goal; }
    std::vector<Cell> Ends() const; // returns the cells to which the tile's track leads
    bool TakeStar();                // returns false if the tile has no star

    Routine Rotate(); // a quarter turn clockwise
    Routine Fall();

    LaidTile _laid; // the tile's present place and turn

private:
    Needed<Image> _face, _track;
    Needed<Object> _star, _flag, _arrows;
    Picture _loose, _fixed, _rotatable;
    std::vector<Picture> _tracks; // one picture for each TileType

    DESCRIBE(Tile, Component, _face, _track, _star, _flag, _arrows, _loose, _fixed, _rotatable, _tracks)
};

class Ball final : public Component {
public:
    Routine RollTo(Point waypoint);

private:
    float movSpeed = 3 * TileSize;

    DESCRIBE(Ball, Component, movSpeed)
};

/// Shows the way to the goal with a row of marks. The marks appear one after the other, and disappear at the next
/// touch. Each mark is a child object of this component's object.
class Hint final : public Component {
public:
    void AddMarker(const LaidTile& tile, Point place);
    bool IsShowing() const { return _isShowing; }
    Routine ShowHintPath();

private:
    Needed<Object> _marker;
    std::vector<Picture> _tracks; // one picture for each TileType
    float timeStep = 0.1f;
    bool _isShowing = false;

    DESCRIBE(Hint, Component, _marker, _tracks, timeStep)
};

}
