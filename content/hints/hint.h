#pragma once
#include "engine/core.h"

/// One gesture of the hand: a place to tap, places to drag between, or places to point at. They are seen from the
/// hand's parent.
struct Hint {
    std::vector<Point3> _points;
    bool _isPointing = false; // it passes over them and presses nothing
    Ref<Object> _followed;    // a tap goes with it

    static Hint FromPoint(Point3 point) { return FromPoints({point}); }
    static Hint FromPoints(std::vector<Point3> points) { return {std::move(points), false, {}}; }
    static Hint FromComponent(const Object& element);
    static Hint FromComponents(const std::vector<const Object*>& elements);
    static Hint Following(const Object& element); // a tap that goes with it
    static Hint PointingAt(const std::vector<const Object*>& elements);

    void Play() const;
    void Stop() const;
};

struct HintSequence {
    std::vector<Hint> _hints; // played together

    HintSequence& Add(Hint hint)
    {
        _hints.push_back(std::move(hint));
        return *this;
    }
};

/// What a child can move or tap knows whether that would count now.
class KnowsItsStep {
public:
    virtual ~KnowsItsStep() = default;
    virtual Hint Step() const = 0; // without points: not now
};

/// A component whose screen can show a child what to do. Put a HintHelper beside it.
class HintProvider {
public:
    virtual ~HintProvider() = default;
    virtual HintSequence GetHints() = 0;
};
