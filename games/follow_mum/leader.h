#pragma once
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "games/follow_mum/environment.h"

namespace follow_mum {

/// Base of mum and her young. They stand on a field of the grid, and hop to the next one.
class Hopper : public Component {
public:
    Cell CurrentIndexPosition() const { return _cell; }
    bool IsMoving() const { return _isMoving; }
    void SetPosition(Cell cell);

protected:
    Routine Hop(Cell to);

    Needed<Animator> _animator;
    bool _isMoving = false;

private:
    float _jumpStepTime = 1 / 6.0f;
    Cell _cell;

    DESCRIBE(Hopper, Component, _animator, _jumpStepTime)
};

/// The line that mum leaves behind her when she hops along a route.
class JumpLineController final : public Component {
public:
    void AddPosition(Point3 point);
    void FadeOut(); // also removes this object, once the line has disappeared

private:
    float _fadeOutDuration = 1;

    DESCRIBE(JumpLineController, Component, _fadeOutDuration)
};

/// Mum. She plans a route, hops along it, and knows how far her young have followed.
class LeaderController final : public Hopper {
public:
    void SetPosition(Cell position, Cell lastJumpCeil);
    [[nodiscard]] bool StartJumpToNextStop(); // returns false if mum finds no route

    /// Returns a route with this many hops that begins at `crrCeil`. It never crosses itself or the young. If it takes
    /// too many tries to find one, the result is empty.
    std::vector<Cell> GetJumpRoute(Cell lastCeil, Cell crrCeil, int jumpStepCount) const;

    // Returns true if the young have already been on this field of mum's latest route, or should hop to it next.
    bool IsPositionOnRecentPath(Cell position) const;
    void ActivatePosition(Cell position); // call it when the young have reached this field
    Cell GetNextPosition() const;

    Ref<EnvironmentManager> envManager;
    std::vector<Cell> RecentJumpHistory; // the field she came from, then the route
    std::vector<Cell> occupied;          // the fields where her young stand while she plans a route
    float directionChangeRate = 0.4f;
    int minStepCount = 3, maxStepCount = 3;

private:
    std::vector<Cell> WaysOn(Cell from, Cell at) const; // the possible next fields, in the order in which to try them
    bool Extend(std::vector<Cell>& route, int hops, int& triesLeft) const;
    std::vector<Cell> Plan(int cells) const;
    Routine Walk(std::vector<Cell> route);

    Needed<Object> _stepEffectPrefab, CoinPrefab, _jumpLineController;
    float _delayBetweenJump = 0.05f;
    Cell _lastJumpCeil;
    size_t _visited = 0; // how many fields of RecentJumpHistory the young have visited

    DESCRIBE(LeaderController, Hopper, _stepEffectPrefab, CoinPrefab, _jumpLineController, _delayBetweenJump)
};

}
