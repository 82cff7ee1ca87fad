#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/pipes/grid_util.h"

namespace pipes {

/// One square, perhaps with a pipe.
class GridCell final : public Component, public HearsDown {
public:
    void Init(const PipesManager::Pipe* kind);
    void CreateWheel(bool isSource); // makes this cell an end of the pipe, which can't be turned
    void DelayedRotation();          // a quarter turn clockwise: the pipe connects at once, the picture turns after it
    void SetConnected(bool isConnected);
    bool IsConnected() const { return _isConnected; }
    void HearDown(const PointerEvent&) override;

    std::optional<Openings> pipe;
    Event<> _pressed; // raised only if the pipe can be turned

private:
    void OnFrame() override;

    Needed<Object> _piece, _source, _destination, _flower;
    float clickScale = 1.5f, lerpSpeed = 10;
    Maybe<const PipesManager::Pipe> _kind;
    float _angle = 0, _targetAngle = 0;
    bool _isFixed = false, _isConnected = false;

    DESCRIBE(GridCell, Component, _piece, _source, _destination, _flower, clickScale, lerpSpeed)
};

/// The cells of a level, as large as the board's rectangle allows.
class Board final : public Component {
public:
    void BuildTheGrid(const LevelsManager& mission, const Level& level);
    bool CheckLevelComplete(); // also lets the water run

    std::vector<Ref<GridCell>> gridCells;
    Event<int> _pipePressed;

private:
    void ZoomToTheBed(const Level& level, float side);

    Needed<Object> gridCellPrefab, rotateHint;
    std::vector<Level::Path> _paths;
    int _rows = 0, _columns = 0;

    DESCRIBE(Board, Component, gridCellPrefab, rotateHint)
};

}
