#include "games/host/controls/common_user_controller.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include "games/host/mini_game_player.h"
#include "games/host/scenery/effects.h"
#include "games/host/screens/count_down.h"
#include "games/host/screens/game_headers.h"
#include "games/host/screens/game_popups.h"
#include "games/host/screens/settings_popup.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_store.h"
#include "shell/tests/on_screen.h"

namespace {

class GameWidgets : public OnScreen {
protected:
    GameWidgets() { GameConstants::CURRENT_GAME = "SAS"; }
    ~GameWidgets() override
    {
        _game->Destroy();
        Time::Scale = 1;
    }

    template <class T>
    T& Add()
    {
        return _game->Add<T>();
    }
    static std::string Stored(std::initializer_list<const char*> keys)
    {
        std::string values;
        for (const char* key : keys)
            values += GameStore::Has(key) ? std::to_string(GameStore::GetInt(key)) : "-";
        return values;
    }
    static std::string StoredWays() { return Stored({"SASJOYSTICK_STATUS", "SASGYRO_STATUS", "SASTOUCH_STATUS"}); }

    Ref<Object> _game{&Make("Game", nullptr)};
};

}

TEST_F(GameWidgets, SoundSwitchesHoldForAllGamesAndTheNextStart)
{
    auto* audio = &Add<MiniGameAudioManager>();
    EXPECT_EQ(Stored({"MUSIC_STATUS", "SFX_STATUS"}), "00");
    SettingsPopup& popup = UIManager::LoadUI<SettingsPopup>(true);
    popup.Show(nullptr, false);
    EXPECT_FALSE(popup.Find("Popup/Panel/Steering")->IsShown());
    popup.Find<Button>("Popup/Panel/Switches/Music/Switch")->Click();
    EXPECT_FALSE(audio->GetMusicState());
    EXPECT_EQ(Stored({"MUSIC_STATUS", "SFX_STATUS"}), "10");

    audio->Owner().Destroy();
    Run(0.02f);
    _game = &Make("Game", nullptr);
    EXPECT_FALSE(Add<MiniGameAudioManager>().GetMusicState());
    popup.Show(nullptr);
    popup.Find<Button>("Popup/Panel/Switches/Music/Switch")->Click();
    EXPECT_TRUE(MiniGameAudioManager::instance()->GetMusicState());
}

TEST_F(GameWidgets, TheChildChoosesHowToSteer)
{
    auto& input = Add<CommonUserController>();
    input.SetActiveController(); // nothing chosen yet
    EXPECT_EQ(input.GetActiveController(), InputModes::Joystick);
    EXPECT_EQ(StoredWays(), "000");

    SettingsPopup& popup = UIManager::LoadUI<SettingsPopup>(true);
    std::string chosen;
    popup.Show(nullptr, [&] { chosen += "J"; }, [&] { chosen += "G"; }, [&] { chosen += "T"; });
    for (const auto& [way, stored, mode] : {std::tuple("Tilt", "010", InputModes::GYRO),
                                            {"Touch", "001", InputModes::Touch},
                                            {"Joystick", "100", InputModes::Joystick}}) {
        popup.Find<Button>(std::string("Popup/Panel/Steering/Ways/") + way)->Click();
        EXPECT_EQ(StoredWays(), stored);
        input.SetActiveController();
        EXPECT_EQ(input.GetActiveController(), mode);
        int on = 0;
        for (const auto* other : popup.Owner().GetAllBelow<ToggleSwitch>())
            on += other->IsOn();
        EXPECT_EQ(on, 1);
    }
    EXPECT_EQ(chosen, "GTJ");
}

TEST_F(GameWidgets, TheTutorialEndsInACountdownAndIsKnownNextTime)
{
    for (const bool isKnown : {false, true}) {
        _game = &Copy(*Packed("Games/Kit/Tutorial"), nullptr);
        auto& tutorial = *_game->Get<MiniGameTutorialManager>();
        Run(0.6f);
        if (!isKnown) {
            EXPECT_FALSE(_game->Find("CountDown")->IsShown());
            for (int step = 0; step < 3; ++step)
                tutorial.IncreaseCount();
            Run(0.6f);
        }
        EXPECT_TRUE(_game->Find("CountDown")->IsShown());
        Time::Scale = 0;
        Run(10); // as while a popup is open
        Time::Scale = 1;
        Run(4);
        EXPECT_FALSE(tutorial.IsDone);
        Run(1.2f);
        EXPECT_TRUE(tutorial.IsDone);
        EXPECT_EQ(Stored({"SASTutorial"}), "1");
        _game->Destroy();
        Run(0.02f);
    }
    _game = &Make("Game", nullptr);
}

