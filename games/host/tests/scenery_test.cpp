#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/sound/sound_group.h"
#include "engine/sound/speaker.h"
#include "engine/ui/image.h"
#include "games/host/scenery/effects.h"
#include "games/host/scenery/pieces.h"
#include "games/host/scenery/time_tracker.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_store.h"
#include "shell/language/localized_text.h"
#include "shell/tests/on_screen.h"

namespace {

class Scenery : public OnScreen {
protected:
    ~Scenery() override
    {
        _game->DestroyNow();
        if (MiniGameAudioManager* audio = MiniGameAudioManager::instance())
            audio->Owner().DestroyNow();
        Time::Scale = 1;
    }
    Object& Add(std::string_view data)
    {
        Pack("Test/Scenery", data);
        return Copy(*Packed("Test/Scenery"), _game.Get());
    }

    Ref<Object> _game{&Make("Game", nullptr)};
};

}

TEST_F(Scenery, TheTrackGrowsAheadOfThePlayer)
{
    Object& track = Add(R"({ "RandomTiles": { "tiles": ["Kinds/First", "Kinds/Other"], "playerTransform": "Player" },
        "children": [ { "name": "Player" },
                      { "name": "Kinds", "hidden": true, "children": [ { "name": "First" }, { "name": "Other" } ] } ] })");
    const auto places = [&] {
        std::vector<float> found;
        for (size_t i = 2; i < track.ChildCount(); ++i)
            found.push_back(track.Child(i).WorldPosition()._z);
        return found;
    };
    Run(0.02f);
    EXPECT_EQ(places(), (std::vector<float>{0, 50, 100, 150}));
    EXPECT_EQ(track.Child(2).NameText(), "First");
    for (const auto& [player, first] : {std::pair(50.0f, 0.0f), {51.0f, 50.0f}, {99.0f, 50.0f}}) {
        track.Find("Player")->SetWorldPosition({0, 0, player});
        Run(0.1f);
        EXPECT_EQ(places().size(), 4u);
        EXPECT_EQ(places().front(), first);
    }
}

TEST_F(Scenery, EachLetterStaysForThreeSteps)
{
    Object& letters = Add(R"({
        "AlphabetController": { "Alphabets": ["pictures/blue-heart", "pictures/green-book"],
            "AlphabetSounds": ["Games/Kit/made/jump", "Games/Kit/made/fall"], "ALphabet": "Letter" },
        "children": [ { "name": "Letter", "Speaker": {}, "children": [ { "Sprite": {} } ] } ] })");
    auto& controller = *letters.Get<AlphabetController>();
    Run(0.02f);
    const auto shown = [&] {
        return std::string(controller.GenerateAlphabet()->GetBelow<Sprite>()->GetPicture().ToText());
    };
    std::string seen;
    for (int step = 0; step < 12; ++step, controller.CountStep())
        seen += shown().find("heart") != std::string::npos ? 'a' : 'b';
    EXPECT_EQ(seen.substr(0, 8), "aabbbbbb") << "it had taken a step when it began";
}

TEST_F(Scenery, TheSwitchInWordsIsKeptAndEndsWithItsGame)
{
    const auto volume = [] { return GameAudio().Get<SoundGroup>()->Volume(); };
    GameAudio();
    for (const auto& [before, after] : {std::pair(1, 0), {0, 1}}) {
        Object& game = Add(R"({ "SoundCheck": { "soundText": "." }, "Text": {} })");
        Run(0.02f);
        EXPECT_EQ(volume(), float(before));
        EXPECT_EQ(game.Get<Text>()->Written(), Localized(before ? "SOUND: ON" : "SOUND: OFF"));
        game.Get<SoundCheck>()->VolumeChange();
        EXPECT_EQ(volume(), float(after));
        EXPECT_EQ(GameStore::GetInt("Sound"), after);
        game.DestroyNow();
        EXPECT_EQ(volume(), 1);
    }
}

TEST_F(Scenery, OneLevelBelongsToTheCommonDifficulty)
{
    const Object& game = Add(R"({ "LaunchGame": { "levels": ["Easy", "Hard"] },
        "children": [ { "name": "Easy", "hidden": true }, { "name": "Hard", "hidden": true } ] })");
    Run(0.02f);
    EXPECT_TRUE(game.Find("Easy")->IsOn());
    EXPECT_FALSE(game.Find("Hard")->IsOn());
}

TEST_F(Scenery, SmallMovementsFollowGameTime)
{
    const Object& floats = Add(R"({ "Floater": { "axis": "Vertical", "delay": 0.5 } })");
    const Object& swaps = Add(R"({ "Image": {}, "SpriteSwapper": { "imageComponent": ".",
        "from": "pictures/blue-heart", "to": "pictures/green-book" } })");
    Object& fades = Add(R"({ "Image": {}, "FadeInFadeOut": { "FadeTime": 20 } })");

    Run(0.4f);
    EXPECT_EQ(floats.Position()._y, 0);
    const Texture first = swaps.Get<Image>()->Shown();
    Run(1);
    EXPECT_NE(floats.Position()._y, 0);
    EXPECT_FALSE(swaps.Get<Image>()->Shown() == first);
    EXPECT_LT(fades.Get<Image>()->Opacity(), 0.001f);
    fades.Get<FadeInFadeOut>()->FadeIn();
    Run(1);
    EXPECT_GT(fades.Get<Image>()->Opacity(), 0.999f);

    Time::Scale = 0;
    const float height = floats.Position()._y;
    const Texture last = swaps.Get<Image>()->Shown();
    Run(1);
    EXPECT_EQ(floats.Position()._y, height);
    EXPECT_TRUE(swaps.Get<Image>()->Shown() == last);
}

TEST_F(Scenery, TheTrackerShowsItsLastFiveMinutes)
{
    Object& clock = Add(R"({ "TimeTracker": { "TimeLimit": 5.05, "Timer": "Timer", "TimerText": "Timer" },
        "children": [ { "name": "Timer", "place": [0, 80], "Text": {} } ] })");
    const Object& timer = *clock.Find("Timer");
    Run(1);
    EXPECT_EQ(timer.Get<Text>()->Written(), "");
    Run(4);
    EXPECT_EQ(timer.Position()._y, 0);
    EXPECT_EQ(timer.Get<Text>()->Written(), "4:58");
    auto& tracker = *clock.Get<TimeTracker>();
    tracker.TimeRemaining = 5.5f;
    Run(0.1f);
    EXPECT_EQ(timer.Get<Text>()->Written(), "0:05");
    Run(6);
    EXPECT_TRUE(tracker.TImeUP);
}
