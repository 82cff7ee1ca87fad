#pragma once
#include "games/follow_mum/leader.h"

namespace follow_mum {

/// One of mum's young, the animals that follow her.
class FollowerController final : public Hopper {
public:
    Routine JumpToPosition(Cell cell);
    void ActiveOutOfPathAnimation(); // plays the animation, and then removes this object

    DESCRIBE(FollowerController, Hopper)
};

/// The young, in a line. They move like a snake: each one hops to the place where the one in front of it stood.
class FlockController final : public Component {
public:
    void CreateFollowers(int count, Cell position);
    void RemoveFirstFollower();
    // If you call this during a hop, the young move on when the hop is over. If you call it several times during a hop,
    // only the last call counts.
    void MoveInDirection(Cell direction);

    Cell Position() const { return _flockPosition; } // the field where the first one stands, or to which it is hopping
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
    // Raised when the finger has moved far enough, at most once for each press. Passes the direction of the swipe,
    // converted from screen to world coordinates.
    Event<Point3> Swiped;
    Event<> Tapped;

private:
    void OnFrame() override;

    float _swipeThresHold = 0.1f; // how far a swipe must go, as a part of the screen's height
    float _longestTap = 0.1f;
    Point _touchDownPosition;
    double _downTime = 0;
    bool _sendSwipe = true;

    DESCRIBE(InputHandler, Component, _swipeThresHold, _longestTap)
};

}
