#pragma once
#include "games/hexa_puzzle/singleton.h"

namespace hexa_puzzle {

// These functions count the seconds since the beginning of 1970, in local time instead of UTC. That way, a new day
// begins at local midnight, and each midnight is a multiple of SecondsInADay.
inline constexpr int64_t SecondsInADay = 86'400;
int64_t LocalNow();
void StoreNow(std::string_view key);
int64_t StoredMoment(std::string_view key, int64_t otherwise);

struct SessionInfo {
    int currentSessionCount = 0, currentSessionOfDay = 0;
    int64_t durationSinceLastAccessed = 0, durationSinceFirstTimeAccessed = 0;
};

/// Counts how often the child visits the game. Each start is a visit, and so is each return after two minutes or more
/// in the background.
class SessionManager final : public Singleton<SessionManager> {
public:
    SessionInfo currentSessionInfo;
    Event<> OnSessionUpdatedEvent;

private:
    void OnStart() override;
    void OnPause() override;
    void OnResume() override;
    void OnDisable() override { StoreNow("lastAccessedDate"); }
    void CheckForSessionStatus();

    DESCRIBE(SessionManager, Singleton<SessionManager>, CheckForSessionStatus)
};

}
