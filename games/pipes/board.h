#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/pipes/grid_util.h"

namespace pipes {

/// One square of the board, with or without a pipe.
class GridCell final : public Component, public HearsDown {
public:
    void Init(const PipesManager::Pipe* kind);
    // Makes this cell a source of water, or a flower that needs water. Both pictures contain a wheel, which gives the
    // function its name. The child can't turn the pipe of such a cell.
    void CreateWheel(bool isSource);
    // Turns the pipe clockwise by a quarter turn. The water can flow through the turned pipe at once; the picture turns
    // a little later.
    void DelayedRotation();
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

/// The board of one level. Its cells are as large as the board's rectangle allows.
class Board final : public Component {
public:
    void BuildTheGrid(const LevelsManager& mission, const Level& level);
    bool CheckLevelComplete(); // returns true if water reaches every flower; also shows which pipes have water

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
