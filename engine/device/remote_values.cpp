#include "remote_values.h"
#include "engine/core.h"
#include "engine/net/http.h"
#include "engine/scene/workers/workers.h"
#include "engine/storage/files.h"
#include "engine/storage/lenient_json.h"

namespace engine {

namespace {
constexpr std::string_view Stored = "remote_values.json";

std::string address;
RemoteValues::Values defaults, fetched;
RemoteValues::Status status = RemoteValues::Status::Pending;

RemoteValues::Values& Active()
{
    static RemoteValues::Values active = [] {
        RemoteValues::Values values;
        std::string text;
        if (Files::Read(Stored, text) && !FromJson(text, values))
            values.Clear();
        return values;
    }();
    return active;
}
}

void RemoteValues::SetAddress(std::string_view newAddress) { address = newAddress; }
void RemoteValues::CheckAvailability(Function<void(int)> listener)
{
    Workers::Post([listener] { listener(0); });
}
void RemoteValues::SetDefaults(const Values& newDefaults) { defaults = newDefaults; }

void RemoteValues::Fetch(Function<void()> listener)
{
    status = Status::Pending;
    Http::Get(nullptr, address, [listener](HttpAnswer& answer) {
        Values values;
        std::vector<std::string> leftOut;
        std::string error = answer._error;
        const bool isRead = answer.IsGood() && FromJsonLeniently(answer._body, values, leftOut, &error);
        for (const std::string& odd : leftOut)
            LogError("the remote values: left out {}", odd);
        status = isRead ? Status::Success : Status::Failure;
        if (status == Status::Success)
            fetched = std::move(values);
        else
            Log("{}: {}", answer._address.empty() ? address : answer._address, error);
        if (listener)
            listener();
    });
}
RemoteValues::Status RemoteValues::LastStatus() { return status; }
RemoteValues::Reason RemoteValues::LastReason() { return Reason::Error; } // never Throttled: there is no limit

void RemoteValues::Activate()
{
    if (fetched.IsEmpty())
        return;
    Active() = fetched;
    Files::Write(Stored, ToJson(fetched));
}

std::vector<std::string> RemoteValues::Keys()
{
    std::vector<std::string> keys;
    for (const auto& [key, value] : Active())
        keys.push_back(key);
    for (const auto& [key, value] : defaults)
        if (!Active().Has(key))
            keys.push_back(key);
    return keys;
}
std::string RemoteValues::Text(std::string_view key)
{
    for (const Values* values : {&Active(), &defaults})
        if (const std::string* value = values->Find(key))
            return *value;
    return {};
}
bool RemoteValues::IsYes(std::string_view key)
{
    const std::string text = Text(key);
    return text == "1" || text == "true" || text == "yes" || text == "on";
}

}
