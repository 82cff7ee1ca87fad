#include "engine/ui/canvas.h"
#include "engine/ui/fingers.h"
#include "engine/ui/mask.h"
#include <algorithm>
#include <cmath>

namespace engine {

// Which element lies topmost at a place: the reverse of drawing.

bool Beam::Meets(const Object& object, Point& place) const
{
    const Matrix& world = object.WorldMatrix();
    const Point3 way = _from - world._at;
    if (world._x._z == 0 && world._y._z == 0 && _direction._x == 0 && _direction._y == 0) { // nearly all
        const float area = world._x._x * world._y._y - world._x._y * world._y._x;
        place = {(way._x * world._y._y - way._y * world._y._x) / area,
                 (way._y * world._x._x - way._x * world._x._y) / area};
        return area != 0;
    }
    // at + x * u + y * v = from + direction * t
    const Point3 side = Cross(world._y, _direction);
    const float volume = Dot(world._x, side);
    place = {Dot(way, side) / volume, Dot(world._x, Cross(way, _direction)) / volume};
    return std::abs(volume) > 1e-12f;
}

namespace {

class Search {
public:
    Search(Point screen, const Object* except) : _screen(screen), _except(except)
    {
        for (const Canvas& canvas : All<Canvas>())
            if (canvas.DrawnOn() != DrawGroup::Sheet::None)
                _sheets.push_back(&canvas);
        std::stable_sort(_sheets.begin(), _sheets.end(), [](const Canvas* a, const Canvas* b) {
            return a->IsOnScreen() != b->IsOnScreen() ? b->IsOnScreen() : a->GetOrder() < b->GetOrder();
        });
    }

    ElementHit Topmost()
    {
        for (; !_sheets.empty(); _sheets.pop_back())
            if (Object* hit = OnSheet(*_sheets.back()))
                return {hit, _sheets.back()->IsOnScreen() ? 0 : DistanceTo(*hit)};
        return {};
    }

private:
    Object* OnSheet(const Canvas& sheet)
    {
        if (!sheet.BeamAt(_screen, _beam))
            return nullptr;
        // A part that was lifted to an order of its own still obeys the masks and groups around it.
        const Object* around = sheet.Owner().Parent();
        for (const Object* o = around; o; o = o->Parent())
            if (IsCutOff(*o))
                return nullptr;
        return Below(sheet.Owner(), around && !CanvasGroup::TakesTouches(*around));
    }

    float DistanceTo(const Object& hit) const
    {
        Point place;
        _beam.Meets(hit, place);
        return Length(hit.ToWorld(place) - _beam._from);
    }

    bool IsCutOff(const Object& object) const
    {
        const Mask* mask = object.Get<Mask>();
        Point place;
        return mask && mask->IsOn() && !(_beam.Meets(object, place) && Contains(object.LocalRect(), place));
    }

    /// The last child lies on top, and all lie on their parent.
    Object* Below(Object& object, bool deaf)
    {
        if (object.Get<DrawGroup>()) {
            if (IsCutOff(object))
                return nullptr;
            if (const auto* group = object.Get<CanvasGroup>(); group && group->IsOn())
                deaf = !group->_takesTouches || (deaf && !group->_alone);
        }
        for (size_t i = object.ChildCount(); i > 0; --i) {
            Object& child = object.Child(i - 1);
            if (!child.IsOn() || &child == _except || IsSheet(child))
                continue;
            if (Object* hit = Below(child, deaf))
                return hit;
        }
        return !deaf && TakesTouch(object) ? &object : nullptr;
    }

    static bool IsSheet(const Object& object)
    {
        const Canvas* canvas = object.Get<Canvas>();
        return canvas && canvas->DrawnOn() != DrawGroup::Sheet::None;
    }

    bool TakesTouch(const Object& object) const
    {
        const Type& any = Described::TypeOf<Graphic>();
        Point place;
        for (int i = 0; const auto* graphic = static_cast<const Graphic*>(object.GetOf(any, i)); ++i)
            if (graphic->_takesTouches && graphic->IsOn())
                return _beam.Meets(object, place) && Contains(object.LocalRect(), place);
        return false;
    }

    Point _screen;
    const Object* _except;
    std::vector<const Canvas*> _sheets; // the topmost last
    Beam _beam{};
};

}

ElementHit TopmostElement(Point screen, const Object* except) { return Search(screen, except).Topmost(); }
std::vector<Ref<Component>> BackListeners()
{
    struct Listener {
        Component* _component;
        const Canvas* _canvas;
    };
    std::vector<Listener> found;
    for (Component& component : All<Component>())
        if (dynamic_cast<HearsBack*>(&component))
            found.push_back({&component, Canvas::Of(component.Owner())});
    const auto order = [](const Canvas* canvas) { return canvas ? int64_t(canvas->GetOrder()) : INT64_MIN; };
    std::stable_sort(found.begin(), found.end(),
                     [&](const Listener& a, const Listener& b) { return order(a._canvas) < order(b._canvas); });
    std::vector<Ref<Component>> topmostFirst;
    for (; !found.empty(); found.pop_back())
        topmostFirst.push_back(found.back()._component);
    return topmostFirst;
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
