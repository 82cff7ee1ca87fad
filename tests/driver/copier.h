#pragma once
#include "engine/core.h"
#include <deque>
#include <optional>

/// A hand that shows the child a gesture (assets/Games/Kit/Hands): where its fingertip is, and whether it presses.
struct ShownHand {
    Point _place;
    bool _presses = false;
    static std::optional<ShownHand> Find(int which = 0); // `which`: 0 for the first visible hand, 1 for the second
};

/// The eyes of a child, who sees every movement a moment late. You tell Look() where a hand, or another moving thing,
/// is now. Look() returns where it was 0.3 to 0.5 seconds ago.
class SlowEyes {
public:
    std::optional<ShownHand> Look(std::optional<ShownHand> now = ShownHand::Find());
    void Blink(); // chooses a new delay

private:
    struct Sight {
        double _time;
        std::optional<ShownHand> _hand;
    };
    std::deque<Sight> _sights; // the first one is what the child reacts to now
    float _late = 0.4f;        // seconds
    bool _hasSeen = false;
};

/// A child who copies the shown hand: at the same pace, but late, and up to a finger's width beside it. When the child
/// sees the hand press, the child's own finger goes down. Often the hand then disappears in the middle of a drag. The
/// child then lets go, and only watches the next drag. After that, the child can finish the drag from memory.
class Copier {
public:
    explicit Copier(int finger, int hand = 0) : _finger(finger), _hand(hand) {}
    ~Copier() { LetGo(); }
    bool DoAFrame(); // returns false if no hand shows and nothing is left to do
    void Repeat();   // does the last movement again
    bool IsNeeded() const;

private:
    using Way = std::vector<Point>; // where the finger pressed, frame by frame

    void Watch(const std::optional<ShownHand>& shown);
    void GoOnByHeart();
    void Press(Point at);
    void MoveTo(Point at);
    void LetGo() const;

    int _finger, _hand;
    SlowEyes _eyes;
    Point _beside; // how far the finger is from where the hand points
    Way _seenSoFar, _byHeart, _done;
    bool _watchesFirst = false, _knowsHow = false; // _knowsHow: has seen how the movement begins
    double _seenLifted = 0;                        // the last time when the hand was lifted or hidden
};
