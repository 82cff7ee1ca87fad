#include "engine/scene/checks_itself.h"
#include "reader.h"
#include <algorithm>
#include <array>
#include <cmath>

namespace engine {

// Objects, their keys and components. docs/data-files.md describes the format.

using simdjson::dom::array;
using simdjson::dom::object;

DataReader::DataReader(std::string_view file, bool isFromBundle)
    : _file(file), _folder(file.substr(0, file.rfind('/') + 1)), _isFromBundle(isFromBundle)
{
    for (size_t from = 0, to; (to = _folder.find('/', from)) != std::string::npos; from = to + 1)
        _areas.insert(_areas.begin(), _folder.substr(from, to - from) + ".");
}

Object* DataReader::Read(const Json& json)
{
    Object* root = nullptr;
    if (json.is_array()) { // a scene: the list of its roots
        root = KeepPacked(&World::MakeTemplate("", nullptr));
        ReadChildren(json, *root);
    } else
        root = ReadObject(json, nullptr);
    for (size_t i = 0; i < _later.size(); ++i) {
        const Later later = _later[i];
        if (later._kind->_sort == Sort::Event)
            ResolveCall(later);
        else if (later._all)
            ResolveAll(later);
        else
            ResolveRef(later);
    }
    if (root)
        for (const std::string& mistake : MistakesIn(*root))
            AddDataError(_file + ": " + mistake);
    return root;
}

void DataReader::Error(const Where& where, const std::string& what)
{
    std::string line = _file + ": ";
    if (where._object)
        line += PathOf(where._object) + ": ";
    if (!where._component.empty())
        line += std::string(where._component);
    if (!where._member.empty())
        line += "." + std::string(where._member);
    if (where._entry >= 0)
        line += ", entry " + std::to_string(where._entry + 1);
    if (!where._inner.empty())
        line += ", " + std::string(where._inner);
    AddDataError(line + (where._component.empty() ? "" : ": ") + what);
}

/// "./Card" is in the folder of this file; all other names count from assets/.
std::string DataReader::FullName(std::string_view name) const
{
    return name.starts_with("./") ? _folder + std::string(name.substr(2)) : std::string(name);
}

/// Bundles may have components that show and play, but none that sign in, send or store.
static bool MayBeBundled(const Type& type)
{
    constexpr std::string_view areas[] = {"engine/",    "core/arabic",    "core/audio",    "core/pictures",
                                          "content/",   "shell/language", "shell/effects", "activities/",
                                          "templates/", "games/",         "tests"};
    return std::any_of(std::begin(areas), std::end(areas),
                       [&](std::string_view area) { return std::string_view(type._area).starts_with(area); });
}

Object* DataReader::Used(std::string_view name) const
{
    return _isFromBundle ? PackedForBundle(FullName(name)) : Packed(FullName(name));
}

/// Finds a component type by its name. Files in the folder happy_stack can write "Manager" for "happy_stack.Manager".
Type* DataReader::FindType(std::string_view name) const
{
    Type* type = World::FindType(name);
    for (size_t i = _areas.size(); i-- > 0;) // the innermost folder comes last and wins
        if (Type* near = World::FindType(_areas[i] + std::string(name)))
            type = near;
    return type && _isFromBundle && !MayBeBundled(*type) ? nullptr : type;
}

static std::string_view DefaultName(object fields)
{
    for (auto [key, value] : fields)
        if (!key.empty() && key[0] >= 'A' && key[0] <= 'Z')
            return key;
    return "Object";
}

Object* DataReader::ReadObject(const Json& json, Object* parent)
{
    object fields;
    if (json.get(fields)) {
        Error({parent, {}, {}, {}}, "an object, written in {}, was expected");
        return nullptr;
    }
    std::string_view text;
    const Object* base = nullptr;
    if (!fields["use"].get(text) && !(base = Used(text)))
        Error({parent, {}, {}, {}}, "there is no \"" + std::string(text) + "\" to use");
    if (!ReserveRoomFor(base))
        return nullptr;
    Object* o =
        base ? &World::CopyTree(*base, parent, true) : &World::MakeTemplate(parent ? DefaultName(fields) : "", parent);
    if (!parent)
        KeepPacked(o)->_name = std::string_view(_file).substr(_folder.size());
    if (!fields["name"].get(text))
        o->_name = text;
    ReadKeys(fields, *o);
    return o;
}

void DataReader::ReadKeys(object fields, Object& o)
{
    std::vector<std::string_view> seen;
    for (auto [key, value] : fields) {
        if (key == "//")
            continue;
        if (std::find(seen.begin(), seen.end(), key) != seen.end())
            Error({&o, {}, {}, {}}, "\"" + std::string(key) + "\" is given twice");
        seen.push_back(key);
        if (key != "wide" && !ReadOwnKey(key, value, o))
            ReadComponents(key, value, o);
    }
    if (Json wide; WideScreen && !fields["wide"].get(wide))
        ReadDifferences(wide, o);
}

/// Reads keys that change an object which exists already.
void DataReader::ReadDifferences(const Json& json, Object& o)
{
    object fields;
    if (json.get(fields) || !fields["use"].error() || !fields["name"].error())
        Error({&o, {}, {}, {}}, "changes are written in {}, and can't have \"use\" or \"name\"");
    else
        ReadKeys(fields, o);
}

static bool ReadNumbers(const Json& json, float* to, size_t count)
{
    array items;
    if (json.get(items) || items.size() > count)
        return false;
    for (Json item : items) {
        double n = 0;
        if (item.get(n))
            return false;
        *to++ = float(n);
    }
    return true;
}

/// Reads a key that every object can have. False if it is no such key.
bool DataReader::ReadOwnKey(std::string_view key, const Json& value, Object& o)
{
    bool ok = true;
    std::string_view text;
    double number = 0;
    if (key == "use" || key == "name")
        ok = !value.get(text);
    else if (key == "children")
        ReadChildren(value, o);
    else if (key == "change")
        ReadChanges(value, o);
    else if (key == "hidden") {
        bool hidden = false;
        ok = !value.get(hidden);
        o.SetShown(!hidden);
    } else if (key == "tag") {
        ok = !value.get(text);
        o.SetTag(text);
    } else if (key == "layer") {
        ok = !value.get(text);
        o.SetLayer(text);
    } else if (key == "order") {
        int64_t order = 0;
        ok = !value.get(order);
        o._order = int(order);
    } else if (key == "place") {
        ok = ReadNumbers(value, &o._place._position._x, 3);
        o._placed = Object::Placed::Place;
    } else if (key == "realTime") {
        bool real = false;
        ok = !value.get(real);
        o.SetRealTime(real);
    } else if (key == "rotation") {
        Point3 angles;
        if (!value.get(number))
            angles._z = float(number);
        else
            ok = ReadNumbers(value, &angles._x, 3);
        o._place._turn = Turn::ByAngles(angles);
    } else if (key == "scale") {
        if (!value.get(number))
            o._place._scale = {float(number), float(number), float(number)};
        else
            ok = ReadNumbers(value, &o._place._scale._x, 3);
    } else if (key == "rect")
        ReadRect(value, o);
    else
        return false;
    if (!ok)
        Error({&o, {}, {}, {}}, "the value of \"" + std::string(key) + "\" has the wrong type");
    return true;
}

void DataReader::ReadChildren(const Json& json, Object& o)
{
    array children;
    if (json.get(children))
        return Error({&o, {}, {}, {}}, "\"children\" is a list of objects");
    for (Json child : children)
        ReadObject(child, &o);
}

void DataReader::ReadChanges(const Json& json, Object& o)
{
    object parts;
    if (json.get(parts))
        return Error({&o, {}, {}, {}}, "\"change\" is written as { \"path\": { what changes there } }");
    for (auto [path, part] : parts)
        if (Object* target = o.Find(path))
            ReadDifferences(part, *target);
        else if (path != "//")
            Error({&o, {}, {}, {}}, "there is nothing to change at \"" + std::string(path) + "\"");
}

void DataReader::ReadComponents(std::string_view key, const Json& json, Object& o)
{
    const Where where{&o, key, {}, {}};
    Type* type = FindType(key);
    if (!type)
        return Error({&o, {}, {}, {}}, World::NoType(key));

    const auto read = [&](const Json& members, int which) {
        // Take a component of exactly this type if there is one, otherwise one of a derived class.
        Component* c = nullptr;
        for (int i = 0, left = which; (c = o.GetOf(*type, i)); ++i)
            if (&c->GetType() == type && left-- == 0)
                break;
        if (!c && !(c = o.GetOf(*type, which))) {
            if (!type->_make)
                return Error(where, "this is only a base class: use a component that derives from it");
            c = &World::Attach(o, *type, type->_make);
        }
        if (!MayBeBundled(c->GetType())) {
            if (_isFromBundle) // FindType() let the bundle through, because it named an allowed base class
                return Error(where, "a bundle can't change this component");
            NoteAppsOwn();
        }
        const auto& all = World::Data(c->GetType())._members;
        ReadMembers({all.data(), all.data() + all.size()}, c, members, where, true);
    };
    int which = 0;
    if (array several; !json.get(several))
        for (Json one : several)
            read(one, which++);
    else
        read(json, 0);
}

// ---- rectangles ----

namespace {
constexpr float Unsaid = NAN;
bool Said(float value) { return !std::isnan(value); }

/// Where a rectangle begins and ends in one direction, x or y. `_from` and `_to` are its anchors: 0 and 1 are the two
/// edges of the parent. `_near` and `_far` are the distances from the anchors to the rectangle's edges, counted
/// inwards.
struct Axis {
    float _from, _to, _near, _far;

