#pragma once
#include "games/hexa_puzzle/singleton.h"

namespace hexa_puzzle {

// Moments are seconds since 1970 by the local clock, so that a day has 86,400 of them and begins at midnight.
inline constexpr int64_t SecondsInADay = 86'400;
int64_t LocalNow();
void StoreNow(std::string_view key);
int64_t StoredMoment(std::string_view key, int64_t otherwise);

struct SessionInfo {
    int currentSessionCount = 0, currentSessionOfDay = 0;
    int64_t durationSinceLastAccessed = 0, durationSinceFirstTimeAccessed = 0;
};

/// Counts visits: every start, and every return after a longer time in the background.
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
