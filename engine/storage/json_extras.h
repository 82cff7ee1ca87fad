#pragma once
#include "json.h"
#include "text_map.h"

namespace engine {

/// What some other programs expect in JSON beyond a record's own members.
struct JsonExtras {
    std::string_view _module; // follows every "$type", after a comma
    /// Adds texts that are worked out when a record is written, and never read back.
    void (*_addMembers)(const Kind& kind, const void* record, TextMap<std::string>& members) = nullptr;
};

void WriteJson(const Kind& kind, const void* value, JsonForm form, JsonExtras extras, std::string& to);

template <class T>
std::string ToJson(const T& record, JsonForm form, JsonExtras extras)
{
    std::string text;
    WriteJson(KindOf<T>, &record, form, extras, text);
    return text;
}

/// For `_addMembers`: the record, if it is exactly of this kind.
template <class T>
const T* RecordAs(const Kind& kind, const void* record)
{
    return kind._members == &MembersOf<T> ? static_cast<const T*>(record) : nullptr;
}

}
