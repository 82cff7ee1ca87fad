#include "content/tests/playing.h"
#include "engine/scene/app.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "home/games_path/a_game_controller.h"
#include "home/games_path/games_path_ui.h"
#include "home/games_path/screen_time/game_screen_timer.h"
#include "shell/header/app_header_new.h"
#include "shell/language/localized_text.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/loading_ui.h"
#include <filesystem>
#include <fmt/format.h>

namespace {

class GamesPath : public ::Playing {
protected:
    GamesPath()
    {
        std::string file;
        EXPECT_TRUE(Files::Read(std::filesystem::absolute(AssetPath("Scenes/GamesPathScene.json")).string(), file));
        Pack("Scenes/GamesPathScene", file);
        _timer = &Make("Timer", nullptr).Add<GameScreenTimer>();
    }
    ~GamesPath() override
    {
        UIManager::DestroyAllUIs();
        UIManager::DestroyUI<AppHeaderNew>();
        _timer->Destroy();
    }

    void GrantMinutes(int minutes)
    {
        _door.Say("screen-time",
                  R"({"_statusCode":200,"_entity":{"_availableScreenTime":)" + std::to_string(minutes) + "}}");
    }
    void OfferOneGame()
    {
        _door.Say("all-games", R"({"_statusCode":200,"_entity":{"_allTermGames":[{"_state":"HOLIDAYS","_games":[
            {"_gameId":"GP0020","_status":"UNLOCKED"},{"_gameId":"GP0021","_status":"SOLD_OUT"}]}]}})");
        _errorsExpected += 2; // words that the app doesn't know
    }
    static bool Greets(std::string_view line)
    {
        const Speaker& voice = *FindObject("Games")->Get<Speaker>();
        return voice.IsPlaying() && voice.GetClip() == Clip(Sound{Name(fmt::format("sounds/voice_{}", line))});
    }
    static void TapGame()
    {
        RunUntil([] { return !UIManager::IsShowingUI<LoadingUI>(); }); // it takes all touches
        for (AGameController& place : All<AGameController>())
            if (place._aGame._gameId == "GP0020")
                return place.OnClickGameIcon();
        FAIL() << "the game isn't on the path";
    }

    Ref<GameScreenTimer> _timer;
};

}

TEST_F(GamesPath, TomorrowIsAnotherDayAlsoForATabletThatSlept)
{
    GrantMinutes(0);
    OfferOneGame();
    SceneManager::_instance().PushScene(GamesPathScene());
    RunUntilIn("GamesPathScene");
    RunUntilAnswered();
    RunUntil([] { return Greets("screen_time_over"); });
    TapGame();
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    EXPECT_EQ(Says("Message"), Localized("KEY_SCREEN_TIME_OVER"));
    PressOk();
    Run(0.5f);

    App::SetFocus(false);
    Run(0.1f);
    GrantMinutes(30);
    OfferOneGame();
    App::SetFocus(true);
    Run(0.02f);
    TapGame(); // before the school has answered
    RunUntil([] { return ContentPlayProgressHandler::IsPlaying(); });
}

/// Schools have terms of eight games, of sixteen or of any number.
TEST_F(GamesPath, GamesFollowEachOtherWhateverTheSizeOfTheTerms)
{
    const struct {
        std::vector<int> _terms;
        int _shown;
        float _highest;
    } cases[] = {
        {{8, 8, 8, 8, 8, 8}, 48, 1}, {{16, 16, 16}, 48, 1}, {{8}, 8, 0.146f}, {{8, 0, 9}, 17, 0.593f}, {{60}, 48, 1}};
    for (const auto& c : cases) {
        std::string terms;
        int number = 0;
        for (const int count : c._terms) {
            terms += terms.empty() ? R"({"_games":[)" : R"(,{"_games":[)";
            for (int i = 0; i < count; ++i)
                terms += fmt::format(R"({}{{"_gameId":"{}"}})", i ? "," : "", ++number);
            terms += "]}";
        }
        SCOPED_TRACE(terms);
        _door.Say("all-games", R"({"_statusCode":200,"_entity":{"_allTermGames":[)" + terms + "]}}");
        SceneManager::_instance().PushScene(GamesPathScene());
        RunUntilIn("GamesPathScene");
        RunUntilAnswered();
        Run(0.1f);
        int shown = 0;
        for (const AGameController& place : All<AGameController>())
            EXPECT_EQ(place._aGame._gameId, std::to_string(++shown));
        EXPECT_EQ(shown, c._shown);
        for (const GamesPathUI& path : All<GamesPathUI>())
            EXPECT_FLOAT_EQ(path.maximumScrollAllowed, c._highest);
    }
}

TEST_F(GamesPath, LeadsHomeWhenItCannotBeShown)
{
    _door.Spoil(school::Fault::Page, "all-games", 2);
    SceneManager::_instance().PushScene(GamesPathScene());
    RunUntilIn("GamesPathScene");
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    PressOk(); // the school fails again
    Run(0.5f);
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    Tap("Cross");
    RunUntilIn("DeliverablesScene");
}
