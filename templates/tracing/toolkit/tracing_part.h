#pragma once
#include "engine/core.h"
#include "engine/scene/checks_itself.h"
#include "engine/sound/clip.h"

namespace tracing {

/// A marker on the way of a stroke.
class TracingPoint final : public Component {
public:
    int index = 0;             // counted from 1
    bool single_touch = false; // true for the dot of a letter, which the child taps

    DESCRIBE(TracingPoint, Component, index, single_touch)
};

/// One stroke that the child must draw. An item, such as a letter, consists of several parts.
class TracingPart final : public Component, public ChecksItself {
public:
    std::vector<int> order; // the numbers of its markers, in the order in which the stroke passes them
    int priority = 1;       // the child must first draw all parts with a smaller `priority`, except dots
    Clip vo;
    bool succeeded = false;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(TracingPart, Component, order, priority, vo)
};

/// Lists the markers of a page on which the child joins matching shapes.
class PageMGR final : public Component {
public:
    std::vector<Ref<TracingPoint>> _pathPoints;

    DESCRIBE(PageMGR, Component, _pathPoints)
};

std::vector<TracingPart*> PartsOf(const Object& item);
bool IsComplete(const Object& item);
int FirstOpenPart(const Object& item); // returns the number of parts if all are done
bool PreviousLettersPartsSucceeded(const TracingPart& part, const std::vector<TracingPart*>& parts);
bool IsAtBeginning(const Object& item, Point finger); // true if a stroke that can be drawn now begins there

/// Collects the markers that one stroke of the child has passed. A marker that is passed twice in a row counts once.
class PassedMarkers {
public:
    void Press(const Object& marker, Point finger);
    void Pass(const Object& area, Point finger); // does nothing if the area isn't a marker, or is the marker of a dot
    /// Adds the first and the last marker of the stroke if they are missing although the finger has touched them. This
    /// happens where two markers overlap, because only the nearer marker counts as passed. Call this function when the
    /// stroke ends.
    void MeetEnds(const Object& item, Point finger);
    void Clear() { _numbers.clear(); }
    void Turn(); // reverses the order of the markers, as if the stroke had been drawn from its other end
    size_t Count() const { return _numbers.size(); }

    /// Returns the parts that the child can draw now and that have as many markers as this stroke has passed.
    std::vector<TracingPart*> CandidatesOf(const Object& item) const;
    TracingPart* MatchOf(const Object& item) const;

private:
    void Add(const Object& marker);
    bool IsOnBorderOf(const Object& next, Point finger) const;

    std::vector<int> _numbers;
    Ref<const Object> _last;
    Point _start;
};

}
