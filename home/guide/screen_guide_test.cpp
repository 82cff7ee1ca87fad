#include "engine/sound/speaker.h"
#include "engine/ui/touching.h"
#include "home/guide/screen_guide.h"

namespace {

class Screens : public Touching {
protected:
    Screens()
    {
        Pack("Home", R"({ "rect": {}, "Image": {}, "Speaker": {}, "ScreenGuide": { "ways": [
            { "while": "NothingDone", "says": "sounds/voice_nothing_learnt" },
            { "says": "sounds/voice_home", "brief": "sounds/voice_lessons" } ] },
            "children": [ { "name": "NothingDone", "hidden": true } ] })");
        Pack("Games", R"({ "rect": {}, "Image": {}, "Speaker": { "sound": "sounds/voice_games" },
            "ScreenGuide": { "outOfSight": "Next:Show", "ways": [ {} ] }, "children": [
                { "name": "List", "rect": {}, "Image": {}, "ScrollView": { "content": "Cards" }, "children": [
                    { "name": "Cards", "rect": [2048, 4000] } ] },
                { "name": "Next", "hidden": true } ] })");
        Pack("Loading", R"({ "order": 1, "Canvas": {}, "children": [ { "rect": {}, "Image": {} } ] })");
    }
    Object& Open(std::string_view name)
    {
        if (_screen)
            _screen->DestroyNow();
        _screen = &Copy(*Packed(name), &_canvas);
        return *_screen;
    }
    /// Waits for two seconds and returns what the voice is saying, or "". Then stops the voice, as if the text were
    /// over.
    std::string Said() const
    {
        Frames(120);
        Speaker& voice = *_screen->Get<Speaker>();
        if (!voice.IsPlaying())
            return "";
        voice.Stop();
        for (const char* line : {"home", "lessons", "games", "nothing_learnt"})
            if (voice.GetClip() == Clip(Sound{Name("sounds/voice_" + std::string(line))}))
                return line;
        return "?";
    }

    Ref<Object> _screen;
};

}

TEST_F(Screens, GreetAChildOnceTheyAreSeenButNotWhenItComesBack)
{
    const Ref<Object> cover = &Copy(*Packed("Loading"), nullptr);
    Object& home = Open("Home");
    EXPECT_EQ(Said(), "") << "nobody sees it yet";
    cover->Hide();
    EXPECT_EQ(Said(), "home");
    home.Find("NothingDone")->Show();
    Frames(60);
    EXPECT_TRUE(home.Get<Speaker>()->IsPlaying());
    cover->Show();
    Frames(60);
    EXPECT_FALSE(home.Get<Speaker>()->IsPlaying()) << "not under a cover";
    cover->DestroyNow();
    EXPECT_EQ(Said(), "nothing_learnt") << "it was cut off";
    EXPECT_EQ(Said(), "");

    Open("Games");
    EXPECT_EQ(Said(), "games");
    Open("Games");
    EXPECT_EQ(Said(), "") << "it comes back from a game";
    Open("Home");
    EXPECT_EQ(Said(), "lessons") << "it knows the rest";
}

TEST_F(Screens, LeaveAListWhereTheChildHasScrolledUnlessItIsLost)
{
    for (const bool taps : {false, true}) {
        Open("Games");
        Frames(120);
        const Object& next = *_screen->Find("Next");
        Down({1000, 500});
        Move({1000, 900});
        Up();
        Frames(600);
        _screen->Get<ScreenGuide>()->GetHints();
        EXPECT_FALSE(next.IsShown());
        if (!taps)
            Frames(3600);
        for (int tap = 0; taps && tap < 3; ++tap)
            Tap({1000, 500});
        _screen->Get<ScreenGuide>()->GetHints();
        EXPECT_TRUE(next.IsShown()) << taps;
    }
}
