#include "templates/tracing/toolkit/tracing_part.h"
#include "engine/ui/leeway.h"
#include "templates/tracing/toolkit/tracing_area.h"
#include <algorithm>

namespace tracing {

COMPONENT(TracingPoint);
COMPONENT(TracingPart);
COMPONENT(PageMGR);

/// Reports strokes that no finger could draw, because one of their markers doesn't exist.
void TracingPart::FindMistakes(std::vector<std::string>& mistakes) const
{
    if (order.empty())
        mistakes.push_back("order needs at least one marker");
    const std::vector<TracingPoint*> markers = Owner().GetAllBelow<TracingPoint>(Hidden::Too);
    for (const int marker : order)
        if (std::ranges::find(markers, marker, &TracingPoint::index) == markers.end())
            mistakes.push_back("order: there is no marker " + std::to_string(marker));
}

std::vector<TracingPart*> PartsOf(const Object& item)
{
    std::vector<TracingPart*> parts;
    const TracingPart* first = item.GetBelow<TracingPart>(Hidden::Too);
    while (Component* part = first ? first->Owner().GetOf(first->GetType(), int(parts.size())) : nullptr)
        parts.push_back(static_cast<TracingPart*>(part));
    return parts;
}

bool IsComplete(const Object& item) { return std::ranges::all_of(PartsOf(item), &TracingPart::succeeded); }

int FirstOpenPart(const Object& item)
{
    const std::vector<TracingPart*> parts = PartsOf(item);
    return int(std::ranges::find(parts, false, &TracingPart::succeeded) - parts.begin());
}

bool PreviousLettersPartsSucceeded(const TracingPart& part, const std::vector<TracingPart*>& parts)
{
    return part.priority == 1 || std::ranges::none_of(parts, [&](const TracingPart* other) {
               return other->priority < part.priority && other->order.size() > 1 && !other->succeeded;
           });
}

static bool IsAt(const Object& item, int marker, Point finger)
{
    return std::ranges::any_of(item.GetAllBelow<TracingPoint>(), [&](const TracingPoint* point) {
        return point->index == marker && point->Get<TracingArea>()->Has(finger);
    });
}

bool IsAtBeginning(const Object& item, Point finger)
{
    const std::vector<TracingPart*> parts = PartsOf(item);
    return std::ranges::any_of(parts, [&](const TracingPart* part) {
        return !part->succeeded && !part->order.empty() && PreviousLettersPartsSucceeded(*part, parts) &&
               IsAt(item, part->order.front(), finger);
    });
}

/// Returns true if no part lists this marker in its `order`. Such a marker is ignored, because it would spoil every
/// stroke that passes it.
static bool IsForgotten(const TracingPoint& marker)
{
    const auto item = marker.Owner().GetAbove<TracingPart>();
    return item && std::ranges::none_of(PartsOf(item->Owner()), [&marker](const TracingPart* part) {
               return std::ranges::count(part->order, marker.index) > 0;
           });
}

void PassedMarkers::Press(const Object& marker, Point finger)
{
    _numbers.clear(); // a resting hand may have touched markers before this finger came
    _start = finger;
    Add(marker);
}

void PassedMarkers::Add(const Object& marker)
{
    const TracingPoint* point = marker.Get<TracingPoint>();
    if (point && !IsForgotten(*point) && (_numbers.empty() || _numbers.back() != point->index))
        _numbers.push_back(point->index);
    _last = &marker;
}

/// True if the finger isn't clearly nearer to the next marker than to the last one. Where two markers touch, a wobbling
/// finger would otherwise seem to go back.
bool PassedMarkers::IsOnBorderOf(const Object& next, Point finger) const
{
    const auto distance = [finger](const Object& marker) { return Distance(finger, Flat(marker.WorldPosition())); };
    return !_numbers.empty() && _last && distance(next) + Leeway::Wobble() > distance(*_last);
}

void PassedMarkers::Pass(const Object& area, Point finger)
{
    const TracingPoint* point = area.Get<TracingPoint>();
    if (point && !point->single_touch && !IsOnBorderOf(area, finger))
        Add(area);
}

void PassedMarkers::MeetEnds(const Object& item, Point finger)
{
    if (Count() < 2 || MatchOf(item))
        return; // a tap where two markers overlap isn't a stroke, and a stroke that matches lacks no marker
    for (const TracingPart* part : PartsOf(item)) {
        if (part->succeeded || part->order.empty())
            continue;
        std::vector<int> met = _numbers;
        if (met.front() != part->order.front() && IsAt(item, part->order.front(), _start))
            met.insert(met.begin(), part->order.front());
        if (met.back() != part->order.back() && IsAt(item, part->order.back(), finger))
            met.push_back(part->order.back());
        if (met == part->order) {
            _numbers = met;
            return;
        }
    }
}

void PassedMarkers::Turn() { std::ranges::reverse(_numbers); }

std::vector<TracingPart*> PassedMarkers::CandidatesOf(const Object& item) const
{
    const std::vector<TracingPart*> parts = PartsOf(item);
    std::vector<TracingPart*> candidates;
    for (TracingPart* part : parts)
        if (part->order.size() == Count() && !part->succeeded && PreviousLettersPartsSucceeded(*part, parts))
            candidates.push_back(part);
    return candidates;
}

TracingPart* PassedMarkers::MatchOf(const Object& item) const
{
    for (TracingPart* part : CandidatesOf(item))
        if (part->order == _numbers)
            return part;
    return nullptr;
}

}