TEST_F(GameWidgets, PopupsShowWhatWasReached)
{
    auto& best = UIManager::LoadUI<HighScorePopup>(true);
    int pressed = 0;
    best.Populate(90, 50, [&] { ++pressed; }, nullptr);
    EXPECT_EQ(best.Find<Text>("Popup/Panel/Best/Number")->Written(), "90");
    EXPECT_EQ(best.Find<Text>("Popup/Panel/Now/Number")->Written(), "50");
    best.OnPressRestartButton();
    best.OnPressCloseButton();
    best.DestroyGameObject();
    best.OnPressCloseButton(); // while it shrinks
    EXPECT_EQ(pressed, 1);

    auto& result = UIManager::LoadUI<CustomPopup>(true);
    result.Show(
        {._mood = CustomPopup::Sad, ._message = CustomPopup::TryAgain, ._showsStars = true, ._score = 7, ._stars = 2},
        nullptr, nullptr, nullptr);
    std::string shown;
    for (const char* part : {"Stars/Star2/Full", "Stars/Star3/Full", "Score", "Next", "TryAgain", "WellDone"})
        shown += result.Find(std::string("Popup/Panel/") + part)->IsShown() ? '+' : '-';
    EXPECT_EQ(shown, "+---+-");
}

TEST_F(GameWidgets, HeadersShowWhatHasAText)
{
    auto& header = UIManager::LoadUI<GameHeader>(true);
    header.Populate("", "5", nullptr, nullptr);
    EXPECT_FALSE(header.Find("Level")->IsShown());
    EXPECT_TRUE(header.Find("Coins")->IsShown());
    header.Populate(nullptr, nullptr);
    header.SetScore(1250);
    EXPECT_FALSE(header.Find("Coins")->IsShown());
    EXPECT_EQ(header.Find<Text>("Coins/Number")->Written(), "1250");
}

TEST_F(GameWidgets, ThreeTwoOneGo)
{
    std::string heard;
    CountDown& countDown = UIManager::LoadUI<CountDown>(true);
    countDown.Show(3, [&] { heard += "!"; });
    for (int i = 0; i < 4; ++i) {
        heard += countDown.Find<Text>("Number")->Written().substr(0, 1);
        Run(1.01f);
    }
    EXPECT_EQ(heard.substr(0, 3), "321");
    EXPECT_TRUE(heard.ends_with("!"));
}

TEST_F(GameWidgets, AButtonDoesWhatItWasToldLast)
{
    auto& button = Add<BaseSingleActionBehaviour>();
    std::string heard;
    button.OnPressMethod();
    for (const char* told : {"a", "b"}) {
        button.Show([&heard, told] { heard += told; });
        button.OnPressMethod();
    }
    EXPECT_EQ(heard, "ab");
}

TEST_F(GameWidgets, ChannelsTellHowLongAClipLasts)
{
    auto& audio = Add<MiniGameAudioManager>();
    Sound jump;
    jump.FromText("Games/Kit/made/jump");
    const Clip clip = jump;
    EXPECT_GT(clip.Seconds(), 0);
    EXPECT_EQ(audio.DurationOfPrimarySFXSound(clip), clip.Seconds());
    EXPECT_EQ(audio.DurationOfSecondarySFXSound(clip), clip.Seconds());
    EXPECT_FALSE(audio.IsPrimarySFXSoundPlaying() || audio.IsSecondarySFXSoundPlaying());
}

TEST(MiniGamePlayerTest, EveryGameHasItsContent)
{
    using enum MiniGameName;
    for (const auto& [game, id] : {std::pair(QirelAdventure, "GPZV01"),
                                   {HillDriving, "GPU2DC14"},
                                   {ColorSortPuzzle, "GPCSP16"},
                                   {BubbleShooterGame, "GP0017"},
                                   {OneTapSoccer, "GP0048"},
                                   {MiniGameName(0), ""},
                                   {MiniGameName(49), ""}})
        EXPECT_EQ(MiniGamePlayer::IdOf(game), id);
}
