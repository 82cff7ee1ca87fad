#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "engine/ui/lists/scroll_view.h"
#include "games/host/testing/hosted.h"
#include "home/games_path/games_path_ui.h"
#include "shell/header/app_header_new.h"
#include <fmt/format.h>

using namespace qirelora::games::rewards;

namespace {

/// Doesn't ask the school for the games. Instead, each test calls Answer() with the games that it needs.
class PathService final : public StudentServiceImpl {
    void GetAllGames() override {}
};

class GamesPath : public Hosted {
protected:
    GamesPath() : Hosted({}, &New<PathService>) {}

    void Open()
    {
        SceneManager::_instance().PushScene(StudentScene());
        RunUntilIn("DeliverablesScene");
        SceneManager::_instance().PushScene(GamesPathScene());
        RunUntilIn("GamesPathScene");
        RunUntilAnswered();
        UIManager::GetUI<AppHeaderNew>()->_totalEarnedStars = 10;
    }

    /// Pretends that the school has sent these games. `terms` has a word for each term, with a letter for each game: L
    /// (locked), U (unlocked) or F (finished).
    static void Answer(const std::vector<std::string>& terms)
    {
        AllGames path;
        for (const std::string& games : terms) {
            ATermGames& term = path._allTermGames.emplace_back();
            for (const char state : games) {
                AGame& game = term._games.emplace_back();
                game._status = state == 'L'   ? AGameStatus::LOCKED
                               : state == 'U' ? AGameStatus::UNLOCKED
                                              : AGameStatus::FINISHED;
                game._starsRequiredToUnlock = 25;
            }
        }
        School()._allGamesReceiveEvent.Raise(true, &path, ErrorType::None);
    }
    /// Returns the places of the games that say how many stars they need. "2/5" is the fifth place in the second part
    /// of the path. Each part has 16 places.
    static std::string Next()
    {
        std::string next;
        for (int term = 1; term <= 3; ++term)
            for (int game = 1; game <= 16; ++game)
                if (const Maybe<Object> place = PlaceOf(term, game); place && place->Find("Stars")->IsShown())
                    next += fmt::format("{}/{} ", term, game);
        return next;
    }
    static Maybe<Object> PlaceOf(int term, int game) // null if no game is there
    {
        return FindObject(fmt::format("Games/Path/Way/Term{}/Game{}", term, game));
    }
};

}

TEST_F(GamesPath, TheNextGameSaysHowManyStarsItNeeds)
{
    struct Case {
        std::vector<std::string> _terms;
        std::string _next;
        float _top; // how far the child can scroll
    };
    for (const auto& [terms, next, top] : {
             Case{{"LLL"}, "1/1 ", 0.146f},
             {{"UFL"}, "1/3 ", 0.146f},
             {{"UUU", "LL"}, "1/4 ", 0.146f}, // the second term begins right after the first
             {{"UUL", "LL"}, "1/3 ", 0.146f},
             {{"UUL", "LUL"}, "1/3 1/6 ", 0.146f}, // the fifth game is open before the third
             {{std::string(16, 'U'), "LL"}, "2/1 ", 0.593f},
             {{std::string(20, 'U'), "", "L"}, "2/5 ", 0.593f},
         }) {
        Open();
        Answer(terms);
        EXPECT_EQ(Next(), next);
        auto& scroll = *FindObject("Games/Path")->Get<ScrollView>();
        scroll.SetUpright(1);
        Run(0.1f);
        EXPECT_NEAR(scroll.Upright(), top, 0.001f);
    }
}

TEST_F(GamesPath, AGameFillsWithColourUntilItOpens)
{
    Open();
    Answer({"UL"});
    const Object& next = *PlaceOf(1, 2);
    EXPECT_EQ(next.Find<Text>("Stars/Number")->Written(), "15");
    EXPECT_FLOAT_EQ(next.Find<Image>("Colour")->Fill(), 0.4f);
    EXPECT_FALSE(next.Get<Button>()->IsUsable());
    Answer({"UU"});
    EXPECT_EQ(Next(), "");
    EXPECT_FLOAT_EQ(next.Find<Image>("Colour")->Fill(), 1);
    EXPECT_TRUE(next.Get<Button>()->IsUsable());
}

TEST_F(Hosted, ATapAsksAgainForTheScreenTimeThatFailed)
{
    OpenPath();
    School()._miniGameScreenTimeEvent.Raise(false, nullptr, ErrorType::HttpError);
    StartGame();
    EXPECT_TRUE(UIController::_uiController);
}
