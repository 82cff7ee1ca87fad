#pragma once
#include "engine/scene/describe.h"
#include <optional>

namespace BackendResponse {

struct AMonthLeaderboard {
    std::string _studentName;
    int32_t _starsCount = 0;
    std::string _profileIcon;
    DESCRIBE_RECORD(AMonthLeaderboard, _studentName, _starsCount, _profileIcon)
};

struct Rewards {
    int32_t _previousMonthsStars = 0;
    int32_t _currentMonthStars = 0;
    std::optional<AMonthLeaderboard> _currentMonthLeaderboard;
    DESCRIBE_RECORD(Rewards, _previousMonthsStars, _currentMonthStars, _currentMonthLeaderboard)
};

/// Tells whether the child's school allows the app to show a certain advertisement. The advertisement tells grown-ups
/// that there is also an edition of the app for academies.
struct QireloraAdWhiteList {
    int64_t _studentId = 0;
    int64_t _schoolId = 0;
    bool _whitelisted = false;
    DESCRIBE_RECORD(QireloraAdWhiteList, _studentId, _schoolId, _whitelisted)
};

}
