#include "engine/core.h"
#include "json_extras.h"
#include "json_names.h"
#include <cmath>
#include <fmt/format.h>
#include <utility>

namespace engine {

// ---- enumerations ----

template <class Test>
static bool FindEnumRow(const Kind& kind, Test test)
{
    std::string_view names = kind._name;
    for (int i = 0; !names.empty(); ++i) {
        const size_t comma = std::min(names.find(','), names.size());
        if (test(names.substr(0, comma), kind._values[i]))
            return true;
        names.remove_prefix(std::min(names.size(), names.find_first_not_of(", ", comma)));
    }
    return false;
}

std::string_view EnumNameOf(const Kind& kind, int64_t value)
{
    std::string_view found;
    FindEnumRow(kind, [&](std::string_view name, int64_t number) { return number == value && (found = name, true); });
    return found;
}
bool FindEnumName(const Kind& kind, std::string_view wanted, int64_t& value)
{
    return FindEnumRow(kind, [&](std::string_view name, int64_t n) { return name == wanted && (value = n, true); });
}

// ---- writing ----

namespace {
class JsonWriter {
public:
    JsonWriter(std::string& to, JsonForm form, JsonExtras extras) : _to(to), _form(form), _extras(extras) {}
    void Write(const Kind& kind, const void* value);

private:
    void WriteWhole(const Kind& kind, const void* value);
    void WriteEnum(const Kind& kind, const void* value);
    void WriteText(std::string_view text);
    void WriteOwnText(const Kind& kind, const void* value);
    void WriteRecord(const Kind& kind, const void* value);
    void WriteList(const Kind& kind, const void* value);
    void WriteItems(const Kind& kind, const char* items, size_t count);

    template <class T>
    void WriteNumber(T number) // not by std::to_chars: its tables make a web page's program a twentieth larger
    {
        fmt::format_to(std::back_inserter(_to), "{}", number);
    }
    template <class T>
    void WriteReal(T number)
    {
        if (std::isfinite(number))
            WriteNumber(number);
        else
            _to += "null"; // JSON can't express infinity and NaN
    }

    void Open(char bracket) { _to += bracket, ++_level; }
    void NextLine(bool isFirst)
    {
        if (!isFirst)
            _to += ',';
        if (!_form._compact)
            _to.append(1, '\n').append(2 * _level, ' ');
    }
    void Close(char bracket, bool isEmpty)
    {
        --_level;
        if (!isEmpty)
            NextLine(true);
        _to += bracket;
    }
    void Key(std::string_view name, bool isFirst)
    {
        NextLine(isFirst);
        WriteText(name);
        _to += _form._compact ? ":" : ": ";
    }
    /// Writes the member "$type" if the form asks for type names. Returns true if it has written nothing, so that the
    /// next member is the first.
    bool TypeName(std::string_view name)
    {
        if (!_form._typeNames || name.empty())
            return true;
        Key("$type", true);
        WriteText(_extras._module.empty() ? name : std::string(name).append(", ").append(_extras._module));
        return false;
    }

