#include "engine/scene/log.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include "school/server/stars.h"
#include <algorithm>
#include <filesystem>
#include <functional>

// Stars, and the games that they open.
namespace school {

using namespace qirelora::games::rewards;

/// For requests about a student; answers 222 if there is none.
template <Reply (*answer)(School&, const Call&, const Student&)>
static Reply OfStudent(School& school, const Call& call)
{
    Account account;
    const Student* found = school.FindStudent(call.Id(0), account);
    if (!found)
        return {222, "No such student", ""};
    Student student = *found;
    student._avatar = StandingOf(school, student)._picture;
    return answer(school, call, student);
}

/// Returns the other children of the child's class. For a sample child, returns the classmates in classmates.json.
static std::vector<AMonthLeaderboard> ClassmatesOf(const School& school, const Student& student)
{
    const School own = school.ForItself().WithoutSamples();
    std::vector<AMonthLeaderboard> classmates;
    Account account;
    if (!own.FindStudent(student._studentId, account)) {
        (void)FromJson(school.File("classmates.json"), classmates);
        return classmates;
    }
    for (const Account& each : own.Accounts())
        for (const Student& child : each._students) {
            if (child._classId != student._classId || child._studentId == student._studentId)
                continue;
            if (const Standing standing = StandingOf(own, child); standing._thisMonth) // nobody is shown without stars
                classmates.push_back({child._name, standing._thisMonth, standing._picture});
        }
    return classmates;
}

/// Best first.
static std::vector<AMonthLeaderboard> Leaderboard(const School& school, const Student& student, int32_t stars)
{
    std::vector<AMonthLeaderboard> board = ClassmatesOf(school, student);
    board.push_back({student._name, stars, student._avatar});
    std::ranges::stable_sort(board, std::greater(), &AMonthLeaderboard::_starsCount);
    return board;
}

static Reply RewardsOf(School& school, const Call&, const Student& student)
{
    const Standing stars = StandingOf(school, student);
    return With(BackendResponse::Rewards{stars._before, stars._thisMonth,
                                         Leaderboard(school, student, stars._thisMonth).front()});
}

static Reply Stars(School& school, const Call&, const Student& student)
{
    const Standing stars = StandingOf(school, student);
    return With(StarScores{stars._before, stars._thisMonth, Leaderboard(school, student, stars._thisMonth)});
}

static bool HasBundle(const School& school, const AGame& game)
{
    const auto lies = [&](const std::string& bucket) {
        return std::filesystem::exists(bucket + "/bundles/Android/" + game._gameId);
    };
    return lies(school.BucketFolder()) || lies(school.UploadFolder() + "/bucket");
}

/// games_path.json has the whole path. The school leaves out games that it lacks, and adds what the child has reached.
static Reply GamesPath(School& school, const Call&, const Student& student)
{
    AllGames path;
    if (!FromJson(school.File("games_path.json"), path))
        return {400, "games_path.json can't be read", ""};
    const int32_t stars = StandingOf(school, student).AllStars();
    const Kept kept = school.KeptOf(student._studentId);
    for (ATermGames& term : path._allTermGames) {
        std::erase_if(term._games, [&](const AGame& game) { return !HasBundle(school, game); });
        for (AGame& game : term._games) {
            game._status = stars >= game._starsRequiredToUnlock ? AGameStatus::UNLOCKED : AGameStatus::LOCKED;
            if (const KeptGame* own = kept._games.Find(game._gameId)) {
                game._coins = own->_coins;
                game._currentLevel = own->_level;
                if (!game._bestPlayer || game._bestPlayer->_score < own->_coins)
                    game._bestPlayer = APlayer{student._name, own->_coins, student._avatar};
            }
        }
    }
    std::erase_if(path._allTermGames, [](const ATermGames& term) { return term._games.empty(); });
    return With(path);
}

static std::string Today() { return DayOf(int64_t(engine::Time::Utc())); }

static Reply ScreenTime(School& school, const Call&, const Student& student)
{
    const Kept kept = school.KeptOf(student._studentId);
    const int64_t played = kept._gameDay == Today() ? kept._gameMinutesOfDay : 0;
    AllowedScreenTime allowed;
    allowed._availableScreenTime = std::max<int32_t>(0, student._gameMinutesADay - int32_t(played));
    allowed._allowedScreenTimeWindow = AllowedScreenTimeWindow{0, 0}; // no forbidden hours
    return With(allowed);
}

/// Keeps the higher value, so that a child never loses what the child has won. A lower value from the app is logged as
/// an error, because a real school might save it.
static void KeepHigher(int32_t& kept, int32_t reported, const std::string& what)
{
    if (reported < kept)
        engine::LogError("The app has lowered {} from {} to {}. This school keeps the higher value, but others may not",
                         what, kept, reported);
    kept = std::max(kept, reported);
}

static Reply GameProgress(School& school, const Call& call, const Student& student)
{
    const auto report = call.Body<GamesProgress>();
    Kept kept = school.KeptOf(student._studentId);
    KeptGame& game = kept._games[call._blanks[1]];
    KeepHigher(game._coins, report._coinsCollected, "the child's coins in " + call._blanks[1]);
    KeepHigher(game._level, report._currentLevel, "the child's level in " + call._blanks[1]);
    game._minutes += report._timeSpent;
    if (kept._gameDay != Today())
        kept._gameMinutesOfDay = 0;
    kept._gameDay = Today();
    kept._gameMinutesOfDay += report._timeSpent;
    school.Keep(student._studentId, kept);
    return With(std::string("Saved"));
}

static Reply Academy(School&, const Call&, const Student& student)
{
    return With(BackendResponse::QireloraAdWhiteList{student._studentId, student._schoolId, student._academy});
}

static constexpr Route routes[] = {
    {"GET", "student/{}/rewards", &OfStudent<&RewardsOf>},
    {"GET", "leaderboard/{}/stars", &OfStudent<&Stars>},
    {"GET", "play/{}/all-games", &OfStudent<&GamesPath>},
    {"GET", "play/{}/screen-time", &OfStudent<&ScreenTime>},
    {"PUT", "play/{}/{}/game-progress", &OfStudent<&GameProgress>},
    {"GET", "student/qirel-academy/{}", &OfStudent<&Academy>},
};

Routes GameRoutes() { return {routes, std::size(routes)}; }

}
