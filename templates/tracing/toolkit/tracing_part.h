#pragma once
#include "engine/core.h"
#include "engine/scene/checks_itself.h"
#include "engine/sound/clip.h"

namespace tracing {

/// A marker that strokes pass.
class TracingPoint final : public Component {
public:
    int index = 0;             // counted from 1
    bool single_touch = false; // the dot of a letter: pressed, not passed

    DESCRIBE(TracingPoint, Component, index, single_touch)
};

/// One stroke that the child must draw. An item carries several.
class TracingPart final : public Component, public ChecksItself {
public:
    std::vector<int> order; // the numbers of its markers, in the order in which the stroke passes them
    int priority = 1;       // it can be drawn once all parts of lower priority are done, except dots
    Clip vo;
    bool succeeded = false;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;

    DESCRIBE(TracingPart, Component, order, priority, vo)
};

/// The markers of a page of shapes to match.
class PageMGR final : public Component {
public:
    std::vector<Ref<TracingPoint>> _pathPoints;

    DESCRIBE(PageMGR, Component, _pathPoints)
};

std::vector<TracingPart*> PartsOf(const Object& item);
bool IsComplete(const Object& item);
int FirstOpenPart(const Object& item); // the number of parts if none is open
bool PreviousLettersPartsSucceeded(const TracingPart& part, const std::vector<TracingPart*>& parts);
bool IsAtBeginning(const Object& item, Point finger); // of a stroke that can be drawn now

/// The markers that one stroke has passed, without immediate repeats.
class PassedMarkers {
public:
    void Press(const Object& marker, Point finger);
    void Pass(const Object& area, Point finger); // ignores anything but a marker of a line
    /// Also counts the first or last marker if the finger came down or up within its reach, though nearer to the marker
    /// next to it.
    void MeetEnds(const Object& item, Point finger);
    void Clear() { _numbers.clear(); }
    void Turn(); // reverses them, as if the stroke had come from its other end
    size_t Count() const { return _numbers.size(); }

    std::vector<TracingPart*> CandidatesOf(const Object& item) const; // can be drawn now, with Count() markers
    TracingPart* MatchOf(const Object& item) const;

private:
    void Add(const Object& marker);
    bool IsOnBorderOf(const Object& next, Point finger) const;

    std::vector<int> _numbers;
    Ref<const Object> _last;
    Point _start;
};

}
