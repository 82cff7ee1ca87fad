#include "engine/ui/lists/scroll_view.h"
#include "engine/scene/time.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/groups.h"
#include "engine/ui/slider.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

COMPONENT(ScrollView);

// ---- where the content is ----

static const Object& ViewOf(const ScrollView& scroll)
{
    return scroll._view ? *scroll._view : scroll._content ? *scroll._content->Parent() : scroll.Owner();
}
Point ScrollView::ViewSize() const { return ViewOf(*this).Size(); }

/// If the content is smaller than the view, its pivot says where in the view it belongs: at the top if the pivot's y is
/// 1, for example. When the content lies there, all distances are 0.
ScrollView::Ends ScrollView::FindEnds() const
{
    const Object& view = ViewOf(*this);
    const Rectangle seen = view.LocalRect(), own = _content->LocalRect();
    const auto toView = [&](float x, float y) { return view.ToLocal(_content->ToWorld({x, y, 0})).Flat(); };
    const Point a = toView(own._x, own._y), b = toView(own._x + own._width, own._y + own._height);
    const Point pivot = _content->Pivot();
    const auto find = [](float low, float high, float from, float length, float pivot, float& lowGap, float& highGap) {
        if (const float missing = length - (high - low); missing > 0) {
            low -= missing * pivot;
            high += missing * (1 - pivot);
        }
        lowGap = low - from;
        highGap = from + length - high;
    };
    Ends ends;
    find(std::min(a._x, b._x), std::max(a._x, b._x), seen._x, seen._width, pivot._x, ends._low._x, ends._high._x);
    find(std::min(a._y, b._y), std::max(a._y, b._y), seen._y, seen._height, pivot._y, ends._low._y, ends._high._y);
    return ends;
}

Point ScrollView::Position() const
{
    if (!_content)
        return {0, 1};
    const Ends ends = FindEnds();
    const auto part = [](float low, float high, float ifAllSeen) {
        const float hidden = -low - high;
        return hidden > 0.01f ? -low / hidden : ifAllSeen;
    };
    return {part(ends._low._x, ends._high._x, 0), part(ends._low._y, ends._high._y, 1)};
}

/// The content's size may have changed in this frame, so it is laid out first.
void ScrollView::SetPosition(Point position)
{
    if (!_content)
        return;
    Stop();
    LayoutGroup::LayOutNow(*_content);
    const Ends ends = FindEnds();
    const auto way = [](float low, float high, float wanted) { return -low - wanted * std::max(0.0f, -low - high); };
    Shift({_across ? way(ends._low._x, ends._high._x, position._x) : 0,
           _upright ? way(ends._low._y, ends._high._y, position._y) : 0});
}

Point ScrollView::TooFar() const
{
    const Ends ends = FindEnds();
    const auto beyond = [](float low, float high) { return low > 0 ? low : high > 0 ? -high : 0; };
    return {_across ? beyond(ends._low._x, ends._high._x) : 0, _upright ? beyond(ends._low._y, ends._high._y) : 0};
}

// ---- moving ----

/// Moves the content. `way` is in the view's own directions, so that this also works in mirrored lists.
void ScrollView::Shift(Point way)
{
    if (way == Point{})
        return;
    const Object& view = ViewOf(*this);
    const Point3 from = view.ToLocal(_content->WorldPosition());
    _content->SetWorldPosition(view.ToWorld(from + Point3(way)));
}

void ScrollView::Stop()
{
    _speed = {};
    _wayTime = 0;
}

void ScrollView::MoveBy(Point way, float seconds)
{
    if (!_content)
        return;
    Stop();
    const Ends ends = FindEnds();
    const auto cut = [](float way, float low, float high) {
        return std::max(std::min(way, std::max(-low, 0.0f)), -std::max(-high, 0.0f));
    };
    way = {_across ? cut(way._x, ends._low._x, ends._high._x) : 0,
           _upright ? cut(way._y, ends._low._y, ends._high._y) : 0};
    if (seconds <= 0)
        return Shift(way);
    _way = way;
    _wayTime = seconds;
}

void ScrollView::CentreOn(const Object& entry, float seconds)
{
    if (!_content)
        return;
    LayoutGroup::LayOutNow(*_content);
    const auto middle = [](const Rectangle& area) {
        return Point3{area._x + area._width / 2, area._y + area._height / 2, 0};
    };
    const Object& view = ViewOf(*this);
    MoveBy((middle(view.LocalRect()) - view.ToLocal(entry.ToWorld(middle(entry.LocalRect())))).Flat(), seconds);
}

// ---- the finger ----

void ScrollView::HearDragAhead(const PointerEvent&) { Stop(); }

bool ScrollView::WantsDrag(Point way) const { return std::abs(way._x) > std::abs(way._y) ? _across : _upright; }

void ScrollView::HearDragBegin(const PointerEvent& event)
{
    if (!_content)
        return;
    _isDragged = true;
    KeepFingerWhileItMoves();
    // The content follows the finger from the point where the press became a drag. This way, the content doesn't jump,
    // and no part of a quick flick is lost.
    const Point way = Direction(event._position - event._start) * DragBegins();
    _gripFinger = Pointers::PlaceOn(ViewOf(*this), event._start + way);
    _gripContent = _last = ViewOf(*this).ToLocal(_content->WorldPosition()).Flat();
    _dragBegan.Raise();
}

