#pragma once
#include "json.h"
#include "text_map.h"

namespace engine {

/// Texts that WriteJson() adds to records, because some other programs expect them.
struct JsonExtras {
    std::string_view _module; // if this is "App", types are written like this: "$type": "Goal, App"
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

/// Returns the record as a T, or null if its type isn't exactly T. Use this in your `_addMembers` function.
template <class T>
const T* RecordAs(const Kind& kind, const void* record)
{
    return kind._members == &MembersOf<T> ? static_cast<const T*>(record) : nullptr;
}

}
