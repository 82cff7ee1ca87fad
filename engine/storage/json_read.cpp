#include "engine/core.h"
#include "json.h"
#include "json_names.h"
#include "lenient_json.h"
#include <charconv>
#include <cmath>
#include <simdjson.h>

namespace engine {

namespace ondemand = simdjson::ondemand;
using ondemand::json_type;
using ondemand::value;

namespace {
class JsonReader {
public:
    /// With `leftOut`, the reader is lenient.
    JsonReader(ondemand::document& document, std::vector<std::string>* leftOut) : _document(document), _leftOut(leftOut)
    {}
    bool ReadRoot(const Kind& kind, void* to);
    std::string Message() const { return _path.empty() ? _what : _path + ": " + _what; }

private:
    bool Read(const Kind& kind, void* to, value json);
    bool GetFields(json_type type, value json, ondemand::object& fields);
    bool ReadBool(void* to, json_type type, value json);
    bool ReadFloat(const Kind& kind, void* to, json_type type, value json);
    bool ReadListOrMap(const Kind& kind, void* to, json_type type, value json);
    bool ReadWhole(const Kind& kind, void* to, value json);
    bool ReadText(const Kind& kind, void* to, value json);
    bool ReadQuoted(const Kind& kind, void* to, value json);
    bool ReadOpaque(std::string& to, value json);
    bool ReadRecord(const Kind& kind, void* to, ondemand::object fields);
    bool ReadMap(const Kind& kind, void* to, ondemand::object fields);
    bool ReadList(const Kind& kind, void* to, ondemand::array items);
    bool ReadOneOf(const Kind& kind, void* to, ondemand::object fields);
    bool Pass(value json);
    bool PassFields(value json);
    bool PassItems(value json);

    /// Refuses texts that are nested too deeply: they come from outside, and every level takes room on the stack.
    bool IsTooDeep() { return _document.current_depth() > DeepestJson && !Fail("it is nested too deeply"); }
    static constexpr int DeepestJson = 200;

    // Out of line, so that the code that reads correct texts stays small.
    [[gnu::noinline, gnu::cold]] bool Fail(std::string_view what) { return _what = what, false; }
    [[gnu::noinline, gnu::cold]] bool Broken(simdjson::error_code error)
    {
        _isBroken |= !ConcernsOneValue(error);
        return Fail(simdjson::error_message(error));
    }
    static bool ConcernsOneValue(simdjson::error_code error)
    {
        return error == simdjson::NUMBER_ERROR || error == simdjson::NUMBER_OUT_OF_RANGE ||
               error == simdjson::STRING_ERROR || error == simdjson::INCORRECT_TYPE;
    }
    /// Adds this part to the path of a failure. The path is collected on the way out, which costs nothing while all is
    /// well.
    [[gnu::noinline, gnu::cold]] bool Inside(std::string_view part)
    {
        _path = std::string(part) + (_path.empty() || _path[0] == '[' ? "" : ".") + _path;
        return false;
    }

    /// Call this after a value couldn't be read. Returns true if reading can go on without the value. Then the message
    /// about the value is in `_leftOut`.
    [[gnu::noinline, gnu::cold]] bool LeaveOut()
    {
        if (!_leftOut || _isBroken)
            return false;
        _leftOut->push_back(Message());
        _path.clear();
        return true;
    }
    size_t LeftOutCount() const { return _leftOut ? _leftOut->size() : 0; }
    /// Adds this part to the paths of all that was left out inside it.
    void NameLeftOut(size_t from, std::string_view part)
    {
        for (size_t i = from; i < LeftOutCount(); ++i) {
            std::string& message = (*_leftOut)[i];
            message.insert(0, message[0] == '[' ? part : std::string(part) + ".");
        }
    }