    std::string& _to;
    JsonForm _form;
    JsonExtras _extras;
    size_t _level = 0;
};

bool IsEmpty(const Kind& kind, const void* value)
{
    if (&kind == &KindOf<OpaqueJson>)
        return static_cast<const OpaqueJson*>(value)->_text.empty();
    return (kind._sort == Sort::Optional || IsOneOf(kind)) && !kind._count(value);
}

/// The first item of a list. Items can only be reached through the function that also sets their number.
const char* ItemsOf(const Kind& kind, const void* value)
{
    return static_cast<const char*>(kind._resize(const_cast<void*>(value), kind._count(value)));
}
}

void JsonWriter::Write(const Kind& kind, const void* value)
{
    if (IsEmpty(kind, value)) {
        _to += "null";
        return;
    }
    switch (kind._sort) {
    case Sort::Bool: _to += *static_cast<const bool*>(value) ? "true" : "false"; break;
    case Sort::Int: WriteWhole(kind, value); break;
    case Sort::Float:
        if (kind._size == sizeof(float))
            WriteReal(*static_cast<const float*>(value));
        else
            WriteReal(*static_cast<const double*>(value));
        break;
    case Sort::Text: WriteText(*static_cast<const std::string*>(value)); break;
    case Sort::Enum: WriteEnum(kind, value); break;
    case Sort::Record:
        if (kind._toText)
            WriteOwnText(kind, value);
        else
            WriteRecord(kind, value);
        break;
    case Sort::List: WriteList(kind, value); break;
    case Sort::Optional: Write(*kind._element, ItemsOf(kind, value)); break;
    default:
        if (&kind == &KindOf<OpaqueJson>)
            _to += static_cast<const OpaqueJson*>(value)->_text;
        else if (IsOneOf(kind)) {
            const bool all = std::exchange(_form._typeNames, true);
            WriteRecord(kind._element[kind._count(value) - 1], ItemsOf(kind, value));
            _form._typeNames = all;
        } else if (kind._toText)
            WriteOwnText(kind, value);
        else
            _to += "null"; // references and events belong to objects, not to records
    }
}

void JsonWriter::WriteWhole(const Kind& kind, const void* value)
{
    uint64_t whole = 0;
    __builtin_memcpy(&whole, value, kind._size); // little endian
    const int unused = 64 - 8 * int(kind._size);
    if (kind._sort == Sort::Enum || !kind._name.empty())
        WriteNumber(int64_t(whole << unused) >> unused);
    else
        WriteNumber(whole);
}

void JsonWriter::WriteEnum(const Kind& kind, const void* value)
{
    int64_t number = 0;
    __builtin_memcpy(&number, value, kind._size);
    const int unused = 64 - 8 * int(kind._size);
    const bool byName = _form._enumsByName || kind._element;
    const std::string_view name = byName ? EnumNameOf(kind, int64_t(uint64_t(number) << unused) >> unused) : "";
    if (name.empty())
        WriteWhole(kind, value);
    else
        WriteText(name);
}

/// How many bytes the character at the start of this text has; 0 if it is none.
static size_t Utf8Length(std::string_view text)
{
    const auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    const uint8_t first = byte(0);
    const size_t length = first < 0x80   ? 1
                          : first < 0xC2 ? 0
                          : first < 0xE0 ? 2
                          : first < 0xF0 ? 3
                          : first < 0xF5 ? 4
                                         : 0;
    for (size_t i = 1; i < length; ++i)
        if ((byte(i) & 0xC0) != 0x80)
            return 0;
    const bool isWrong = (first == 0xE0 && byte(1) < 0xA0) || (first == 0xED && byte(1) >= 0xA0) ||
                         (first == 0xF0 && byte(1) < 0x90) || (first == 0xF4 && byte(1) >= 0x90);
    return isWrong ? 0 : length;
}

void JsonWriter::WriteText(std::string_view text)
{
    _to += '"';
    while (!text.empty()) {
        const char c = text[0];
        size_t length = 1;
        if (c == '"' || c == '\\')
            (_to += '\\') += c;
        else if (c == '\n')
            _to += "\\n";
        else if (c == '\r')
            _to += "\\r";
        else if (c == '\t')
            _to += "\\t";
        else if (uint8_t(c) < 0x20) {
            _to += c < 0x10 ? "\\u000" : "\\u001";
            _to += "0123456789abcdef"[c & 15];
        } else if (!(length = Utf8Length(text))) {
            _to += "\xEF\xBF\xBD"; // one broken character must not make the whole file unreadable
            length = 1;
        } else
            _to.append(text, 0, length);
        text.remove_prefix(length);
    }
    _to += '"';
}

/// For types that are written as a text, such as a colour or a date.
void JsonWriter::WriteOwnText(const Kind& kind, const void* value)
{
    std::string text;
    kind._toText(value, text);
    WriteText(text);
}

void JsonWriter::WriteRecord(const Kind& kind, const void* value)
{
    Open('{');
    bool isFirst = TypeName(kind._name.substr(kind._name.rfind(':') + 1)); // without the namespace
    const bool isBare = HasBareNames(kind);
    for (const Member& m : kind._members()) {
        const void* member = static_cast<const char*>(value) + m._offset;
        if (!m._kind || (_form._leaveOutEmpty && IsEmpty(*m._kind, member)))
            continue;
        Key(m._name + isBare, isFirst);
        isFirst = false;
        Write(*m._kind, member);
    }
    if (_extras._addMembers) {
        TextMap<std::string> added;
        _extras._addMembers(kind, value, added);
        for (const auto& [name, text] : added) {
            Key(name, std::exchange(isFirst, false));
            WriteText(text);
        }
    }
    Close('}', isFirst);
}

void JsonWriter::WriteList(const Kind& kind, const void* value)
{
    const size_t count = kind._count(value);
    const char* items = ItemsOf(kind, value);
    if (!IsMap(kind) && !_form._typeNames)
        return WriteItems(kind, items, count);
    Open('{');
    bool isFirst = TypeName(IsMap(kind) ? "Map" : "List");
    if (IsMap(kind)) {
        const Member* members = kind._element->_members()._first; // of an entry: its key and its value
        for (const char* entry = items; entry != items + count * kind._element->_size; entry += kind._element->_size) {
            Key(*reinterpret_cast<const std::string*>(entry + members[0]._offset), isFirst);
            isFirst = false;
            Write(*members[1]._kind, entry + members[1]._offset);
        }
    } else {
        Key("$values", isFirst);
        isFirst = false;
        WriteItems(kind, items, count);
    }
    Close('}', isFirst);
}

void JsonWriter::WriteItems(const Kind& kind, const char* items, size_t count)
{
    Open('[');
    for (size_t i = 0; i < count; ++i) {
        NextLine(i == 0);
        Write(*kind._element, items + i * kind._element->_size);
    }
    Close(']', count == 0);
}

void WriteJson(const Kind& kind, const void* value, JsonForm form, std::string& to)
{
    WriteJson(kind, value, form, {}, to);
}

void WriteJson(const Kind& kind, const void* value, JsonForm form, JsonExtras extras, std::string& to)
{
    JsonWriter(to, form, extras).Write(kind, value);
}

}
