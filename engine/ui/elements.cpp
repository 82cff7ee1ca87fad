#include "engine/draw/renderer/gathered.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/fingers.h"
#include "engine/ui/mask.h"
#include <algorithm>
#include <cmath>
#include <optional>
#include <utility>

namespace engine {

// This file finds the UI element at a point of the screen. If there are several, it takes the one that is drawn on top.

bool Beam::Meets(const Object& object, Point& place) const
{
    const Matrix& world = object.WorldMatrix();
    const Point3 way = _from - world._at;
    // Nearly all elements lie flat on the screen. For them, a shorter calculation is enough.
    if (world._x._z == 0 && world._y._z == 0 && _direction._x == 0 && _direction._y == 0) {
        const float area = world._x._x * world._y._y - world._x._y * world._y._x;
        place = {(way._x * world._y._y - way._y * world._y._x) / area,
                 (way._y * world._x._x - way._x * world._x._y) / area};
        return area != 0;
    }
    // Finds the `place` for which world._at + world._x * place._x + world._y * place._y lies on the ray.
    const Point3 side = Cross(world._y, _direction);
    const float volume = Dot(world._x, side);
    place = {Dot(way, side) / volume, Dot(world._x, Cross(way, _direction)) / volume};
    return std::abs(volume) > 1e-12f;
}

// ---- what is hit ----

bool IsInside(const Object* object, const Object* of)
{
    while (object && object != of)
        object = object->Parent();
    return object;
}

/// False if a mask or group around it keeps the touch away.
static bool CanBeTouched(const Object& object, const Beam& beam)
{
    Point place;
    for (const Object* o = &object; o; o = o->Parent())
        if (const Mask* mask = o->Get<Mask>(); mask && mask->IsOn())
            if (!beam.Meets(*o, place) || !Contains(o->LocalRect(), place))
                return false;
    return CanvasGroup::TakesTouches(object);
}

static bool IsHit(const Graphic& graphic, const Beam& beam)
{
    Point place;
    return graphic._takesTouches && beam.Meets(graphic.Owner(), place) &&
           Contains(graphic.Owner().LocalRect(), place) && CanBeTouched(graphic.Owner(), beam);
}

/// Finds the topmost element on canvases that cameras show. The highest order counts first, then the distance, then the
/// place in the tree.
static ElementHit TopmostInWorld(Point screen, const Object* except)
{
    const Gathered& all = Gathered::Now();
    ElementHit best;
    int order = 0;
    std::vector<std::optional<Beam>> beams(all._sheets.size());
    for (size_t i = 1; i < all._sheets.size(); ++i)
        if (const Canvas* canvas = all._sheets[i]._isOnScreen ? nullptr : Canvas::Of(*all._sheets[i]._object))
            if (Beam beam; canvas->BeamAt(screen, beam))
                beams[i] = beam;
    for (const Gathered::Item& item : all._world) {
        const uint32_t sheet = all._groups[item._group]._sheet;
        if (!beams[sheet] || !IsHit(*item._graphic, *beams[sheet]) || IsInside(&item._graphic->Owner(), except))
            continue;
        Object& object = item._graphic->Owner();
        Point place;
        beams[sheet]->Meets(object, place);
        const float distance = Length(object.ToWorld(place) - beams[sheet]->_from);
        constexpr float Same = 1e-3f;
        const int itsOrder = all._sheets[sheet]._order;
        if (!best._object || itsOrder > order || (itsOrder == order && distance <= best._distance + Same)) {
            best = {&object, std::max(distance, Same)};
            order = itsOrder;
        }
    }
    return best;
}

ElementHit TopmostElement(Point screen, const Object* except)
{
    const Beam beam{{screen._x, screen._y, -1}, {0, 0, 1}};
    const std::vector<Gathered::Item>& drawn = Gathered::Now()._screen;
    for (auto item = drawn.rbegin(); item != drawn.rend(); ++item)
        if (IsHit(*item->_graphic, beam) && !IsInside(&item->_graphic->Owner(), except))
            return {&item->_graphic->Owner(), 0};
    return TopmostInWorld(screen, except);
}

static bool CoversScreen(const Graphic& graphic)
{
    const float right = Screen::Width() - 1, top = Screen::Height() - 1;
    const Point corners[] = {{1, 1}, {right, 1}, {1, top}, {right, top}};
    return std::ranges::all_of(corners, [&](Point at) { return IsHit(graphic, {{at._x, at._y, -1}, {0, 0, 1}}); });
}

static bool IsOnScreen(const Object& object)
{
    const Rectangle area = object.LocalRect();
    const Point3 middle = object.ToWorld({area._x + area._width / 2, area._y + area._height / 2, 0});
    return Contains({0, 0, Screen::Width(), Screen::Height()}, middle.Flat());
}

std::vector<Ref<Object>> ElementsInReach(Point tapped)
{
    const Beam beam{{tapped._x, tapped._y, -1}, {0, 0, 1}};
    const Gathered& all = Gathered::Now();
    std::vector<Ref<Object>> found;
    bool isHidden = false; // true once something covers the tapped point
    for (auto item = all._screen.rbegin(); item != all._screen.rend(); ++item) {
        const Graphic& graphic = *item->_graphic;
        if (!graphic._takesTouches || !IsOnScreen(graphic.Owner()) || !CanvasGroup::TakesTouches(graphic.Owner()))
            continue;
        const bool isTapped = IsHit(graphic, beam);
        if (!isTapped || !std::exchange(isHidden, true))
            found.push_back(&item->_graphic->Owner());
        if (isTapped && CoversScreen(graphic))
            return found;
    }
    for (const Gathered::Item& item : all._world)
        if (item._graphic->_takesTouches)
            found.push_back(&item._graphic->Owner());
    return found;
}

static int64_t OrderOf(const Component& component)
{
    const Canvas* canvas = Canvas::Of(component.Owner());
    return canvas ? canvas->GetOrder() : INT64_MIN;
}

/// Listeners in front of an element that covers the whole screen are asked before those behind it. If no such element
/// lies between two listeners, the one with the lower canvas order is asked first. So a page is asked before the header
/// that is drawn over it.
std::vector<Ref<Component>> BackListeners()
{
    std::vector<int64_t> covers;
    for (const Gathered::Item& item : Gathered::Now()._screen)
        if (CoversScreen(*item._graphic))
            covers.push_back(OrderOf(*item._graphic));
    const auto place = [&covers](const Ref<Component>& listener) {
        const int64_t order = OrderOf(*listener);
        return std::pair(std::ranges::count_if(covers, [order](int64_t cover) { return cover > order; }), order);
    };

    std::vector<Ref<Component>> listeners;
    for (Component& component : All<Component>())
        if (dynamic_cast<HearsBack*>(&component))
            listeners.push_back(&component);
    std::ranges::reverse(listeners); // the last of several siblings is in front
    std::ranges::stable_sort(listeners, {}, place);
    return listeners;
}

Point Pointers::PlaceOn(const Object& object, Point screen)
{
    Beam beam{{screen._x, screen._y, -1}, {0, 0, 1}};
    if (const Canvas* canvas = Canvas::Of(object))
        canvas->BeamAt(screen, beam);
    Point place;
    return beam.Meets(object, place) ? place : Point{};
}
Point PointerEvent::PlaceOn(const Object& object) const { return Pointers::PlaceOn(object, _position); }

Object* Pointers::TopmostUi(Point screen) { return TopmostElement(screen)._object; }

}
