#pragma once
#include "engine/core.h"

/// One gesture of the hand: a place to tap, places to drag between, or places to point at, all relative to the hand's
/// parent.
struct Hint {
    std::vector<Point3> _points;
    bool _isPointing = false; // the hand passes over the points and presses nothing
    Ref<Object> _followed;    // for a tap on something that moves: the hand moves along with it

    static Hint FromPoint(Point3 point) { return FromPoints({point}); }
    static Hint FromPoints(std::vector<Point3> points) { return {std::move(points), false, {}}; }
    static Hint FromComponent(const Object& element);
    static Hint FromComponents(const std::vector<const Object*>& elements);
    static Hint Following(const Object& element); // a tap on something that moves
    static Hint PointingAt(const std::vector<const Object*>& elements);

    void Play() const;
    void Stop() const;
};

struct HintSequence {
    std::vector<Hint> _hints; // usually one: there is only one hand, so each hint replaces the one before

    HintSequence& Add(Hint hint)
    {
        _hints.push_back(std::move(hint));
        return *this;
    }
};

/// For things that a child moves or taps. Tells which move of this thing would be correct at the moment.
class KnowsItsStep {
public:
    virtual ~KnowsItsStep() = default;
    virtual Hint Step() const = 0; // without points if no move would be correct
};

/// A component whose screen can show a child what to do. Put a HintHelper on the same object.
class HintProvider {
public:
    virtual ~HintProvider() = default;
    virtual HintSequence GetHints() = 0;
};
