#include "tools/static_page/frame/rect_rescaler.h"
#include "tools/static_page/frame/base_element_editor.h"
#include <algorithm>
#include <cmath>

COMPONENT(RectRescaler);

void RectRescaler::OnCreate()
{
    for (const Ref<RectDragHandler>& handle : dragHandlers) {
        handle->OnDragBegin.Add(this, [this](Point pivot, const PointerEvent& event) { OnDragBegin(pivot, event); });
        handle->OnDragging.Add(this, [this](Point pivot, const PointerEvent& event) { OnRectDragging(pivot, event); });
        handle->OnDragEnd.Add(this, [this](Point pivot, const PointerEvent&) { OnDragEnd(pivot); });
    }
}

void RectRescaler::OnDragBegin(Point pivot, const PointerEvent& event)
{
    const Object& element = Owner();
    const Point dragged = Point{1, 1} - pivot;
    _grip = element.Position().Flat() + (dragged - element.Pivot()) * element.Size() -
            Pointers::PlaceOn(*element.Parent(), event._start);
}

/// Returns the point of the page that is nearest to `place`. Outside the page, the author couldn't see a
/// dragged element or grab it again.
static Point OnPage(const Object& page, Point place)
{
    const Rectangle area = page.LocalRect();
    return {std::clamp(place._x, area._x, area._x + area._width),
            std::clamp(place._y, area._y, area._y + area._height)};
}

void RectRescaler::OnRectDragging(Point pivot, const PointerEvent& event)
{
    Object& element = Owner();
    element.SetPivot(pivot, Keep::World);
    const Point place = OnPage(*element.Parent(), event.PlaceOn(*element.Parent()) + _grip);
    if (pivot == translationPivot)
        return element.SetPosition(place);

    const Point diagonal = element.Position().Flat() - place;
    element.SetSize({std::abs(diagonal._x), std::abs(diagonal._y)});
    Get<BaseElementEditor>()->OnResizing();
}

void RectRescaler::OnDragEnd(Point pivot)
{
    if (pivot == translationPivot)
        return;
    Get<BaseElementEditor>()->OnResize();
    Owner().SetPivot(translationPivot, Keep::World);
}
