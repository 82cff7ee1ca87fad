#pragma once
#include "backend/records/games_path.h"
#include "core/dates/dates.h"
#include "core/single/persistent_singleton.h"

/// How long, and at which hours, the child may play games today: what the school said last.
class GameScreenTimer final : public PersistentSingleton<GameScreenTimer> {
public:
    using AllowedScreenTime = qirelora::games::rewards::AllowedScreenTime;

    bool HasRecord() const { return _allowedScreenTime.has_value(); }
    int AVAILABLE_SCREEN_TIME() const; // minutes; 0 without a record
    bool IsWithinRestrictedTime() const;
    bool IsScreenTimeAvailable() const { return AVAILABLE_SCREEN_TIME() > 0; }

    /// The time left today. It is counted down here until the school sends a new record, because the school isn't told
    /// of the games in lessons and in the library. Unset if the school has sent no record today.
    std::optional<int> SecondsLeft() const;
    void KeepSecondsLeft(int seconds) { _secondsLeft = seconds; }
    static bool IsTimeUp(); // a game would end as soon as it begins

    /// Raise this with each new record from the school.
    static inline Event<const AllowedScreenTime&> _fetchGameScreenData;

private:
    void OnCreate() override;
    std::optional<AllowedScreenTime> _allowedScreenTime;
    DateTime _told; // when the record came
    int _secondsLeft = 0;

    DESCRIBE(GameScreenTimer, PersistentSingleton<GameScreenTimer>)
};
