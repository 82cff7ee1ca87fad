#include "tests/walks/know_how.h"
#include "templates/tracing/drawing/from_to.h"
#include "templates/tracing/numbers/numbers_game_controller.h"
#include "templates/tracing/scenes/matching_shapes.h"
#include "templates/tracing/scenes/stroke_activity.h"
#include "templates/tracing/tests/ways.h"
#include <algorithm>

using namespace tracing;

static bool Draw(const std::vector<Point>& way)
{
    way.size() > 1 ? Hand::Stroke(way) : Hand::Tap(way[0]);
    return true;
}

/// Draws the next part of the item, along the way that the item's guide hand shows. If the part has no guide hand,
/// draws from marker to marker.
static bool DrawNextPart(const Object& item)
{
    const size_t number = size_t(FirstOpenPart(item));
    const std::vector<TracingPart*> parts = PartsOf(item);
    const TracingPoint* any = item.GetBelow<TracingPoint>();
    if (number >= parts.size()) // no part is left to draw: a tap on any marker completes the item
        return any && Draw({Hand::Middle(any->Owner())});
    const auto& hands = HandsOf(item)._HandTut;
    if (number < hands.size() && hands[number])
        return Draw(WayOf(item, number));
    std::vector<Point> way;
    for (const int index : parts[number]->order)
        for (const TracingPoint* marker : item.GetAllBelow<TracingPoint>())
            if (marker->index == index)
                way.push_back(Hand::Middle(marker->Owner()));
    return !way.empty() && Draw(way);
}

static bool LeadCat()
{
    for (const CatDragManager& cat : All<CatDragManager>())
        for (const TracingLetters_Tutorial& map : All<TracingLetters_Tutorial>())
            if (size_t(cat.count) < cat.points.size()) {
                const std::vector<Point> road = WayOf(map.Owner(), 0);
                const auto nearestTo = [&road](const Object& thing) {
                    const Point at = Hand::Middle(thing);
                    return std::ranges::min_element(road, {}, [at](Point place) { return Distance(at, place); });
                };
                const Object& next = *cat.points[size_t(cat.count)]; // the cat may have flown back past some waypoints
                std::vector<Point> way{Hand::Middle(cat.Owner())};
                way.insert(way.end(), std::min(nearestTo(cat.Owner()), nearestTo(next)), road.end());
                return Draw(way);
            }
    return false;
}

static const KnowHow Strokes([] {
    for (const FingerActivity& activity : All<FingerActivity>()) {
        if (activity.letterDone || activity.HasWon())
            return false;
        if (const auto* series = dynamic_cast<const StrokeActivity*>(&activity))
            return DrawNextPart(series->Item());
        if (const auto* pairs = dynamic_cast<const MatchingShapes_Manager*>(&activity))
            return DrawNextPart(pairs->Page());
        if (dynamic_cast<const FromTo_Template*>(&activity))
            return LeadCat();
        const auto* numerals = dynamic_cast<const NumbersGameController*>(&activity);
        if (!numerals || !numerals->shape || numerals->shape->completed)
            return false;
        return Draw(WayOf(*numerals->shape, size_t(numerals->shape->GetCurrentPathIndex())));
    }
    return false;
});