    Axis(float from, float to, float pivot, float at, float size)
        : _from(from), _to(to), _near(at - pivot * size), _far(-_near - size)
    {}
    bool IsFixed() const { return _from == _to; }
    float Size() const { return -(_near + _far); }
    float At(float pivot) const { return _near + pivot * Size(); }
};

struct Wishes {
    float _near = Unsaid, _far = Unsaid, _size = Unsaid, _at = Unsaid, _from = Unsaid, _to = Unsaid;
};

/// Changes the axis to what a data file asks for. What the file doesn't mention stays as it is. Returns false if the
/// wishes contradict each other, or if one is missing.
bool Apply(const Wishes& w, float pivot, Axis& axis)
{
    const bool near = Said(w._near), far = Said(w._far), at = Said(w._at), size = Said(w._size),
               anchors = Said(w._from);
    const bool spread = anchors && w._from != w._to, wasFixed = axis.IsFixed();
    const bool fixed = size || (wasFixed && !spread && !(near && far));
    if ((size && (spread || (near && far))) || (at && (near || far)) || (!fixed && (at || (anchors && !spread))))
        return false;

    if (!fixed) { // between two anchors
        if (anchors || wasFixed)
            axis = {anchors ? w._from : 0, anchors ? w._to : 1, 0, 0, 0};
        if (near)
            axis._near = w._near;
        if (far)
            axis._far = w._far;
        return true;
    }
    const float length = size ? w._size : axis.Size();
    const float anchor = anchors ? w._from : near ? 0 : far ? 1 : wasFixed ? axis._from : 0.5f;
    float start = -anchor * length; // at anchor 0 or 1, it lies along that edge, inside the parent
    if (near)
        start = w._near;
    else if (far)
        start = -w._far - length;
    else if (at)
        start = w._at - pivot * length;
    else if (wasFixed && !anchors)
        start = axis._near + anchor * (axis.Size() - length);
    axis = {anchor, anchor, 0, start, length};
    return true;
}

/// Pointers to the numbers that a key sets, up to four. Unused pointers are null.
using Numbers = std::array<float*, 4>;

/// Everything that the key "rect" can set: place, size and anchors in both directions, and the pivot.
struct RectWishes {
    Wishes _x, _y;
    Point& _pivot;

