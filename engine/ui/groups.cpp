#include "engine/ui/groups.h"
#include "engine/draw/graphic.h"
#include "engine/scene/frame.h"
#include "engine/ui/layouts.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Row);
COMPONENT(Column);
COMPONENT(Grid);
COMPONENT(LayoutWish);
COMPONENT(FitContent);

static float Part(Point size, Axis axis) { return axis == Axis::Across ? size._x : size._y; }

// ---- what all groups share ----

void LayoutGroup::OnEnable() { LayOut(); }
void LayoutGroup::LayOut()
{
    _laidOut = 0;
    Layouts::Ask();
}
void LayoutGroup::SetAlign(ChildAlign align)
{
    _align = align;
    LayOut();
}

float LayoutGroup::Child::Natural(Axis axis) const
{
    if (_wish && Part(_wish->_size, axis) >= 0)
        return Part(_wish->_size, axis);
    return NaturalLength(*_object, axis);
}
float LayoutGroup::Child::Own(Axis axis) const
{
    if (_wish && Part(_wish->_size, axis) >= 0)
        return Part(_wish->_size, axis);
    return Part(_object->Size(), axis);
}
float LayoutGroup::Child::Share(Axis axis) const { return _wish ? Part(_wish->_share, axis) : 0; }

std::vector<LayoutGroup::Child> LayoutGroup::Children() const
{
    std::vector<Child> children;
    for (size_t i = 0; i < Owner().ChildCount(); ++i) {
        Object& child = Owner().Child(i);
        const auto wish = child.Get<LayoutWish>();
        if (child.IsOn() && child.HasRect() && !(wish && wish->_ignored))
            children.push_back({&child, wish});
    }
    return children;
}

float LayoutGroup::Before(Axis axis) const { return axis == Axis::Across ? _padding._left : _padding._top; }
float LayoutGroup::Room(Axis axis) const
{
    const float both = axis == Axis::Across ? _padding._left + _padding._right : _padding._top + _padding._bottom;
    return Part(Owner().Size(), axis) - both;
}
float LayoutGroup::AlignPart(Axis axis) const
{
    const int place = int(_align);
    return float(axis == Axis::Across ? place % 3 : place / 3) / 2;
}

/// Anchors the child to the group's upper left corner, so that it stays there when the group grows.
void LayoutGroup::Put(const Child& child, Axis axis, float from, float length)
{
    Object& object = *child._object;
    constexpr Point Corner{0, 1};
    if (!(object.AnchorMin() == Corner && object.AnchorMax() == Corner))
        object.SetAnchors(Corner, Corner, Keep::World);
    Point size = object.Size(), at = object.Anchored();
    if (axis == Axis::Across) {
        size._x = length;
        at._x = from + object.Pivot()._x * length;
    } else {
        size._y = length;
        at._y = -from - (1 - object.Pivot()._y) * length;
    }
    object.SetSize(size);
    object.SetAnchored(at);
}

uint64_t LayoutGroup::Looks() const
{
    uint64_t sum = 0xcbf29ce484222325;
    const auto add = [&sum](uint64_t value) { sum = (sum ^ value) * 0x100000001b3 ^ sum >> 29; };
    const auto addPoint = [&add](Point p) {
        uint64_t bits;
        static_assert(sizeof bits == sizeof p);
        __builtin_memcpy(&bits, &p, sizeof bits);
        add(bits);
    };
    addPoint(Owner().Size());
    for (size_t i = 0; i < Owner().ChildCount(); ++i)
        if (const Object& child = Owner().Child(i); child.IsOn()) {
            add(uint64_t(child.Id()._place) << 32 | child.Id()._use);
            addPoint(child.Size());
        }
    return sum | 1; // never 0, because _laidOut is 0 when LayOut() has asked for a new layout
}

// ---- rows and columns ----

void LineGroup::SetSpacing(float spacing)
{
    _spacing = spacing;
    LayOut();
}

