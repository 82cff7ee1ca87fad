#include "home/games_path/a_game_controller.h"
#include "tests/walks/walk.h"
#include <fstream>
#include <set>

namespace {

class AllGames : public Walk {
protected:
    static void ScrollTo(const std::string& place)
    {
        for (int swipes = 0; swipes < 30; ++swipes) {
            const float away = Hand::Middle(*FindObject(place))._y - 700;
            if (std::abs(away) < 400 && Reachable(place))
                return;
            Hand::Press({1024, 700});
            Hand::MoveTo({1024, 700 - Clamp(away, -600, 600)}, 0.2f);
            SteppedClock::Wait(0.2);
            Hand::Release();
        }
    }
    static long MegabytesInUse()
    {
        long all = 0, pages = 0;
        std::ifstream("/proc/self/statm") >> all >> pages;
        return pages / 256;
    }
};

TEST_F(AllGames, AreReachedOnThePathBegunAndLeft)
{
    Do({"child ACTIVITIES01", "wait 1", "tap Play", "until Games/Path showing", "until LoadingUI gone"});
    std::set<std::string> begun;
    long afterTheFirst = 0;
    for (int game = 0; game < 48; ++game) {
        const std::string place = fmt::format("Games/Path/Way/Term{}/Game{}", game / 16 + 1, game % 16 + 1);
        const std::string id = FindObject(place)->Get<AGameController>()->_aGame._gameId;
        SCOPED_TRACE(id);
        ScrollTo(place);
        Do({"tap " + place, "until SplashHeader showing", "until LoadingUI gone", "wait 1", "tap Start", "wait 4"});
        Look(id);
        LeaveGame();
        Do({"until Games/Path showing", "until LoadingUI gone"});
        begun.insert(id);
        afterTheFirst = game ? afterTheFirst : MegabytesInUse();
    }
    EXPECT_EQ(begun.size(), 48u);
    fmt::print("memory: {} MB after the first game, {} MB after the last\n", afterTheFirst, MegabytesInUse());
}

}
