#include "flat_list.h"
#include "engine/draw/children_tint.h"
#include "engine/scene/time.h"
#include "textures_on_card.h"
#include <algorithm>
#include <cmath>
#include <cstring>
#include <utility>

namespace engine {

uint32_t FlatList::_changes = 1;

static constexpr uint32_t Stale = ~0u;
/// _drawnAt has this value for a text that was drawn at the scale 0, for example because it is about to grow. A 0
/// would mean that the graphic needn't be drawn again at another scale.
static constexpr float Nothing = 1e-9f;

/// Objects are scattered in memory. The next ones are fetched ahead, or the processor would wait for each.
static constexpr size_t Ahead = 4;
static void Fetch(const Object& object)
{
    constexpr size_t Line = 64;
    for (size_t part = 0; part < sizeof(Object); part += Line)
        __builtin_prefetch(reinterpret_cast<const char*>(&object) + part);
}

bool FlatList::Update(const View& view, uint32_t layers, bool isScreenshot)
{
    const Gathered& gathered = Gathered::Now();
    const Seen now{gathered._version, Object::PlacesVersion(), _changes, Gathered::_groupChanges,
                   TexturesOnCard::_moved};
    const bool sameView = view == _view && layers == _layers;
    if (now == _seen && sameView && !_isGrowing && !_isWaiting)
        return false;
    _haveMoved = now._textures != _seen._textures;
    _changed = !sameView || _haveMoved; // if pictures have moved in the card's memory, old records may show wrong ones
    _haveUpdated = false;
    if (now._gathered != _seen._gathered || layers != _layers)
        Collect(gathered, layers);
    if (!sameView)
        ForgetViews();
    if (_haveMoved)
        for (Details& details : _details)
            details._drawVersion = Stale;
    const bool sameGraphics =
        now._graphics == _seen._graphics && now._textures == _seen._textures && !_mustArrange && !_isWaiting;
    _seen = now;
    _view = view;
    _layers = layers;

    UpdateGroups(gathered, view);
    _isGrowing = _isWaiting = _lacksBackdrop = false;
    for (size_t i = 0; i < _entries.size(); ++i) {
        if (i + Ahead < _entries.size())
            Fetch(*_entries[i + Ahead]._owner);
        if (!sameGraphics || !Follow(_entries[i], view))
            UpdateEntry(_entries[i], view, sameGraphics, isScreenshot);
    }
    if (_mustSort)
        Sort();
    if (_mustArrange) {
        Arrange();
        for (Entry& entry : _entries)
            Put(entry);
    }
    if (_mustFindRuns)
        FindRuns();
    if ((_changed || _haveUpdated) && _shows == Shows::Screen)
        FindCover();
    return _changed;
}

bool FlatList::FillsView(const Record& record) const
{
    if (!IsOpaque(record) || record._mask || (record._what & 7) != Record::Box || !(record._what & Record::Upright))
        return false;
    constexpr float Least = 0.01f; // of a unit
    const float shapesRim =
        std::max({LowHalf(record._radiusBorder), HighHalf(record._radiusBorder), HighHalf(record._dashSoft)});
    const float rim = (record._what & Record::Picture ? 0 : shapesRim) - Least;
    const Point reach{std::abs(record._b._x) - rim, std::abs(record._c._y) - rim};
    const Point half = _view._pixels / (2 * _view._pixelsInAUnit);
    return std::abs(record._a._x - half._x) <= reach._x - half._x &&
           std::abs(record._a._y - half._y) <= reach._y - half._y;
}

/// Finds the _cover: the frontmost graphic that fills the view and hides everything behind it. If the graphics in front
/// of a new _cover still wait for their pictures, the old screen stays for a moment.
void FlatList::FindCover()
{
    constexpr double Patience = 0.3; // seconds
    const LifeId before = std::exchange(_cover, {});
    bool isWhole = true;
    for (size_t i = _entries.size(); i-- > 0 && !CoversView();) {
        const Entry& entry = _entries[i];
        const Details& details = _details[entry._details];
        isWhole &= entry._count || details._drawVersion != Stale;
        const auto first = _records.begin() + entry._first;
        if (std::any_of(first, first + entry._count, [this](const Record& r) { return FillsView(r); }))
            _cover = details._id;
    }
    if (!(_cover == before))
        _coverSince = Time::UnscaledNow();
    if (isWhole || !CoversView() || Time::UnscaledNow() > _coverSince + Patience)
        _wholeCover = _cover;
    _lacksBackdrop |= !(_wholeCover == _cover);
}

// ---- which graphics are in the list ----

/// Returns true if a camera that sees these layers sees the object. Objects without a layer are only seen by cameras
/// that see all layers.
static bool IsSeen(const Object& object, uint32_t layers) { return layers == ~0u || layers & object.LayerBits(); }

void FlatList::Collect(const Gathered& gathered, uint32_t layers)
{
    std::vector<Entry> old;
    std::vector<Details> oldDetails;
    old.swap(_entries);
    oldDetails.swap(_details);
    std::vector<std::pair<const Graphic*, Entry*>> known;
    for (Entry& entry : old)
        known.push_back({oldDetails[entry._details]._graphic, &entry});
    std::sort(known.begin(), known.end());
    const auto& items = _shows == Shows::Screen ? gathered._screen : gathered._world;
    _entries.reserve(items.size());
    _details.reserve(items.size());
    for (const Gathered::Item& item : items) {
        const Object& owner = item._graphic->Owner();
        if (_shows == Shows::World && !IsSeen(owner, layers))
            continue;
        const auto before =
            std::lower_bound(known.begin(), known.end(), std::pair<const Graphic*, Entry*>(item._graphic, nullptr));
        const bool isKnown = before != known.end() && before->first == item._graphic &&
                             oldDetails[before->second->_details]._id == item._graphic->Id();
        if (isKnown) {
            _entries.push_back(*before->second);
            _details.push_back(std::move(oldDetails[before->second->_details]));
        } else {
            _entries.emplace_back(owner);
            _details.emplace_back(item._graphic);
        }
        Entry& entry = _entries.back();
        const Gathered::Sheet& sheet = gathered._sheets[gathered._groups[item._group]._sheet];
        entry._details = uint32_t(_details.size() - 1);
        entry._group = item._group;
        entry._groupVersion = 0;
        entry._order = sheet._object ? sheet._order : owner.Order();
        entry._order += int64_t(Gathered::RankOf(item._graphic->DrawLayer())) << 32;
        _details.back()._tree = uint32_t(&item - items.data());
    }
    _mustArrange = _changed = true;
    _mustSort = _shows == Shows::World;
}

// ---- groups ----

static FlatList::Mask MaskOf(const DrawGroup::Mask& mask, const Matrix& place, const View& view, uint32_t parent)
{
    const Rectangle& area = mask._area;
    const Point3 middle = place * Point3{area._x + area._width / 2, area._y + area._height / 2, 0};
    const Point3 normal = Cross(place._x, place._y);
    const float square = Dot(normal, normal);
    if (square < 1e-18f) // flat: shows nothing
        return {{}, 1e6f, {}, 1e6f, 0, 0, 0, float(parent)};
    const float unit = view.PixelsAt(middle) * std::sqrt(std::sqrt(square));
    const Point3 row1 = Cross(place._y, normal) / square * unit, row2 = Cross(normal, place._x) / square * unit;
    const float radius = std::min({mask._radius, area._width / 2, area._height / 2});
    return {
        row1,          -Dot(row1, middle), row2, -Dot(row2, middle), area._width / 2 * unit, area._height / 2 * unit,
        radius * unit, float(parent)};
}

void FlatList::UpdateGroups(const Gathered& gathered, const View& view)
{
    static std::vector<Mask> before;
    before.swap(_masks);
    _masks.assign(1, {});
    _groups.resize(gathered._groups.size());
    for (uint32_t i = 1; i < _groups.size(); ++i) {
        const DrawGroup& component = *gathered._groups[i]._component;
        const Group& parent = _groups[gathered._groups[i]._parent];
        const uint32_t sheet = gathered._groups[i]._sheet;
        Group now{gathered._groups[i].Tint(parent._tint), parent._mask, 0, gathered._sheets[sheet]._object};
        if (DrawGroup::Mask shape; component.HasMask(shape)) {
            _masks.push_back(MaskOf(shape, component.Owner().WorldMatrix(), view, parent._mask));
            now._mask = _masks.size() - 1;
        }
        Group& group = _groups[i];
        const bool isTintNew = std::memcmp(&now._tint, &group._tint, sizeof(Colour)) != 0;
        now._version = group._version + (isTintNew || now._mask != group._mask);
        group = now;
    }
    _changed |=
        _masks.size() != before.size() || std::memcmp(_masks.data(), before.data(), _masks.size() * sizeof(Mask)) != 0;
}

// ---- one graphic ----

/// True if the object is more than half a screen outside the view. Its pictures are only fetched when it comes nearer,
/// so those of a long page are never all on the card.
bool FlatList::IsFar(const Object& owner, const View& view) const
{
    if (_shows == Shows::World || !owner.HasRect())
        return false;
    const Matrix& place = owner.WorldMatrix();
    const Rectangle area = owner.LocalRect();
    const Point3 seen = place * Point3{area._x + area._width / 2, area._y + area._height / 2, 0} - view._eye;
    const float reach = Length(place._x) * area._width + Length(place._y) * area._height;
    const Point screen = view._pixels / view._pixelsInAUnit;
    return std::abs(Dot(seen, view._right)) > screen._x + reach || std::abs(Dot(seen, view._up)) > screen._y + reach;
}

void FlatList::Draw(Entry& entry, Details& details, float pixels, bool isScreenshot)
{
    static Painter::Result result;
    result._records.clear();
    result._isWaiting = result._isWaitingForLarge = result._lacksPictures = result._isStretched = false;
    result._before = details._held ? &details._held->_textures : nullptr;
    Painter painter(result, pixels);
    Graphic& graphic = *details._graphic;
    // Usually, a graphic looks as before until its new pictures are decoded. But if pictures have moved in the card's
    // memory, its old records may show wrong ones. Then the graphic can't wait.
    result._canWait = !isScreenshot && !(_haveMoved && entry._count);
    result._isFar = entry._isFar;
    result._pixelsInAUnit = _view._pixelsInAUnit;
    graphic.Draw(painter);
    if (result._lacksPictures)
        result._records.clear();
    if (result._isWaiting) {
        result._textures.clear();
        result._ownTextures.clear();
        details._drawVersion = Stale;
        _isWaiting = true;
        _lacksBackdrop |= result._isWaitingForLarge && !entry._count;
        return;
    }
    if (result._isStretched) {
        details._drawVersion = Stale;
        _isWaiting = true;
    }
    entry._drawnAt = painter.AskedPixels() ? std::max(pixels, Nothing) : 0;
    entry._isInWorld = graphic.IsInWorld();
    if (graphic._outline._a > 0)
        AddOutline(result, graphic._outline, graphic._outlineAt);

    const auto isDashed = [](const Record& r) { return (r._what & 7) < Record::Line && LowHalf(r._dashSoft) > 0; };
    const bool hasOwn = !result._ownTextures.empty();
    Way way = Way::Usual;
    if (graphic.ColoursPixelsOnce())
        way = Way::Once;
    else if (std::any_of(result._records.begin(), result._records.end(), isDashed))
        way = Way::Dashed;
    _mustFindRuns |= way != details._way || hasOwn || details._hasOwn;
    details._way = way;
    details._hasOwn = hasOwn;
    if (result._textures.empty())
        details._held.reset();
    else {
        if (!details._held)
            details._held = std::make_unique<Held>();
        details._held->_textures.swap(result._textures);
        details._held->_own.swap(result._ownTextures);
        result._textures.clear();
        result._ownTextures.clear();
    }

    const uint32_t count = result._records.size();
    if (count > details._room) {
        details._growths += details._room && details._growths < 2;
        details._room = count;
        entry._first = _own.size();
        _own.resize(_own.size() + count);
        _mustArrange = true;
    }
    entry._count = count;
    std::copy(result._records.begin(), result._records.end(), _own.begin() + entry._first);
}

void FlatList::AddOutline(Painter::Result& result, const Colour& colour, Point distance)
{
    const uint32_t count = result._records.size(), bytes = BytesOf(colour);
    std::vector<Record> records;
    std::vector<Painter::Result::Own> own;
    for (const Point way : {Point{1, 1}, Point{1, -1}, Point{-1, 1}, Point{-1, -1}, Point{}}) {
        for (const auto& texture : result._ownTextures)
            own.push_back({uint32_t(records.size()) + texture._record, texture._texture});
        for (uint32_t i = 0; i < count; ++i) {
            Record& record = records.emplace_back(result._records[i]);
            if (way == Point{})
                continue;
            const Point3 move = way * distance;
            record._what |= Record::OwnColour;
            record._low = record._high = bytes;
            record._a += move;
            if ((record._what & 7) >= Record::Line) {
                record._b += move;
                record._c += move;
                record._d += move;
            } else if (record._edge)
                record._edge = bytes;
        }
    }
    result._records.swap(records);
    result._ownTextures.swap(own);
}

/// Is a text's picture made for another size than it has on the screen?
static bool IsStretched(float drawnAt, float scale)
{
    return drawnAt != 0 && scale != 0 && std::abs(scale - drawnAt) >= drawnAt * 1e-3f;
}

/// Should the text's picture be made again? While the text grows, the old one is stretched as long as that looks fine.
static bool NeedsNewScale(float drawnAt, float scale, float lastScale, bool isScreenshot)
{
    if (!IsStretched(drawnAt, scale))
        return false;
    return isScreenshot || scale == lastScale || scale < drawnAt * 0.6f || scale > drawnAt * 1.25f;
}

/// Updates a graphic quickly if at most the place of its object has changed. This is the usual case in games.
/// Returns false if the graphic needs UpdateEntry() instead.
[[gnu::always_inline]] inline bool FlatList::Follow(Entry& entry, const View& view)
{
    const Object& owner = *entry._owner;
    if (!entry._onlyMoves || entry._groupVersion != _groups[entry._group]._version || owner.HasRect())
        return false;
    const uint32_t placeVersion = owner.PlaceVersion();
    if (placeVersion == entry._placeVersion)
        return true;
    const Matrix& place = owner.WorldMatrix();
    const float depth = view.Depth(place._at);
    _mustSort |= depth != entry._depth;
    _changed = true;
    entry._depth = depth;
    entry._placeVersion = placeVersion;
    for (uint32_t i = entry._first, end = i + entry._count; i < end; ++i)
        PutUprightInWorld(_own[i], place, _records[i]);
    return true;
}

void FlatList::UpdateEntry(Entry& entry, const View& view, bool sameGraphics, bool isScreenshot)
{
    const Object& owner = *entry._owner;
    const uint32_t placeVersion = owner.PlaceVersion();
    const bool moved = placeVersion != entry._placeVersion, grows = IsStretched(entry._drawnAt, entry._lastScale);
    const uint32_t groupVersion = _groups[entry._group]._version;
    bool redraw = false, tinted = entry._groupVersion != groupVersion;
    if (!sameGraphics) {
        Details& details = _details[entry._details];
        redraw = details._drawVersion != details._graphic->_drawVersion;
        if (details._tintVersion != details._graphic->_tintVersion) {
            tinted = true;
            // For example, a line that begins to fade must now be drawn with Way::Once.
            redraw |= details._graphic->ColoursPixelsOnce() != (details._way == Way::Once);
        }
        details._drawVersion = details._graphic->_drawVersion;
        details._tintVersion = details._graphic->_tintVersion;
        if (const Material* material = details._graphic->GetMaterial()) {
            tinted |= details._materialVersion != material->_version;
            details._materialVersion = material->_version;
        }
    }
    if (!moved && !redraw && !grows && !tinted)
        return;
    _haveUpdated = true;

    const Matrix& place = owner.WorldMatrix();
    const Point size = owner.Size();
    const float scale = entry._drawnAt != 0 || redraw ? view.PixelsAt(place._at) * Length(place._y) : 0;
    const bool isFar = IsFar(owner, view);
    if (redraw || isFar != entry._isFar || !(size == entry._size) ||
        NeedsNewScale(entry._drawnAt, scale, entry._lastScale, isScreenshot)) {
        entry._size = size;
        entry._isFar = isFar;
        Draw(entry, _details[entry._details], scale, isScreenshot);
        redraw = true;
    }
    entry._lastScale = entry._drawnAt != 0 ? scale : 0;
    _isGrowing |= IsStretched(entry._drawnAt, entry._lastScale);
    if (_shows == Shows::World) {
        const Object* sheet = _groups[entry._group]._sheet;
        const float depth = view.Depth(sheet ? sheet->WorldPosition() : place._at);
        _mustSort |= depth != entry._depth;
        entry._depth = depth;
    }
    entry._placeVersion = placeVersion;
    entry._groupVersion = groupVersion;
    const auto own = _own.begin() + entry._first;
    entry._onlyMoves = entry._drawnAt == 0 && !entry._isInWorld && !_groups[entry._group]._sheet &&
                       std::all_of(own, own + entry._count, [](const Record& r) { return r._what & Record::Upright; });
    if (_mustArrange)
        return; // then all records are written anyway
    // Some components set the same values in every frame, or fade by less than can be seen: nothing is drawn for that.
    static std::vector<Record> before;
    const uint32_t count = redraw || tinted ? _details[entry._details]._room : entry._count;
    before.assign(_records.begin() + entry._first, _records.begin() + entry._first + count);
    if (redraw || tinted)
        Put(entry);
    else if (!entry._isInWorld)
        for (uint32_t i = entry._first, end = i + entry._count; i < end; ++i)
            PutInWorld(_own[i], place, _records[i]);
    _changed |= count && std::memcmp(before.data(), &_records[entry._first], count * sizeof(Record)) != 0;
}

void FlatList::Put(Entry& entry)
{
    static const Matrix world;
    const Group& group = _groups[entry._group];
    const Details& details = _details[entry._details];
    const Matrix& place = entry._isInWorld ? world : entry._owner->WorldMatrix();
    Colour own = details._graphic->_tint;
    own._a = Clamp(own._a, 0, 1);
    Colour tint = own * details._graphic->_stateTint * group._tint;
    uint32_t plain = 0;
    if (const Material* material = details._graphic->GetMaterial()) {
        tint = tint * material->_colour;
        plain = material->_plain ? Record::Plain : 0;
    }
    uint32_t i = entry._first;
    for (const uint32_t end = i + entry._count; i < end; ++i) {
        Tint(_own[i], tint, group._mask, _records[i]);
        _records[i]._what |= plain;
        PutInWorld(_own[i], place, _records[i]);
    }
    for (const uint32_t end = entry._first + details._room; i < end; ++i)
        _records[i]._low = _records[i]._high = _records[i]._edge = 0; // nothing there
}

void FlatList::ForgetViews()
{
    for (Entry& entry : _entries)
        entry._placeVersion = Stale;
}

// ---- the whole list ----

uint32_t FlatList::EndOfLast(uint32_t from, const Function<bool(Point3)>& test) const
{
    for (auto entry = _entries.rbegin(); entry != _entries.rend() && entry->_first >= from; ++entry) {
        if (!entry->_count)
            continue;
        const Object* sheet = _groups[entry->_group]._sheet;
        if (test(sheet ? sheet->WorldPosition() : _records[entry->_first]._a))
            return entry->_first + _details[entry->_details]._room;
    }
    return from;
}

void FlatList::Sort()
{
    _mustSort = false;
    const auto before = [this](const Entry& a, const Entry& b) {
        if (a._order != b._order)
            return a._order < b._order;
        return a._depth != b._depth ? a._depth > b._depth : _details[a._details]._tree < _details[b._details]._tree;
    };
    if (std::is_sorted(_entries.begin(), _entries.end(), before))
        return;
    std::sort(_entries.begin(), _entries.end(), before);
    _mustArrange = true;
}

void FlatList::Arrange()
{
    _mustArrange = false;
    std::vector<Record> own;
    own.reserve(_own.size());
    for (Entry& entry : _entries) {
        Details& details = _details[entry._details];
        const uint32_t first = own.size();
        own.insert(own.end(), _own.begin() + entry._first, _own.begin() + entry._first + entry._count);
        if (details._growths > 1)
            own.resize(own.size() + entry._count / 2 + 8);
        entry._first = first;
        details._room = own.size() - first;
    }
    _own = std::move(own);
    _records.resize(_own.size());
    _mustFindRuns = true;
}

void FlatList::FindRuns()
{
    _mustFindRuns = false;
    _changed = true;
    _runs.clear();
    const auto add = [this](uint32_t first, uint32_t count, uint32_t texture, Way way) {
        if (!count)
            return;
        if (!_runs.empty() && way != Way::Once && _runs.back()._way == way && _runs.back()._texture == texture)
            _runs.back()._count += count;
        else
            _runs.push_back({first, count, texture, way});
    };
    for (const Entry& entry : _entries) {
        const Details& details = _details[entry._details];
        uint32_t done = 0;
        if (details._hasOwn)
            for (const auto& own : details._held->_own) {
                add(entry._first + done, own._record - done, 0, details._way);
                add(entry._first + own._record, 1, own._texture, details._way);
                done = own._record + 1;
            }
        add(entry._first + done, details._room - done, 0, details._way);
    }
}

}
