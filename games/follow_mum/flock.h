#pragma once
#include "games/follow_mum/leader.h"

namespace follow_mum {

/// One of mum's young, the animals that follow her.
class FollowerController final : public Hopper {
public:
    Routine JumpToPosition(Cell cell);
    void ActiveOutOfPathAnimation(); // plays it, and removes this object

    DESCRIBE(FollowerController, Hopper)
};

/// The line of the young. It moves like a snake: each hops to where the one in front of it stood.
class FlockController final : public Component {
public:
    void CreateFollowers(int count, Cell position);
    void RemoveFirstFollower();
    void MoveInDirection(Cell direction); // during a hop, the latest call waits for its end

    Cell Position() const { return _flockPosition; } // where the first one stands, or is hopping to
    Cell LastMovingDirection() const { return _lastMovingDir; }
    const std::vector<Ref<FollowerController>>& Followers() const { return _followers; }
    std::vector<Cell> Cells() const;
    bool IsMoving() const;

    Ref<LeaderController> leader;
    bool allowToMove = false;

private:
    void JumpToPosition(Cell position);
    Routine MoveLater(Cell direction);

    std::vector<Ref<FollowerController>> _followers; // from the front
    Cell _flockPosition, _lastMovingDir = Up;
    Ref<Job> _delayInput;

    DESCRIBE(FlockController, Component)
};

/// Turns touches into swipes and taps.
class InputHandler final : public Component {
public:
    Event<Point3> Swiped; // a direction in the world; raised once per press, when the finger has come far enough
    Event<> Tapped;

private:
    void OnFrame() override;

    float _swipeThresHold = 0.1f; // of the screen's height
    float _longestTap = 0.1f;
    Point _touchDownPosition;
    double _downTime = 0;
    bool _sendSwipe = true;

    DESCRIBE(InputHandler, Component, _swipeThresHold, _longestTap)
};

}
