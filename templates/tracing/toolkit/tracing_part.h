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
    std::vector<int> order; // of its markers
    int priority = 1;       // waits for all lower ones but dots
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
int FirstOpenPart(const Object& item); // their count if there is none
bool PreviousLettersPartsSucceeded(const TracingPart& part, const std::vector<TracingPart*>& parts);
bool IsAtBeginning(const Object& item, Point finger); // of a stroke that can be drawn now

/// The markers that one stroke has passed, without immediate repeats.
class PassedMarkers {
public:
    void Press(const Object& marker, Point finger);
    void Pass(const Object& area, Point finger); // anything but a marker of a line is passed over
    /// A finger that came down or up nearer to the second or last but one marker, but still in reach of the outermost
    /// one, has met that as well.
    void MeetEnds(const Object& item, Point finger);
    void Clear() { _numbers.clear(); }
    void Turn(); // as if the stroke had come from its other end
    size_t Count() const { return _numbers.size(); }

    std::vector<TracingPart*> CandidatesOf(const Object& item) const; // open, allowed, and of this length
    TracingPart* MatchOf(const Object& item) const;

private:
    void Add(const Object& marker);
    bool IsOnBorderOf(const Object& next, Point finger) const;

    std::vector<int> _numbers;
    Ref<const Object> _last;
    Point _start;
};

}
