#pragma once
#include "engine/core.h"
#include <deque>
#include <optional>

/// A hand of Games/Kit/Hands: where its fingertip is, and whether it presses.
struct ShownHand {
    Point _place;
    bool _presses = false;
    static std::optional<ShownHand> Find(int which = 0); // of those that show
};

/// What a child sees a hand, or anything else that moves, do a moment later.
class SlowEyes {
public:
    std::optional<ShownHand> Look(std::optional<ShownHand> now = ShownHand::Find());
    void Blink(); // from now on it is another moment

private:
    struct Sight {
        double _time;
        std::optional<ShownHand> _hand;
    };
    std::deque<Sight> _sights; // the first one has reached the finger
    float _late = 0.4f;        // seconds
    bool _hasSeen = false;
};

/// A child who trusts that hand: same pace, but late, and up to a finger's width beside it. Many a hand that drags goes
/// as soon as the child's own finger is down; then the child must have watched it first, and ends the movement by
/// heart.
class Copier {
public:
    explicit Copier(int finger, int hand = 0) : _finger(finger), _hand(hand) {}
    ~Copier() { LetGo(); }
    bool DoAFrame(); // no: none shows, and nothing is left to do
    void Repeat();   // what it did last
    bool IsNeeded() const;

private:
    using Way = std::vector<Point>; // a place for each frame while it pressed

    void Watch(const std::optional<ShownHand>& shown);
    void GoOnByHeart();
    void Press(Point at);
    void MoveTo(Point at);
    void LetGo() const;

    int _finger, _hand;
    SlowEyes _eyes;
    Point _beside; // what it should touch
    Way _seenSoFar, _byHeart, _done;
    bool _watchesFirst = false, _knowsHow = false; // not yet, if it has missed the beginning
    double _seenLifted = 0;
};
