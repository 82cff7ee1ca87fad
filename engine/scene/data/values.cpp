#include "reader.h"
#include <algorithm>
#include <cctype>

namespace engine {

// Members and what they can hold, references, bound calls.

using simdjson::dom::array;
using simdjson::dom::object;

// ---- members ----

/// `text` in data is `_text` in code.
static bool IsNamed(std::string_view member, std::string_view key)
{
    return member == key || (member.size() == key.size() + 1 && member[0] == '_' && member.substr(1) == key);
}

static std::string Known(Members members)
{
    std::string names;
    for (const Member& m : members)
        if (m._kind)
            names += (names.empty() ? "" : ", ") + std::string(m._name + (m._name[0] == '_'));
    return names;
}

void DataReader::ReadMembers(Members members, void* target, const Json& json, Where where, bool ofComponent)
{
    object fields;
    if (json.get(fields))
        return Error(where, "members in {} were expected");
    std::vector<const Member*> seen;
    for (auto [key, value] : fields) {
        if (key == "//")
            continue;
        (ofComponent ? where._member : where._inner) = key;
        const Member* found = nullptr;
        for (const Member& m : members)
            if (m._kind && IsNamed(m._name, key))
                found = &m;
        if (!found) {
            Error(where, "there is no such member; the members are " + Known(members));
            continue;
        }
        if (std::find(seen.begin(), seen.end(), found) != seen.end())
            Error(where, "this member is given twice");
        seen.push_back(found);
        void* to = static_cast<char*>(target) + found->_offset;
        if (ofComponent) {
            _member = to;
            // "wide" and "change" can set a member a second time. References in its first value are then no longer
            // looked up.
            if (found->_kind->_sort != Sort::Event && _waiting.erase(to))
                std::erase_if(_later, [to](const Later& later) { return later._member == to; });
        }
        ReadValue(*found->_kind, to, value, where);
    }
}

static const char* Wanted(Sort sort)
{
    return sort == Sort::Bool    ? "true or false"
           : sort == Sort::Int   ? "a whole number that fits the member's type"
           : sort == Sort::Float ? "a number"
                                 : "a text";
}

void DataReader::ReadValue(const Kind& kind, void* to, const Json& json, const Where& where)
{
    bool ok = true;
    std::string_view text;
    switch (kind._sort) {
    case Sort::Bool: ok = !json.get(*static_cast<bool*>(to)); break;
    case Sort::Int:
    case Sort::Float: ok = ReadNumber(kind, to, json); break;
    case Sort::Record: return ReadRecord(kind, to, json, where);
    case Sort::List: return ReadList(kind, to, json, where);
    case Sort::Optional:
        if (json.is_null())
            kind._resize(to, 0);
        else
            ReadValue(*kind._element, kind._resize(to, 1), json, where);
        return;
    case Sort::Ref: return ReadRef(kind, to, json, where);
    case Sort::Event: return ReadEvent(kind, to, json, where);
    default: // everything else is written as a text
        if (!json.get(text)) {
            ReadText(kind, to, text, where);
            return;
        }
        ok = false;
    }
    if (!ok)
        Error(where, Wanted(kind._sort) + std::string(" was expected"));
}

bool DataReader::ReadNumber(const Kind& kind, void* to, const Json& json)
{
    double number = 0;
    int64_t whole = 0;
    if (kind._sort == Sort::Float) {
        if (json.get(number))
            return false;
        if (kind._size == 4)
            *static_cast<float*>(to) = float(number);
        else
            *static_cast<double*>(to) = number;
        return true;
    }
    const int bits = 8 * int(kind._size);
    const bool isSigned = !kind._name.empty();
    if (json.get(whole) || (!isSigned && whole < 0))
        return false;
    if (bits < 64 && (isSigned ? whole >> (bits - 1) != 0 && whole >> (bits - 1) != -1 : whole >> bits != 0))
        return false;
    __builtin_memcpy(to, &whole, kind._size); // little endian
    return true;
}

static bool IsAllNumbers(Members members)
{
    return std::all_of(members.begin(), members.end(),
                       [](const Member& m) { return m._kind->_sort == Sort::Float || m._kind->_sort == Sort::Int; });
}

void DataReader::ReadRecord(const Kind& kind, void* to, const Json& json, const Where& where)
{
    const Members members = kind._members();
    std::string_view text;
    array numbers;
    if (kind._fromText && !json.get(text)) {
        if (!kind._fromText(to, text))
            Error(where, "\"" + std::string(text) + "\" isn't a valid value");
    } else if (json.get(numbers))
        ReadMembers(members, to, json, where, false);
    else if (!IsAllNumbers(members) || numbers.size() > size_t(members._last - members._first))
        Error(where, "this can't be written as such a list; write the members in {}: " + Known(members));
    else { // points, colours: [1, 0.5]
        const Member* member = members.begin();
        for (Json number : numbers) {
            ReadValue(*member->_kind, static_cast<char*>(to) + member->_offset, number, where);
            ++member;
        }
    }
}

void DataReader::ReadList(const Kind& kind, void* to, const Json& json, Where where)
{
    std::string_view text;
    array items;
    if (kind._element->_sort == Sort::Ref && !json.get(text) && text.ends_with('*')) {
        _later.push_back({where, text.substr(0, text.size() - 1), to, &kind, _member, true});
        _waiting.insert(_member);
        return;
    }
    if (json.get(items))
        return Error(where, "a list was expected");
    kind._resize(to, 0);
    char* item = static_cast<char*>(kind._resize(to, items.size()));
    const bool isOutermost = where._entry < 0;
    for (Json value : items) {
        if (isOutermost)
            ++where._entry;
        ReadValue(*kind._element, item, value, where);
        item += kind._element->_size;
    }
}

static bool ReadEnum(const Kind& kind, void* to, std::string_view text)
{
    std::string_view names = kind._name;
    for (int i = 0; !names.empty(); ++i) {
        const size_t comma = std::min(names.find(','), names.size());
        if (names.substr(0, comma) == text) {
            __builtin_memcpy(to, &kind._values[i], kind._size); // little endian
            return true;
        }
        names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ", comma)));
    }
    return false;
}

bool DataReader::ReadText(const Kind& kind, void* to, std::string_view text, const Where& where)
{
    std::string file;
    const char* wrong = nullptr;
    if (kind._sort == Sort::Text)
        *static_cast<std::string*>(to) = text;
    else if (kind._sort == Sort::Enum)
        wrong = ReadEnum(kind, to, text) ? nullptr : " is not one of ";
    else if (kind._sort == Sort::File && !text.empty() && (file = FindFile(FullName(text), kind._name)).empty())
        wrong = ": there is no such file ending in ";
    else if (!kind._fromText || !kind._fromText(to, file.empty() ? text : file))
        wrong = " isn't a valid value";
    if (wrong)
        Error(where, "\"" + std::string(text) + "\"" + wrong + std::string(kind._name));
    return !wrong;
}

// ---- references ----

void DataReader::ReadRef(const Kind& kind, void* to, const Json& json, const Where& where)
{
    std::string_view text;
    object other;
    if (json.is_null())
        *static_cast<LifeId*>(to) = {};
    else if (!json.get(text)) {
        _later.push_back({where, text, to, &kind, _member, false});
        _waiting.insert(_member);
    } else if (json.get(other) || other["use"].get(text))
        Error(where, "a path or { \"use\": \"Kit/Card\" } was expected");
    else {
        const void* member = _member;
        // With other keys beside "use", the reference gets a changed copy of the packed object.
        Object* found = other.size() == 1 ? Used(text) : ReadObject(json, nullptr);
        _member = member;
        if (found)
            SetRef(kind, to, *found, 0, where);
        else
            Error(where, "there is no \"" + std::string(text) + "\" to use");
    }
}

static bool HasTwin(const Object& o)
{
    int same = 0;
    for (size_t i = 0; o.Parent() && i < o.Parent()->ChildCount(); ++i)
        same += o.Parent()->Child(i)._name == o._name;
    return same > 1;
}

/// Finds an object by its path. Looks below `from` first, then below each of its parents. Finally, the path may also
/// begin with the name of the outermost object.
Object* DataReader::FindFrom(Object* from, std::string_view path, const Where& where)
{
    if (path.empty() || path == ".")
        return from;
    Object* found = nullptr;
    Object* outer = from;
    for (; outer; outer = outer->Parent()) {
        if ((found = outer->Find(path)))
            break;
        const std::string_view name = outer->NameText();
        if (!outer->Parent() && !name.empty() && path.starts_with(name)) {
            if (path.size() == name.size())
                return outer;
            if (path[name.size()] == '/' && (found = outer->Find(path.substr(name.size() + 1))))
                break;
        }
    }
    if (!found)
        Error(where, "there is nothing at \"" + std::string(path) + "\"");
    for (const Object* o = found; o && o != outer; o = o->Parent())
        if (HasTwin(*o))
            Error(where, "\"" + std::string(path) + "\" isn't clear: several objects are called \"" +
                             std::string(o->NameText()) + "\"");
    return found;
}

/// Cuts the number off a path such as "Row/Icon#2", which means the second fitting component of Icon. Returns the
/// number, counted from 0.
static int TakeIndex(std::string_view& path)
{
    const size_t at = path.rfind('#');
    if (at == path.npos)
        return 0;
    const int number = std::atoi(std::string(path.substr(at + 1)).c_str());
    path = path.substr(0, at);
    return number - 1;
}

void DataReader::SetRef(const Kind& kind, void* to, Object& target, int index, const Where& where)
{
    Type* type = nullptr;
    if (kind._name == NameOf<Object>())
        *static_cast<LifeId*>(to) = target.Id();
    else if (!(type = World::FindType(kind._name)))
        Error(where, "no concrete class derives from " + std::string(kind._name));
    else if (Component* c = target.GetOf(*type, index))
        *static_cast<LifeId*>(to) = c->Id();
    else
        Error(where, "\"" + PathOf(&target) + "\" has no component \"" + std::string(kind._name) + "\"");
}

void DataReader::ResolveRef(const Later& later)
{
    std::string_view path = later._text;
    const int index = TakeIndex(path);
    if (Object* target = FindFrom(later._where._object, path, later._where))
        SetRef(*later._kind, later._target, *target, index, later._where);
}

void DataReader::ResolveAll(const Later& later)
{
    const Kind& ref = *later._kind->_element;
    const std::string_view path = later._text.substr(0, later._text.size() - !later._text.empty());
    Object* parent = FindFrom(later._where._object, path, later._where);
    if (!parent)
        return;
    std::vector<Object*> fitting;
    Type* type = World::FindType(ref._name);
    for (size_t i = 0; i < parent->ChildCount(); ++i)
        if (ref._name == NameOf<Object>() || (type && parent->Child(i).GetOf(*type)))
            fitting.push_back(&parent->Child(i));
    if (fitting.empty())
        return Error(later._where,
                     "no child of \"" + PathOf(parent) + "\" has a component \"" + std::string(ref._name) + "\"");
    char* item = static_cast<char*>(later._kind->_resize(later._target, fitting.size()));
    for (Object* o : fitting) {
        SetRef(ref, item, *o, 0, later._where);
        item += ref._size;
    }
}

// ---- bound calls ----

void DataReader::ReadEvent(const Kind& kind, void* to, const Json& json, const Where& where)
{
    std::string_view text;
    array calls;
    const auto add = [&](std::string_view call) {
        _later.push_back({where, call, to, &kind, _member, false});
        _waiting.insert(_member);
    };
    if (!json.get(text))
        add(text);
    else if (json.get(calls))
        Error(where, "a call or a list of calls was expected");
    else
        for (Json call : calls)
            if (!call.get(text))
                add(text);
            else
                Error(where, "a call is written as \"Path:Component.Operation(constant)\"");
}

namespace {
struct Call {
    std::string_view _path, _component, _operation, _constant;
    bool _hasConstant = false;
};

/// "Path:Component.Operation(constant)"; only the operation must be there.
Call Parse(std::string_view text)
{
    const auto wordEnd = [](std::string_view t) {
        const auto isPart = [](unsigned char c) { return std::isalnum(c) || c == '_' || c == '.' || c == '#'; };
        return size_t(std::find_if_not(t.begin(), t.end(), isPart) - t.begin());
    };
    Call call;
    size_t end = wordEnd(text);
    if (end < text.size() && text[end] != '(') {
        const size_t colon = std::min(text.size(), text.find(':', end));
        call._path = text.substr(0, colon);
        text.remove_prefix(std::min(text.size(), colon + 1));
        end = wordEnd(text);
    }
    call._operation = text.substr(0, end);
    if (end < text.size() && text.ends_with(')')) {
        call._hasConstant = true;
        call._constant = text.substr(end + 1, text.size() - end - 2);
    }
    if (const size_t dot = call._operation.rfind('.'); dot != text.npos) {
        call._component = call._operation.substr(0, dot);
        call._operation.remove_prefix(dot + 1);
    }
    return call;
}
}

void DataReader::ResolveCall(const Later& later)
{
    const Where& where = later._where;
    const auto wrong = [&](const std::string& what) { Error(where, "\"" + std::string(later._text) + "\": " + what); };
    Call call = Parse(later._text);
    const int index = TakeIndex(call._component);
    Type* type = call._component.empty() ? nullptr : FindType(call._component);
    if (!type && !call._component.empty())
        return wrong(World::NoType(call._component));

    Object* object = FindFrom(where._object, call._path, where);
    Living* target = object;
    if (type && object) {
        target = object->GetOf(*type, index);
        // If the call has no path, the component may also be in a parent object.
        for (Object* o = object; !target && call._path.empty() && o; o = o->Parent())
            target = o->GetOf(*type, index);
    }
    if (!target)
        return object ? wrong("the object has no component \"" + std::string(call._component) + "\"") : void();

    const Member* operation = FindOperation(type, call._operation);
    if (!operation)
        return wrong("there is no operation " + std::string(call._operation));
    const Kind* wanted = operation->_signature->_argument;
    const Kind* told = later._kind->_element;
    auto* event = static_cast<EventBase*>(later._target);
    if (!wanted && call._hasConstant)
        return wrong("the operation takes no value");
    if (wanted && !call._hasConstant && !(told && Fits(*told, *wanted)))
        return wrong(told ? "the operation can't take the event's value" : "the operation needs a value in brackets");
    if (!call._hasConstant)
        return event->Bind(target, operation, {});

    alignas(16) char value[16] = {};
    std::string text(call._constant);
    if (wanted->_sort == Sort::Text || wanted->_sort == Sort::TextView)
        event->Bind(target, operation, {&KindOf<std::string>, &text});
    else if (ReadConstant(*wanted, value, call._constant, where))
        event->Bind(target, operation, {wanted, value});
}

/// Reads the value in the brackets of a call, such as 0.5 in "Image.SetAmount(0.5)". The value is written like that of
/// a member, but without quotes or square brackets.
bool DataReader::ReadConstant(const Kind& kind, void* to, std::string_view text, const Where& where)
{
    if (kind._size > 16 || (kind._sort == Sort::Record && !IsAllNumbers(kind._members())))
        return Error(where, "a data file can't give this operation its value"), false;
    if (kind._sort == Sort::Ref) {
        if (text.starts_with("use ")) {
            Object* packed = Used(text.substr(4));
            if (packed)
                SetRef(kind, to, *packed, 0, where);
            else
                Error(where, "there is no \"" + std::string(text.substr(4)) + "\" to use");
            return packed;
        }
        if (!text.empty())
            ResolveRef({where, text, to, &kind, nullptr, false});
        return true;
    }
    const bool isNumber = !text.empty() && (text[0] == '-' || (text[0] >= '0' && text[0] <= '9'));
    if (kind._sort == Sort::Enum || kind._sort == Sort::File || kind._sort == Sort::Own)
        return ReadText(kind, to, text, where);
    if (kind._fromText && !isNumber) {
        if (!kind._fromText(to, text))
            return Error(where, "\"" + std::string(text) + "\" isn't a valid value"), false;
        return true;
    }
    static simdjson::dom::parser parser;
    Json json;
    const bool isRecord = kind._sort == Sort::Record;
    if (parser.parse((isRecord ? "[" : "") + std::string(text) + (isRecord ? "]" : "")).get(json))
        return Error(where, "the constant \"" + std::string(text) + "\" isn't a valid value"), false;
    ReadValue(kind, to, json, where);
    return true;
}

}
