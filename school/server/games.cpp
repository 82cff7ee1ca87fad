#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>
#include <ctime>
#include <filesystem>

// Stars, and the games that they open.
namespace school {

using namespace qirelora::games::rewards;

static int32_t StarsThisMonth(const School& school, const Student& student)
{
    const Kept kept = school.KeptOf(student._studentId);
    int32_t stars = 0;
    for (const auto& task : kept._tasks) {
        const Lesson lesson = school.FindLesson(task._key).value_or(Lesson());
        int32_t done = 0;
        for (const std::string& content : lesson._contents)
            done += task._value._contents.Has(content);
        if (!lesson._contents.empty())
            stars += lesson._stars * done / int32_t(lesson._contents.size());
        stars += !task._value._enrichment.IsEmpty();
    }
    return stars;
}

/// Whatever needs a student: 222 without one.
template <Reply (*answer)(School&, const Call&, const Student&)>
static Reply OfStudent(School& school, const Call& call)
{
    Account account;
    const Student* found = school.FindStudent(call.Id(0), account);
    if (!found)
        return {222, "No such student", ""};
    Student student = *found;
    if (std::string chosen = school.KeptOf(student._studentId)._avatar; !chosen.empty())
        student._avatar = std::move(chosen);
    return answer(school, call, student);
}

/// classmates.json, and the child itself, best first.
static std::vector<AMonthLeaderboard> Leaderboard(const School& school, const Student& student, int32_t stars)
{
    std::vector<AMonthLeaderboard> board;
    (void)FromJson(school.File("classmates.json"), board);
    board.push_back({student._name, stars, student._avatar});
    std::stable_sort(board.begin(), board.end(), [](const AMonthLeaderboard& a, const AMonthLeaderboard& b) {
        return a._starsCount > b._starsCount;
    });
    return board;
}

static Reply RewardsOf(School& school, const Call&, const Student& student)
{
    const int32_t stars = StarsThisMonth(school, student);
    return With(
        BackendResponse::Rewards{student._previousMonthsStars, stars, Leaderboard(school, student, stars).front()});
}

static Reply Stars(School& school, const Call&, const Student& student)
{
    const int32_t stars = StarsThisMonth(school, student);
    return With(StarScores{student._previousMonthsStars, stars, Leaderboard(school, student, stars)});
}

static bool HasBundle(const School& school, const AGame& game)
{
    const auto lies = [&](const std::string& bucket) {
        return std::filesystem::exists(bucket + "/bundles/Android/" + game._gameId);
    };
    return lies(school.BucketFolder()) || lies(school.UploadFolder() + "/bucket");
}

/// games_path.json holds the path, of which the school offers the games that it has. What the child has reached is
/// added.
static Reply GamesPath(School& school, const Call&, const Student& student)
{
    AllGames path;
    if (!FromJson(school.File("games_path.json"), path))
        return {400, "games_path.json can't be read", ""};
    const int32_t stars = student._previousMonthsStars + StarsThisMonth(school, student);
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

static std::string Today()
{
    char day[16];
    const time_t now = time_t(engine::Time::Utc());
    strftime(day, sizeof day, "%Y-%m-%d", localtime(&now));
    return day;
}

static Reply ScreenTime(School& school, const Call&, const Student& student)
{
    const Kept kept = school.KeptOf(student._studentId);
    const int64_t played = kept._gameDay == Today() ? kept._gameMinutesOfDay : 0;
    AllowedScreenTime allowed;
    allowed._availableScreenTime = std::max<int32_t>(0, student._gameMinutesADay - int32_t(played));
    allowed._allowedScreenTimeWindow = AllowedScreenTimeWindow{0, 0}; // no forbidden hours
    return With(allowed);
}

static Reply GameProgress(School& school, const Call& call, const Student& student)
{
    const auto report = call.Body<GamesProgress>();
    Kept kept = school.KeptOf(student._studentId);
    KeptGame& game = kept._games[call._blanks[1]];
    game._coins = std::max(game._coins, report._coinsCollected);
    game._level = std::max(game._level, report._currentLevel);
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