    /// All null if there is no such key.
    Numbers NumbersOf(std::string_view key)
    {
        const std::pair<std::string_view, Numbers> rows[] = {{"left", {&_x._near}},
                                                             {"right", {&_x._far}},
                                                             {"bottom", {&_y._near}},
                                                             {"top", {&_y._far}},
                                                             {"width", {&_x._size}},
                                                             {"height", {&_y._size}},
                                                             {"size", {&_x._size, &_y._size}},
                                                             {"at", {&_x._at, &_y._at}},
                                                             {"pivot", {&_pivot._x, &_pivot._y}},
                                                             {"anchors", {&_x._from, &_y._from, &_x._to, &_y._to}}};
        for (const auto& [known, numbers] : rows)
            if (known == key)
                return numbers;
        return {};
    }
};

/// Reads a list with exactly as many numbers as `to` has pointers. A single number can also be written without a list.
bool ReadInto(const Numbers& to, const Json& value)
{
    const auto count = size_t(std::ranges::find(to, nullptr) - to.begin());
    float numbers[4];
    double one;
    array items;
    if (count == 1 && !value.get(one)) {
        *to[0] = float(one);
        return true;
    }
    if (value.get(items) || items.size() != count || !ReadNumbers(value, numbers, 4))
        return false;
    for (size_t i = 0; i < count; ++i)
        *to[i] = numbers[i];
    return true;
}

/// Returns what is wrong, or an empty text.
std::string ReadWishes(const Json& json, RectWishes& wishes)
{
    Wishes &x = wishes._x, &y = wishes._y;
    bool fits = true;
    object fields;
    if (array items; !json.get(items) && items.size() == 4) { // x and y count from the parent's middle
        fits = ReadInto({&x._at, &y._at, &x._size, &y._size}, json);
        x._from = x._to = y._from = y._to = 0.5f;
    } else if (json.get(fields))
        fits = ReadInto({&x._size, &y._size}, json);
    else
        for (auto [key, value] : fields) {
            const Numbers numbers = wishes.NumbersOf(key);
            if (numbers[0])
                fits &= ReadInto(numbers, value);
            else if (key != "//")
                return "\"rect\" has no \"" + std::string(key) + "\"";
        }
    return fits ? "" : "a value in \"rect\" has the wrong type, or a list is too long or too short";
}
}

void DataReader::ReadRect(const Json& json, Object& o)
{
    RectPlace& rect = o._rect;
    Axis x(rect._anchorMin._x, rect._anchorMax._x, rect._pivot._x, rect._at._x, rect._size._x);
    Axis y(rect._anchorMin._y, rect._anchorMax._y, rect._pivot._y, rect._at._y, rect._size._y);
    // ReadWishes() may write a new pivot into `rect`. x and y need the old one, so they are made first.
    RectWishes wishes{{}, {}, rect._pivot};
    if (const std::string fault = ReadWishes(json, wishes); !fault.empty())
        return Error({&o, {}, {}, {}}, fault);
    if (!Apply(wishes._x, rect._pivot._x, x) || !Apply(wishes._y, rect._pivot._y, y))
        return Error({&o, {}, {}, {}}, "the keys of \"rect\" contradict each other, or one is missing");
    o._placed = Object::Placed::Rect;
    rect._anchorMin = {x._from, y._from};
    rect._anchorMax = {x._to, y._to};
    rect._size = {x.Size(), y.Size()};
    rect._at = {x.At(rect._pivot._x), y.At(rect._pivot._y)};
}

}