float LineGroup::Wanted(Axis axis) const
{
    const float padding = Part(Owner().Size(), axis) - Room(axis);
    float length = 0;
    const std::vector<Child> children = Children();
    for (const Child& child : children) {
        const bool stretched = axis == Along() ? _stretch || child.Share(axis) > 0 : _stretchAcross;
        const float own = stretched ? child.Natural(axis) : child.Own(axis);
        length = axis == Along() ? length + own : std::max(length, own);
    }
    if (axis == Along() && !children.empty())
        length += _spacing * float(children.size() - 1);
    return length + padding;
}

void LineGroup::Place(Axis axis)
{
    if (axis == Along())
        return PlaceAlong(axis);
    for (const Child& child : Children()) {
        const float length = _stretchAcross ? Room(axis) : child.Own(axis);
        Put(child, axis, Before(axis) + (Room(axis) - length) * AlignPart(axis), length);
    }
}

void LineGroup::PlaceAlong(Axis axis)
{
    std::vector<Child> children = Children();
    if (children.empty())
        return;
    if (_backwards)
        std::reverse(children.begin(), children.end());
    const auto shareOf = [&](const Child& child) { return std::max(child.Share(axis), _stretch ? 1.0f : 0.0f); };
    std::vector<float> lengths;
    float free = Room(axis) - _spacing * float(children.size() - 1), shares = 0;
    for (const Child& child : children) {
        lengths.push_back(shareOf(child) > 0 ? child.Natural(axis) : child.Own(axis));
        free -= lengths.back();
        shares += shareOf(child);
    }
    if (shares > 0) {
        for (size_t i = 0; i < children.size(); ++i)
            lengths[i] = std::max(0.0f, lengths[i] + free * shareOf(children[i]) / shares);
        free = 0;
    }
    float from = Before(axis) + free * AlignPart(axis);
    for (size_t i = 0; i < children.size(); ++i) {
        Put(children[i], axis, from, lengths[i]);
        from += lengths[i] + _spacing;
    }
}

// ---- grids ----

int Grid::CountAlong(Axis axis, int cells) const
{
    const bool hasColumns = _columns > 0, hasRows = !hasColumns && _rows > 0;
    int columns = _columns;
    if (hasRows)
        columns = (cells + _rows - 1) / _rows;
    else if (!hasColumns && (_fit == Fit::Width || _fit == Fit::Both))
        columns = int(std::ceil(std::sqrt(float(cells))));
    else if (!hasColumns)
        columns = int((Room(Axis::Across) + _spacing._x + 0.01f) / std::max(_cell._x + _spacing._x, 1.0f));
    columns = std::clamp(columns, 1, std::max(cells, 1));
    if (axis == Axis::Across)
        return columns;
    return hasRows ? _rows : (cells + columns - 1) / columns;
}

float Grid::Wanted(Axis axis) const
{
    const int count = CountAlong(axis, int(Children().size()));
    const float spacing = Part(_spacing, axis), padding = Part(Owner().Size(), axis) - Room(axis);
    return float(count) * (Part(_cell, axis) + spacing) - spacing + padding;
}

void Grid::Place(Axis axis)
{
    const std::vector<Child> children = Children();
    const int count = int(children.size());
    const int columns = CountAlong(Axis::Across, count), rows = CountAlong(Axis::Upright, count);
    const int along = axis == Axis::Across ? columns : rows;
    const float step = Part(_cell, axis) + Part(_spacing, axis);
    const float used = float(along) * step - Part(_spacing, axis);
    const float start = Before(axis) + (Room(axis) - used) * AlignPart(axis);
    const bool backwards = axis == Axis::Across ? _fromRight : _fromBelow;
    for (int i = 0; i < count; ++i) {
        int place;
        if (axis == Axis::Across)
            place = _downFirst ? i / rows : i % columns;
        else
            place = _downFirst ? i % rows : i / columns;
        if (backwards)
            place = along - 1 - place;
        Put(children[i], axis, start + float(place) * step, Part(_cell, axis));
    }
}

// ---- laying out all groups ----

