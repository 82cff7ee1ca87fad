#include "school/server/manners.h"
#include "core/extensions/strings.h"
#include <algorithm>
#include <fmt/ranges.h>

namespace school {

static bool IsEmpty(const std::string& json)
{
    constexpr const char* Empty[] = {"null", "\"\"", "0", "false", "[]"};
    return std::ranges::count(Empty, json) > 0;
}

std::string Manners::Write(const std::string& json, std::set<std::string>& used) const
{
    std::vector<std::string> parts;
    std::vector<OpaqueJson> entries;
    TextMap<OpaqueJson> members;
    if (json.starts_with('[') && FromJson(json, entries)) {
        for (const OpaqueJson& entry : entries)
            parts.push_back(Write(entry._text, used));
        return fmt::format("[{}]", fmt::join(parts, ","));
    }
    if (!json.starts_with('{') || !FromJson(json, members))
        return json.empty() ? "null" : json;
    for (const auto& [name, value] : members) {
        const std::string* own = _members.Find(name);
        if (own)
            used.insert(name);
        const bool isNote = name == "_payload"; // the app returns this note, and the school needs all its members then
        const std::string said = own ? *own : isNote ? value._text : Write(value._text, used);
        if (!said.empty() && !(_leavesOutEmpty && IsEmpty(said)))
            parts.push_back(fmt::format("\"{}\":{}", name, said));
    }
    return fmt::format("{{{}}}", fmt::join(parts, ","));
}

std::string Manners::Say(const std::string& answer, std::set<std::string>& used) const
{
    std::string said = Write(answer, used);
    for (const auto& [usual, own] : _saysInstead) {
        if (said.find(usual) != said.npos)
            used.insert(usual);
        said = Replaced(std::move(said), usual, own);
    }
    return said;
}

std::string Manners::Understand(std::string report) const
{
    for (const auto& [usual, own] : _saysInstead)
        if (!own.empty())
            report = Replaced(std::move(report), own, usual);
    return report;
}

}
