#pragma once
#include "engine/scene/event.h"
#include "engine/storage/text_map.h"

namespace engine {

/// Values that the makers of the app can change from afar. Fetched ones wait until they are activated; until then, and
/// without network, those of the last run hold, and before those the defaults.
class RemoteValues {
public:
    using Values = TextMap<std::string>;
    enum class Status : int32_t { Success, Failure, Pending };
    enum class Reason : int32_t { Invalid, Throttled, Error };

    /// A JSON object of texts. It has to be set before the first fetch.
    static void SetAddress(std::string_view address);
    /// 0: these values can be had. Answered in a later frame.
    static void CheckAvailability(Function<void(int)> listener);
    static void SetDefaults(const Values& defaults);

    static void Fetch(Function<void()> listener); // then LastStatus and LastReason tell how it went
    static Status LastStatus();
    static Reason LastReason(); // of a failure
    static void Activate();     // what was fetched

    static std::vector<std::string> Keys();
    static std::string Text(std::string_view key); // nothing if there is none
    static bool IsYes(std::string_view key);       // "1", "true", "yes", "on"
};

}