    ondemand::document& _document;
    std::vector<std::string>* const _leftOut;
    bool _isBroken = false; // the text itself: nothing that follows can be trusted
    std::string _path, _what;
};

bool IsNumber(Sort sort) { return sort == Sort::Int || sort == Sort::Float || sort == Sort::Bool; }
bool CanBeMissed(Sort sort) { return sort == Sort::Optional || sort == Sort::List; }

void SetEmpty(const Kind& kind, void* to)
{
    if (kind._resize)
        kind._resize(to, 0);
    else if (kind._sort == Sort::Text)
        static_cast<std::string*>(to)->clear();
    else if (&kind == &KindOf<OpaqueJson>)
        static_cast<OpaqueJson*>(to)->_text.clear();
}

/// Members mostly come in the order of the record, so the search begins after the last one found.
const Member* FindMember(Members members, std::string_view key, const Member*& next, bool isBare)
{
    const auto fits = [&](const Member* m) { return m->_kind && key == m->_name + isBare; };
    for (const Member* m = next; m != members._last; ++m)
        if (fits(m))
            return next = m + 1, m;
    for (const Member* m = members._first; m != next; ++m)
        if (fits(m))
            return next = m + 1, m;
    return nullptr;
}

/// Compares in the text itself, without copying the key first.
bool IsKeyOf(const Member& member, ondemand::raw_json_string key, bool isBare)
{
    const char *name = member._name + isBare, *text = key.raw();
    while (*name && *name == *text)
        ++name, ++text;
    return !*name && *text == '"' && member._kind;
}

/// A short cut for the most frequent kind of value. False if it is something else; then nothing has been read.
bool ReadPlainInt(const Kind& kind, void* to, value& json)
{
    int64_t whole = 0;
    if (&kind != &KindOf<int> || json.raw_json_token().size() > 9 || json.get_int64().get(whole))
        return false;
    *static_cast<int*>(to) = int(whole); // nine digits always fit
    return true;
}
}

bool JsonReader::Read(const Kind& kind, void* to, value json)
{
    json_type type;
    if (const auto error = json.type().get(type))
        return Broken(error);
    if (IsTooDeep())
        return false;
    if (type == json_type::null) {
        SetEmpty(kind, to);
        return Pass(json);
    }
    if (&kind == &KindOf<OpaqueJson>)
        return ReadOpaque(static_cast<OpaqueJson*>(to)->_text, json);
    if (_leftOut && type == json_type::string && IsNumber(kind._sort))
        return ReadQuoted(kind, to, json);

    ondemand::object fields;
    switch (kind._sort) {
    case Sort::Bool: return ReadBool(to, type, json);
    case Sort::Int:
        if (bool isOn = false; kind._element && type == json_type::boolean && !json.get_bool().get(isOn)) {
            *static_cast<int32_t*>(to) = isOn; // `to` is a ZeroOrOne, which also accepts true and false
            return true;
        }
        return ReadWhole(kind, to, json);
    case Sort::Float: return ReadFloat(kind, to, type, json);
    case Sort::Enum: return type == json_type::number ? ReadWhole(kind, to, json) : ReadText(kind, to, json);
    case Sort::Optional: return Read(*kind._element, kind._resize(to, 1), json);
    case Sort::Record:
        if (type == json_type::string && kind._fromText)
            return ReadText(kind, to, json);
        return GetFields(type, json, fields) && ReadRecord(kind, to, fields);
    case Sort::List: return ReadListOrMap(kind, to, type, json);
    default:
        if (!IsOneOf(kind))
            return ReadText(kind, to, json);
        return GetFields(type, json, fields) && ReadOneOf(kind, to, fields);
    }
}

bool JsonReader::GetFields(json_type type, value json, ondemand::object& fields)
{
    if (type != json_type::object)
        return Fail("a record in {} was expected");
    const auto error = json.get_object().get(fields);
    return !error || Broken(error);
}

bool JsonReader::ReadBool(void* to, json_type type, value json)
{
    if (double number = 0; _leftOut && type == json_type::number && !json.get_double().get(number)) {
        *static_cast<bool*>(to) = number != 0;
        return number == 0 || number == 1 || Fail("true or false was expected");
    }
    if (type != json_type::boolean)
        return Fail("true or false was expected");
    const auto error = json.get_bool().get(*static_cast<bool*>(to));
    return !error || Broken(error);
}

bool JsonReader::ReadFloat(const Kind& kind, void* to, json_type type, value json)
{
    double number = 0;
    if (type != json_type::number)
        return Fail("a number was expected");
    if (const auto error = json.get_double().get(number))
        return Broken(error);
    if (kind._size == sizeof(float))
        *static_cast<float*>(to) = float(number);
    else
        *static_cast<double*>(to) = number;
    return true;
}

bool JsonReader::ReadListOrMap(const Kind& kind, void* to, json_type type, value json)
{
    if (type == json_type::object) {
        ondemand::object fields;
        if (const auto error = json.get_object().get(fields))
            return Broken(error);
        if (IsMap(kind))
            return ReadMap(kind, to, fields);
        if (fields["$values"].get(json) || json.type().get(type)) // a list with its type name
            return Fail("a list was expected");
    }
    if (type != json_type::array || IsMap(kind))
        return Fail(IsMap(kind) ? "members in {} were expected" : "a list was expected");
    ondemand::array items;
    if (const auto error = json.get_array().get(items))
        return Broken(error);
    return ReadList(kind, to, items);
}

/// Also accepts 3.0, because some programs write the whole number 3 like that.
bool JsonReader::ReadWhole(const Kind& kind, void* to, value json)
{
    json_type type;
    ondemand::number number;
    if (json.type().get(type) || type != json_type::number)
        return Fail("a whole number was expected");
    if (const auto error = json.get_number().get(number))
        return Broken(error);
    const bool isSigned = kind._sort == Sort::Enum || !kind._name.empty();
    const int bits = 8 * int(kind._size);
    uint64_t whole = 0;
    bool isNegative = false;
    if (number.is_uint64())
        whole = number.get_uint64();
    else if (number.is_int64()) {
        whole = uint64_t(number.get_int64());
        isNegative = number.get_int64() < 0;
    } else {
        const double real = number.get_double();
        if (real != std::trunc(real) || std::abs(real) > 9e15)
            return Fail("a whole number was expected");
        whole = uint64_t(int64_t(real));
        isNegative = real < 0;
    }
    const uint64_t most = isSigned ? (uint64_t(1) << (bits - 1)) - 1 : ~uint64_t(0) >> (64 - bits);
    if (isNegative ? !isSigned || ~whole > most : whole > most)
        return Fail("the number does not fit");
    __builtin_memcpy(to, &whole, kind._size); // little endian
    return true;
}

bool JsonReader::ReadText(const Kind& kind, void* to, value json)
{
    json_type type;
    std::string_view text;
    if (json.type().get(type) || (type != json_type::string && !(_leftOut && type == json_type::number)))
        return Fail("a text was expected");
    if (type == json_type::number) {
        text = json.raw_json_token();
        text = text.substr(0, text.find_last_not_of(" \t\r\n") + 1);
        if (!Pass(json))
            return false;
    } else if (const auto error = json.get_string().get(text))
        return Broken(error);
    if (kind._sort == Sort::Text) {
        static_cast<std::string*>(to)->assign(text);
        return true;
    }
    int64_t number = 0;
    if (kind._sort == Sort::Enum) {
        const char* end = text.data() + text.size();
        const bool isNumber = _leftOut && std::from_chars(text.data(), end, number).ptr == end && !text.empty();
        if (!isNumber && !FindEnumName(kind, text, number))
            return Fail("\"" + std::string(text) + "\" isn't one of " + std::string(kind._name));
        __builtin_memcpy(to, &number, kind._size);
        return true;
    }
    return (kind._fromText && kind._fromText(to, text)) || Fail("\"" + std::string(text) + "\" does not fit");
}

/// Reads "12" as 12 and "true" as true. An empty text leaves the value as it is.
bool JsonReader::ReadQuoted(const Kind& kind, void* to, value json)
{
    std::string_view text;
    if (const auto error = json.get_string().get(text))
        return Broken(error);
    return text.empty() || ReadJson(kind, to, text, nullptr) || Fail("\"" + std::string(text) + "\" is no such value");
}

bool JsonReader::ReadOpaque(std::string& to, value json)
{
    const std::string_view first = json.raw_json_token();
    if (!Pass(json))
        return false;
    const char* end = nullptr; // the next comma or bracket; there is always one, as ReadJson adds an outer list
    if (const auto error = _document.current_location().get(end))
        return Broken(error);
    to.assign(first.data(), end);
    to.erase(to.find_last_not_of(" \t\r\n") + 1);
    return true;
}

bool JsonReader::ReadRecord(const Kind& kind, void* to, ondemand::object fields)
{
    const Members members = kind._members();
    const Member* next = members.begin();
    const bool isBare = HasBareNames(kind);
    for (auto each : fields) {
        ondemand::field field;
        if (const auto error = std::move(each).get(field))
            return Broken(error);
        const Member* member = next;
        if (next != members._last && IsKeyOf(*next, field.key(), isBare))
            ++next;
        else {
            std::string_view key;
            if (const auto error = field.unescaped_key().get(key))
                return Broken(error);
            member = FindMember(members, key, next, isBare);
        }
        if (!member) {
            if (!Pass(field.value()))
                return false;
            continue;
        }
        void* place = static_cast<char*>(to) + member->_offset;
        const size_t leftOut = LeftOutCount();
        if (!ReadPlainInt(*member->_kind, place, field.value()) && !Read(*member->_kind, place, field.value())) {
            Inside(member->_name + isBare);
            if (!CanBeMissed(member->_kind->_sort) || !LeaveOut())
                return false;
            SetEmpty(*member->_kind, place);
        } else if (LeftOutCount() > leftOut)
            NameLeftOut(leftOut, member->_name + isBare);
    }
    return true;
}

/// Reserves memory for all entries at once. A long list that grows step by step would need much more memory.
static void MakeRoom(const Kind& kind, void* to, simdjson::simdjson_result<size_t> count)
{
    kind._resize(to, count.error() ? 0 : count.value_unsafe());
    kind._resize(to, 0);
}

bool JsonReader::ReadMap(const Kind& kind, void* to, ondemand::object fields)
{
    const Member* members = kind._element->_members()._first; // of an entry: its key and its value
    size_t count = 0;
    MakeRoom(kind, to, fields.count_fields());
    for (auto each : fields) {
        ondemand::field field;
        std::string_view key;
        if (const auto error = std::move(each).get(field))
            return Broken(error);
        if (const auto error = field.unescaped_key().get(key))
            return Broken(error);
        if (key == "$type") {
            if (!Pass(field.value()))
                return false;
            continue;
        }
        char* entry = static_cast<char*>(kind._resize(to, count + 1)) + count * kind._element->_size;
        ++count;
        auto& name = *reinterpret_cast<std::string*>(entry + members[0]._offset);
        name = key;
        const size_t leftOut = LeftOutCount();
        if (!Read(*members[1]._kind, entry + members[1]._offset, field.value())) {
            Inside(name);
            if (!LeaveOut())
                return false;
            kind._resize(to, --count);
        } else if (LeftOutCount() > leftOut)
            NameLeftOut(leftOut, name);
    }
    return true;
}

bool JsonReader::ReadList(const Kind& kind, void* to, ondemand::array items)
{
    const Kind& element = *kind._element;
    size_t count = 0, place = 0;
    MakeRoom(kind, to, items.count_elements());
    for (auto each : items) {
        value item;
        if (const auto error = each.get(item))
            return Broken(error);
        char* first = static_cast<char*>(kind._resize(to, count + 1));
        const size_t leftOut = LeftOutCount();
        if (Read(element, first + count * element._size, item)) {
            ++count;
            if (LeftOutCount() > leftOut)
                NameLeftOut(leftOut, "[" + std::to_string(place) + "]");
        } else {
            Inside("[" + std::to_string(place) + "]");
            if (!LeaveOut())
                return false;
            kind._resize(to, count);
        }
        ++place;
    }
    return true;
}

/// Reads a record of the type that its "$type" names. "Shop.Goals.ReachScore, Shop" fits a type named
/// "Shop.Goals.ReachScore" or just "ReachScore".
bool JsonReader::ReadOneOf(const Kind& kind, void* to, ondemand::object fields)
{
    value type;
    if (fields["$type"].get(type))
        return Fail("\"$type\" is missing");
    // Not get_string(): ReadRecord() reads "$type" again, and the parser only has room for one copy of each text.
    std::string_view name = type.raw_json_token();
    name = name.substr(1, std::min(name.find(','), name.rfind('"')) - 1);
    const std::string_view last = name.substr(name.rfind('.') + 1);
    size_t number = 1;
    for (const Kind* record = kind._element; record->_members; ++record, ++number)
        if (record->_name == name || record->_name == last) {
            if (const auto error = fields.reset().error())
                return Broken(error);
            kind._resize(to, 0);
            return ReadRecord(*record, kind._resize(to, number), fields);
        }
    return Fail("\"" + std::string(name) + "\" is no kind that may stand here");
}

bool JsonReader::PassFields(value json)
{
    ondemand::object fields;
    if (const auto error = json.get_object().get(fields))
        return Broken(error);
    for (auto each : fields) {
        ondemand::field field;
        if (const auto error = std::move(each).get(field))
            return Broken(error);
        if (!Pass(field.value()))
            return false;
    }
    return true;
}

bool JsonReader::PassItems(value json)
{
    ondemand::array items;
    if (const auto error = json.get_array().get(items))
        return Broken(error);
    for (auto each : items) {
        value item;
        if (const auto error = each.get(item))
            return Broken(error);
        if (!Pass(item))
            return false;
    }
    return true;
}

/// Skips a value, but checks it: parts that nobody reads must be correct, too.
bool JsonReader::Pass(value json)
{
    json_type type;
    if (const auto error = json.type().get(type))
        return Broken(error);
    if (IsTooDeep())
        return false;
    simdjson::error_code error = simdjson::SUCCESS;
    switch (type) {
    case json_type::object: return PassFields(json);
    case json_type::array: return PassItems(json);
    case json_type::string: error = json.get_string().error(); break;
    case json_type::number: error = json.get_double().error(); break;
    case json_type::boolean: error = json.get_bool().error(); break;
    case json_type::null: {
        bool isNull = false;
        error = json.is_null().get(isNull);
        if (!error && !isNull)
            error = simdjson::N_ATOM_ERROR;
    }
    }
    return !error || Broken(error);
}

bool JsonReader::ReadRoot(const Kind& kind, void* to)
{
    ondemand::array items;
    if (const auto error = _document.get_array().get(items))
        return Broken(error);
    int count = 0;
    for (auto each : items) {
        value item;
        if (const auto error = each.get(item))
            return Broken(error);
        if (++count > 1)
            return Fail("something follows the value");
        if (!Read(kind, to, item))
            return false;
    }
    if (!count)
        return Fail("the text is empty");
    return _document.current_location().error() == simdjson::OUT_OF_BOUNDS || Fail("something follows the value");
}

/// Returns the line where reading has stopped, such as ", line 7". Returns an empty text for the first line, or if the
/// place is unknown.
static std::string PlaceIn(const std::string& text, ondemand::document& document)
{
    const char* place = nullptr;
    const bool isKnown = !document.current_location().get(place) && place > text.data() && place <= &text.back();
    const auto before = isKnown ? std::count(text.data(), place, '\n') : 0;
    return before ? ", line " + std::to_string(before + 1) : std::string();
}

static bool Read(const Kind& kind, void* to, std::string_view text, std::string* error,
                 std::vector<std::string>* leftOut)
{
    if (text.starts_with("\xEF\xBB\xBF")) // byte-order mark
        text.remove_prefix(3);
    std::string padded;
    padded.reserve(text.size() + 2 + simdjson::SIMDJSON_PADDING);
    padded.append("[").append(text).append("]"); // so that single values are read like all others
    ondemand::parser parser;
    ondemand::document document;
    std::string message;
    if (const auto wrong = parser.iterate(padded.data(), padded.size(), padded.capacity()).get(document))
        message = simdjson::error_message(wrong);
    else if (JsonReader reader(document, leftOut); !reader.ReadRoot(kind, to))
        message = reader.Message() + PlaceIn(padded, document);
    if (error)
        *error = message;
    return message.empty();
}

bool ReadJson(const Kind& kind, void* to, std::string_view text, std::string* error)
{
    return Read(kind, to, text, error, nullptr);
}

bool ReadJsonLeniently(const Kind& kind, void* to, std::string_view text, std::vector<std::string>& leftOut,
                       std::string* error)
{
    return Read(kind, to, text, error, &leftOut);
}

}
