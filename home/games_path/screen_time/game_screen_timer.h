#pragma once
#include "backend/records/games_path.h"
#include "core/dates/dates.h"
#include "core/single/persistent_singleton.h"

/// Tells how long the child may play games today, and at which hours. It gets this from the school's latest record.
class GameScreenTimer final : public PersistentSingleton<GameScreenTimer> {
public:
    using AllowedScreenTime = qirelora::games::rewards::AllowedScreenTime;

    bool HasRecord() const { return _allowedScreenTime.has_value(); }
    int AVAILABLE_SCREEN_TIME() const;   // minutes left when the record arrived; 0 without a record
    bool IsWithinRestrictedTime() const; // true at hours when games are closed
    bool IsScreenTimeAvailable() const { return AVAILABLE_SCREEN_TIME() > 0; }

    /// Returns how long the child may still play today, or nothing if the school has sent no record today.
    std::optional<int> SecondsLeft() const;
    /// Stores how long the child may still play today. Games call this when they end, because the school doesn't count
    /// the time of games in lessons and in the library.
    void KeepSecondsLeft(int seconds) { _secondsLeft = seconds; }
    static bool IsTimeUp(); // true if no time is left today; false if the school has sent no record today

    /// Raise this event to give the timer a new record from the school. Despite the name, the event fetches nothing.
    static inline Event<const AllowedScreenTime&> _fetchGameScreenData;

private:
    void OnCreate() override;
    std::optional<AllowedScreenTime> _allowedScreenTime;
    DateTime _told; // when the record arrived
    int _secondsLeft = 0;

    DESCRIBE(GameScreenTimer, PersistentSingleton<GameScreenTimer>)
};