/// How far the content follows a finger that pulls it beyond an end: less and less.
static float Stretched(float beyond, float view)
{
    if (beyond == 0 || view <= 0)
        return 0;
    const float pulled = (1 - 1 / (std::abs(beyond) * 0.55f / view + 1)) * view;
    return beyond < 0 ? -pulled : pulled;
}

void ScrollView::HearDrag(const PointerEvent& event)
{
    if (!_isDragged || !_content)
        return;
    const Object& view = ViewOf(*this);
    Point way = _gripContent + event.PlaceOn(view) - _gripFinger - view.ToLocal(_content->WorldPosition()).Flat();
    Shift({_across ? way._x : 0, _upright ? way._y : 0});
    const Point beyond = TooFar(), size = ViewSize();
    if (_edge == ScrollEdge::Hard)
        Shift(-beyond);
    else if (_edge == ScrollEdge::Elastic)
        Shift({Stretched(beyond._x, size._x) - beyond._x, Stretched(beyond._y, size._y) - beyond._y});
}

void ScrollView::HearDragEnd(const PointerEvent&)
{
    if (!std::exchange(_isDragged, false))
        return;
    if (!_glides)
        _speed = {};
    _dragEnded.Raise();
}

void ScrollView::HearWheel(const PointerEvent& event)
{
    if (!_content)
        return;
    Stop();
    const bool sideways = _across && !_upright;
    Shift(sideways ? Point{event._wheel._y * _wheelStep, 0}
                   : Point{_across ? -event._wheel._x * _wheelStep : 0, -event._wheel._y * _wheelStep});
    if (_edge != ScrollEdge::Free)
        Shift(-TooFar());
}

// ---- each frame ----

void ScrollView::OnEnable()
{
    const auto follow = [this](const Ref<ScrollBar>& bar, float Point::* part) {
        if (bar)
            bar->_changed.Add(this, [this, part](float value) {
                Point position = Position();
                position.*part = value;
                SetPosition(position);
            });
    };
    if (!std::exchange(_hearsBars, true)) {
        follow(_acrossBar, &Point::_x);
        follow(_uprightBar, &Point::_y);
    }
}
void ScrollView::OnDisable()
{
    Stop();
    _isDragged = false;
}

void ScrollView::OnLateFrame()
{
    const float seconds = Time::UnscaledFrame(); // lists also move while a game is paused
    if (!_content || seconds <= 0)
        return;
    if (_isDragged) {
        const Point now = ViewOf(*this).ToLocal(_content->WorldPosition()).Flat();
        _speed = Lerp(_speed, (now - _last) / seconds, std::min(1.0f, seconds * 10));
        _last = now;
    } else if (_wayTime > 0) {
        const float part = std::min(1.0f, seconds / _wayTime);
        Shift(_way * part);
        _way = _way * (1 - part);
        _wayTime -= seconds;
    } else
        Glide(seconds);
    TellMoved();
}

/// From beyond an end the content comes back like on a spring; else it moves on, slower and slower.
void ScrollView::Glide(float seconds)
{
    const Point beyond = _edge == ScrollEdge::Free ? Point{} : TooFar();
    const auto glide = [&](float& speed, float beyond) {
        if (std::abs(beyond) > 0.5f && _edge == ScrollEdge::Elastic) {
            const float stiff = 2 / std::max(_elastic, 0.01f), x = stiff * seconds;
            const float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
            const float pull = (speed + stiff * beyond) * seconds;
            speed = (speed - stiff * pull) * decay;
            return (beyond + pull) * decay - beyond;
        }
        if (beyond != 0) {
            speed = 0;
            return -beyond;
        }
        speed = _glides ? speed * std::pow(_slowing, seconds) : 0;
        if (std::abs(speed) < 1)
            speed = 0;
        return speed * seconds;
    };
    const Point way{glide(_speed._x, beyond._x), glide(_speed._y, beyond._y)};
    Shift(way);
    if (_edge == ScrollEdge::Hard)
        Shift(-TooFar());
}

void ScrollView::TellMoved()
{
    const Ends ends = FindEnds();
    const Point hidden = -(ends._low + ends._high), position = Position();
    const bool isNew = Distance(position, _told) > 1e-5f;
    if (!isNew && hidden == _toldHidden)
        return;
    const auto show = [](const Ref<ScrollBar>& bar, float position, float view, float hidden) {
        if (!bar)
            return;
        bar->SetLength(view / std::max(view + std::max(hidden, 0.0f), 1.0f));
        bar->SetSilently(position);
    };
    show(_acrossBar, position._x, ViewSize()._x, hidden._x);
    show(_uprightBar, position._y, ViewSize()._y, hidden._y);
    const bool isFirst = !std::exchange(_hasTold, true);
    _told = position;
    _toldHidden = hidden;
    if (isNew && !isFirst)
        _moved.Raise(position);
}

}
