#include "games/hexa_puzzle/session_manager.h"
#include "core/dates/dates.h"
#include <charconv>
#include <fmt/format.h>

namespace hexa_puzzle {

COMPONENT(SessionManager);

int64_t LocalNow()
{
    DateTime now = DateTime::Now();
    now._isUtc = true; // so that the local time isn't converted
    return ToUnixTimestampLong(now);
}

void StoreNow(std::string_view key) { GameStore::Set(key, std::to_string(LocalNow())); }

int64_t StoredMoment(std::string_view key, int64_t otherwise)
{
    const std::string text = GameStore::GetText(key);
    std::from_chars(text.data(), text.data() + text.size(), otherwise);
    return otherwise;
}

static std::string KeyOfToday()
{
    const DateTime today = DateTime::Now();
    int day = today._day;
    for (int month = 1; month < today._month; ++month)
        day += DaysOfMonth(today._year, month);
    return fmt::format("currentSessionOfDay_{}_{}", today._year, day);
}

void SessionManager::OnStart()
{
    if (!GameStore::Has("firstOpenDate"))
        StoreNow("firstOpenDate");
    After(0.5f, "CheckForSessionStatus");
}

void SessionManager::OnPause()
{
    StoreNow("lastPauseTime");
    StoreNow("lastAccessedDate");
}

void SessionManager::OnResume()
{
    constexpr int64_t backgroundThreshHoldTimeSpan = 120;
    if (LocalNow() - StoredMoment("lastPauseTime", LocalNow()) >= backgroundThreshHoldTimeSpan)
        After(0.5f, "CheckForSessionStatus");
}

void SessionManager::CheckForSessionStatus()
{
    const int64_t now = LocalNow();
    GameStore::Delete("lastPauseTime");
    currentSessionInfo = {GameStore::Add("currentSessionCount", 1), GameStore::Add(KeyOfToday(), 1),
                          now - StoredMoment("lastAccessedDate", now), now - StoredMoment("firstOpenDate", now)};
    OnSessionUpdatedEvent.Raise();
}

}
