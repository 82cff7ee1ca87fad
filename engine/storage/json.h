#pragma once
#include "opaque_json.h"

namespace engine {

// Converts records to JSON and back. Members can have any type that DESCRIBE_RECORD accepts, such as numbers, texts,
// lists and other records. These types are useful, too:
// - std::optional: a value that can be missing
// - TextMap: values whose names aren't known beforehand (text_map.h)
// - OneOf: a record of one of several types (one_of.h)
// - OpaqueJson: any JSON value, kept as it was written (opaque_json.h)
//
// In JSON, members have the same order and the same names, including the underscore at the beginning. Only a few small
// types are written without underscores, such as Point: { "x": 1, "y": 2 }.

/// An enumeration that is always written to JSON by its name. Others are written as numbers, unless JsonForm says
/// otherwise. Both can be read from names and from numbers.
template <class E>
struct ByName {
    E _value{};
    ByName() = default;
    ByName(E value) : _value(value) {}
    operator E() const { return _value; }
};
template <class E>
struct KindMaker<ByName<E>> {
    static constexpr Kind Make()
    {
        Kind kind = KindMaker<E>::Make();
        kind._element = &KindOf<E>; // if this is set, WriteJson() writes the name
        return kind;
    }
};

struct JsonForm {
    bool _compact = false;       // if not, each member has its own line, indented by two blanks a level
    bool _leaveOutEmpty = false; // if not, members without a value are written as null
    bool _enumsByName = false;
    /// If true, records and lists begin with their type: { "$type": "Visit", … }, { "$type": "List", "$values": […] }.
    bool _typeNames = false;
};

void WriteJson(const Kind& kind, const void* value, JsonForm form, std::string& to);
bool ReadJson(const Kind& kind, void* value, std::string_view text, std::string* error);

template <class T>
std::string ToJson(const T& record, JsonForm form = {})
{
    std::string text;
    WriteJson(KindOf<T>, &record, form, text);
    return text;
}

/// Members that the text doesn't mention stay as they are; unknown ones are ignored. A broken text or a value of the
/// wrong type gives false and an error such as "_profiles[3]._age: a whole number was expected"; the record is then
/// partly read.
template <class T>
[[nodiscard]] bool FromJson(std::string_view text, T& record, std::string* error = nullptr)
{
    return ReadJson(KindOf<T>, &record, text, error);
}

// ---- enumerations and their names ----

std::string_view EnumNameOf(const Kind& kind, int64_t value);
bool FindEnumName(const Kind& kind, std::string_view name, int64_t& value);

/// The name of a value, such as "Arabic"; empty if it has none.
template <class E>
    requires std::is_enum_v<E>
std::string_view EnumName(E value)
{
    return EnumNameOf(KindOf<E>, int64_t(value));
}
template <class E>
    requires std::is_enum_v<E>
[[nodiscard]] bool EnumFromName(std::string_view name, E& value)
{
    int64_t number = 0;
    const bool found = FindEnumName(KindOf<E>, name, number);
    if (found)
        value = E(number);
    return found;
}

}
