#include "flat_list.h"
#include "texture_body.h"
#include <algorithm>
#include <cmath>
#include <numeric>

namespace engine {

uint32_t FlatList::_changes = 1;
uint32_t FlatList::_groupChanges = 1;

static constexpr uint32_t Stale = ~0u;

// ---- what there is ----

namespace {
/// The innermost group of an object, remembered for one run of Collect.
struct Mark {
    uint32_t _run = 0, _group = 0;
};
std::vector<Mark> marks; // by the object's place among the living
uint32_t run = 0;
}

uint32_t FlatList::GroupOf(const Object& object)
{
    Mark& mark = marks[object.Id()._place];
    if (mark._run != run) {
        const uint32_t group = object.Parent() ? GroupOf(*object.Parent()) : 0;
        mark = {run, group};
    }
    return mark._group;
}

void FlatList::CollectGroups()
{
    ++run;
    marks.resize(Lives::PlaceCount());
    _groups.assign(1, {});
    _sheets.assign(1, {0, false, false, nullptr});
    for (const DrawGroup& component : All<DrawGroup>()) { // parents first
        if (!component.IsOn())
            continue;
        const Object& object = component.Owner();
        Group group{&component, GroupOf(object)};
        group._sheet = _groups[group._parent]._sheet;
        if (const auto drawn = component.DrawnOn(); drawn != DrawGroup::Sheet::None) {
            const bool onScreen = drawn == DrawGroup::Sheet::Screen ||
                                  (drawn == DrawGroup::Sheet::Own && _sheets[group._sheet]._onScreen);
            group._sheet = _sheets.size();
            _sheets.push_back({object.Order(), onScreen, true, &object});
        }
        marks[object.Id()._place] = {run, uint32_t(_groups.size())};
        _groups.push_back(group);
    }
}

/// Objects without a layer are seen by cameras that name none.
static bool IsSeen(const Object& object, uint32_t layers)
{
    return layers == ~0u || layers & object.LayerBits();
}

void FlatList::Collect(uint32_t layers)
{
    CollectGroups();
    std::vector<Entry> old;
    old.swap(_entries);
    std::vector<std::pair<const Graphic*, uint32_t>> known;
    for (uint32_t i = 0; i < old.size(); ++i)
        known.push_back({old[i]._graphic, i});
    std::sort(known.begin(), known.end());
    for (Graphic& graphic : All<Graphic>()) {
        if (!graphic.IsOn())
            continue;
        const Object& owner = graphic.Owner();
        const uint32_t group = GroupOf(owner);
        const Sheet& sheet = _sheets[_groups[group]._sheet];
        if (sheet._onScreen != (_shows == Shows::Screen) || (!sheet._onScreen && !IsSeen(owner, layers)))
            continue;
        const auto before = std::lower_bound(known.begin(), known.end(), std::pair<const Graphic*, uint32_t>(&graphic, 0));
        if (before != known.end() && before->first == &graphic && old[before->second]._id == graphic.Id())
            _entries.push_back(std::move(old[before->second]));
        else
            _entries.emplace_back(graphic);
        Entry& entry = _entries.back();
        entry._owner = &owner;
        entry._group = group;
        entry._groupVersion = Stale;
        entry._order = sheet._keepsTogether ? sheet._order : owner.Order();
    }
    _mustArrange = _mustSort = true;
}

// ---- groups ----

static FlatList::Mask MaskOf(const DrawGroup::Mask& mask, const Matrix& place, const View& view, uint32_t parent)
{
    const Rectangle& area = mask._area;
    const Point3 middle = place * Point3{area._x + area._width / 2, area._y + area._height / 2, 0};
    const float pixels = view.PixelsAt(middle);
    // Inverse of the plane, by the two axes' reciprocals; a flat mask shows nothing.
    const Point3 normal = Cross(place._x, place._y);
    const float area2 = Dot(normal, normal);
    if (area2 < 1e-18f)
        return {{}, 1e6f, {}, 1e6f, 0, 0, 0, float(parent)};
    const float unit = pixels * std::sqrt(std::sqrt(area2));
    const Point3 row1 = Cross(place._y, normal) / area2 * unit, row2 = Cross(normal, place._x) / area2 * unit;
    return {row1, -Dot(row1, middle), row2, -Dot(row2, middle), area._width / 2 * unit, area._height / 2 * unit,
            std::min({mask._radius, area._width / 2, area._height / 2}) * unit, float(parent)};
}

void FlatList::UpdateGroups(const View& view)
{
    _masks.assign(1, {});
    for (uint32_t i = 1; i < _groups.size(); ++i) {
        Group& group = _groups[i];
        const Group& parent = _groups[group._parent];
        const DrawGroup& component = *group._component;
        const float above = component.StopsOpacityAbove() ? 1 : parent._opacity;
        const float opacity = above * component.GroupOpacity();
        uint32_t mask = parent._mask;
        if (DrawGroup::Mask shape; component.HasMask(shape)) {
            _masks.push_back(MaskOf(shape, component.Owner().WorldMatrix(), view, mask));
            mask = _masks.size() - 1;
        }
        group._version += opacity != group._opacity || mask != group._mask;
        group._opacity = opacity;
        group._mask = mask;
    }
}

// ---- one graphic ----

void FlatList::Draw(Entry& entry, float pixels)
{
    static Painter::Result result;
    result._records.clear();
    Painter painter(result, pixels);
    entry._graphic->Draw(painter);
    entry._drawnAt = painter.AskedPixels() ? pixels : 0;
    entry._textures.assign(result._textures.begin(), result._textures.end());
    entry._ownTextures.assign(result._ownTextures.begin(), result._ownTextures.end());
    result._textures.clear();
    result._ownTextures.clear();
    const uint32_t count = result._records.size();
    if (count > entry._room) {
        entry._first = _own.size();
        entry._room = count;
        _own.resize(_own.size() + count);
        _mustArrange = true;
    }
    entry._count = count;
    std::copy(result._records.begin(), result._records.end(), _own.begin() + entry._first);
    _mustFindRuns |= entry._isSpecial;
    entry._isSpecial = !entry._ownTextures.empty() || entry._graphic->ColoursPixelsOnce();
    _mustFindRuns |= entry._isSpecial;
}

/// Has a text's size on the screen changed so that it should be made again?
static bool NeedsNewScale(float drawnAt, float scale, float lastScale, bool isLast)
{
    if (drawnAt == 0 || std::abs(scale - drawnAt) < drawnAt * 1e-3f || scale == 0)
        return false;
    // While something grows, the old picture is stretched as long as that looks fine.
    return isLast || scale == lastScale || scale < drawnAt * 0.6f || scale > drawnAt * 1.25f;
}

bool FlatList::UpdateEntry(Entry& entry, const View& view, bool isLast)
{
    const Graphic& graphic = *entry._graphic;
    const Object& owner = *entry._owner;
    const Group& group = _groups[entry._group];
    const uint32_t placeVersion = owner.PlaceVersion();
    const bool moved = placeVersion != entry._placeVersion;
    const bool redraw = entry._drawVersion != graphic._drawVersion;
    if (!moved && !redraw && entry._drawnAt == entry._lastScale && entry._tintVersion == graphic._tintVersion &&
        entry._groupVersion == group._version)
        return false;

    const Matrix& place = owner.WorldMatrix();
    const Point size = owner.HasRect() ? owner.Size() : Point{};
    const float scale = view.PixelsAt(place._at) * Length(place._y);
    if (redraw || !(size == entry._size) || NeedsNewScale(entry._drawnAt, scale, entry._lastScale, isLast)) {
        entry._drawVersion = graphic._drawVersion;
        entry._size = size;
        Draw(entry, scale);
    }
    entry._lastScale = entry._drawnAt != 0 ? scale : 0;
    if (_shows == Shows::World) {
        const Sheet& sheet = _sheets[group._sheet];
        const float depth = view.Depth(sheet._keepsTogether ? sheet._object->WorldMatrix()._at : place._at);
        _mustSort |= depth != entry._depth;
        entry._depth = depth;
    }
    entry._placeVersion = placeVersion;
    entry._tintVersion = graphic._tintVersion;
    entry._groupVersion = group._version;
    entry._mustPut = true;
    return true;
}

void FlatList::Put(Entry& entry)
{
    entry._mustPut = false;
    const Group& group = _groups[entry._group];
    const Matrix& place = entry._owner->WorldMatrix();
    Colour tint = entry._graphic->_tint;
    tint._a = Clamp(tint._a, 0, 1) * group._opacity;
    uint32_t i = entry._first;
    for (const uint32_t end = i + entry._count; i < end; ++i)
        PutInWorld(_own[i], place, tint, group._mask, _records[i]);
    for (const uint32_t end = entry._first + entry._room; i < end; ++i)
        _records[i]._low = _records[i]._high = _records[i]._edge = 0; // nothing there
}

// ---- all ----

void FlatList::Update(const View& view, uint32_t layers, bool isLast)
{
    const bool newView = !(view == _view);
    _view = view;
    Collect(layers);
    UpdateGroups(view);
    if (_seenTextures != TexturesOnCard::_moved || newView)
        for (Entry& entry : _entries) {
            if (_seenTextures != TexturesOnCard::_moved)
                entry._drawVersion = Stale;
            entry._placeVersion = Stale;
        }
    _seenTextures = TexturesOnCard::_moved;

    for (Entry& entry : _entries)
        _changed |= UpdateEntry(entry, view, isLast);
    if (_mustSort)
        Sort();
    if (_mustArrange)
        Arrange();
    for (Entry& entry : _entries)
        if (entry._mustPut)
            Put(entry);
    if (_mustFindRuns)
        FindRuns();
}

void FlatList::Sort()
{
    _mustSort = false;
    std::vector<uint32_t> order(_entries.size());
    std::iota(order.begin(), order.end(), 0);
    // Sheets keep together: below equal order and depth, one after the other in the order of the tree.
    std::stable_sort(order.begin(), order.end(), [this](uint32_t i, uint32_t j) {
        const Entry &a = _entries[i], &b = _entries[j];
        if (a._order != b._order)
            return a._order < b._order;
        if (a._depth != b._depth)
            return a._depth > b._depth;
        return _groups[a._group]._sheet < _groups[b._group]._sheet;
    });
    if (order == _order)
        return;
    _order = std::move(order);
    _mustArrange = true;
}

void FlatList::Arrange()
{
    _mustArrange = false;
    std::vector<Record> own;
    own.reserve(_own.size());
    for (const uint32_t i : _order) {
        Entry& entry = _entries[i];
        const uint32_t first = own.size();
        own.insert(own.end(), _own.begin() + entry._first, _own.begin() + entry._first + entry._count);
        if (entry._grows) // a line under a finger, sparks
            own.resize(own.size() + entry._count / 2 + 8);
        entry._first = first;
        entry._room = own.size() - first;
        entry._mustPut = true;
    }
    _own = std::move(own);
    _records.resize(_own.size());
    _mustFindRuns = true;
}

void FlatList::FindRuns()
{
    _mustFindRuns = false;
    _runs.clear();
    const auto add = [this](uint32_t first, uint32_t count, uint32_t texture, bool once) {
        if (!count)
            return;
        if (!_runs.empty() && !once && !_runs.back()._once && _runs.back()._texture == texture)
            _runs.back()._count += count;
        else
            _runs.push_back({first, count, texture, once});
    };
    for (const uint32_t i : _order) {
        const Entry& entry = _entries[i];
        const bool once = entry._isSpecial && entry._graphic->ColoursPixelsOnce();
        uint32_t done = 0;
        for (const auto& own : entry._ownTextures) {
            add(entry._first + done, own._record - done, 0, once);
            add(entry._first + own._record, 1, own._texture, once);
            done = own._record + 1;
        }
        add(entry._first + done, entry._room - done, 0, once);
    }
}

}
