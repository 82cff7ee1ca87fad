#pragma once
#include "engine/core.h"

/// One gesture of the hand that shows a child what to do. If there is one point, the hand taps there. If there are
/// several, the hand drags from the first to the last, unless _isPointing is true. All points are relative to the
/// hand's parent object.
struct Hint {
    std::vector<Point3> _points;
    bool _isPointing = false; // true: the hand moves from point to point and presses nothing
    Ref<Object> _followed;    // if not null, the hand taps this moving object and follows it

    static Hint FromPoint(Point3 point) { return FromPoints({point}); }
    static Hint FromPoints(std::vector<Point3> points) { return {std::move(points), false, {}}; }
    static Hint FromComponent(const Object& element);
    static Hint FromComponents(const std::vector<const Object*>& elements);
    static Hint Following(const Object& element); // the hand taps a moving object
    static Hint PointingAt(const std::vector<const Object*>& elements);

    void Play() const;
    void Stop() const;
};

struct HintSequence {
    std::vector<Hint> _hints; // at most one: all hints would start at the same time, but there is only one hand

    HintSequence& Add(Hint hint)
    {
        _hints.push_back(std::move(hint));
        return *this;
    }
};

/// Base of components that know the next step that a child can take with them: a tap or a drag. A card, for example,
/// knows where the child has to drag it.
class KnowsItsStep {
public:
    virtual ~KnowsItsStep() = default;
    virtual Hint Step() const = 0; // returns a hint without points if there is no correct step now
};

/// Base of components that can show a child what to do on their screen. Put a HintHelper (hint_helper.h) on the same
/// object.
class HintProvider {
public:
    virtual ~HintProvider() = default;
    virtual HintSequence GetHints() = 0;
};