float NaturalLength(const Object& object, Axis axis)
{
    if (const auto group = object.Get<LayoutGroup>())
        return group->Wanted(axis);
    const auto graphic = object.Get<Graphic>();
    const float width = axis == Axis::Upright ? object.Size()._x : 0;
    return graphic ? Part(graphic->NaturalSize(width), axis) : 0;
}

bool Layouts::_asked = false;
void Layouts::Ask() { _asked = true; }

static void SetLength(Object& object, Axis axis, float length)
{
    Point size = object.Size();
    (axis == Axis::Across ? size._x : size._y) = length;
    object.SetSize(size);
}
static bool Fits(Fit fit, Axis axis)
{
    return fit == Fit::Both || fit == (axis == Axis::Across ? Fit::Width : Fit::Height);
}

/// Widths first, as a text's height follows from its width. Sizes are found from the inside outwards, positions from
/// the outside inwards.
bool Layouts::Round(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits)
{
    std::vector<LayoutGroup*> changed, ofThisWidth;
    const auto findChanged = [&] {
        changed.clear();
        for (const Ref<LayoutGroup>& group : groups)
            if (group->_laidOut != group->Looks())
                changed.push_back(group.Get());
    };
    for (const Axis axis : {Axis::Across, Axis::Upright}) {
        for (auto fit = fits.rbegin(); fit != fits.rend(); ++fit)
            if (Fits((*fit)->_fit, axis))
                SetLength((*fit)->Owner(), axis, NaturalLength((*fit)->Owner(), axis) + Part((*fit)->_extra, axis));
        findChanged();
        for (auto group = changed.rbegin(); group != changed.rend(); ++group)
            if (Fits((*group)->_fit, axis))
                SetLength((*group)->Owner(), axis, (*group)->Wanted(axis));
        for (LayoutGroup* group : changed)
            group->Place(axis);
        if (axis == Axis::Across)
            ofThisWidth = changed;
    }
    // These groups are done. A group that changed only after their widths were set isn't among them: the next round
    // sets its width.
    for (LayoutGroup* group : ofThisWidth)
        group->_laidOut = group->Looks();
    return !changed.empty();
}

/// Lays out the groups until none of them changes any more. This can take several rounds: if a group stretches another
/// group inside it, the inner one must be laid out again.
void Layouts::Run(const std::vector<Ref<LayoutGroup>>& groups, const std::vector<Ref<FitContent>>& fits)
{
    constexpr int MostRounds = 8;
    for (int round = 0; round < MostRounds && Round(groups, fits); ++round) {}
}

static void Gather(Object& object, std::vector<Ref<LayoutGroup>>& groups, std::vector<Ref<FitContent>>& fits)
{
    if (auto group = object.Get<LayoutGroup>(); group && group->IsOn())
        groups.push_back(group);
    if (auto fit = object.Get<FitContent>(); fit && fit->IsOn())
        fits.push_back(fit);
    for (size_t i = 0; i < object.ChildCount(); ++i)
        if (object.Child(i).IsOn())
            Gather(object.Child(i), groups, fits);
}

void LayoutGroup::LayOutNow(Object& object)
{
    std::vector<Ref<LayoutGroup>> groups;
    std::vector<Ref<FitContent>> fits;
    Gather(object, groups, fits);
    Layouts::Run(groups, fits);
}

void Layouts::RunAll()
{
    static uint64_t seen = 0;
    const auto version = [] { return uint64_t(Object::TreeVersion()) << 32 | Object::PlacesVersion(); };
    std::vector<Ref<FitContent>> fits;
    for (FitContent& fit : All<FitContent>())
        if (fit.IsOn())
            fits.push_back(&fit);
    if (fits.empty() && !_asked && version() == seen)
        return;
    _asked = false;
    std::vector<Ref<LayoutGroup>> groups;
    for (LayoutGroup& group : All<LayoutGroup>())
        if (group.IsOn())
            groups.push_back(&group);
    Run(groups, fits);
    seen = version();
}
static FramePart layingOut{Phase::Layout, 0, &Layouts::RunAll};

}
