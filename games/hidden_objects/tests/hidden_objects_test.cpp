#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/hidden_objects/hog_game_controller.h"
#include "games/host/testing/hosted.h"
#include <cmath>

using namespace hidden_objects;

class HiddenObjects : public Hosted {
protected:
    HiddenObjects() : Hosted("Games/hidden_objects/HiddenObjects")
    {
        OpenPath();
        StartGame();
    }
    void SkipTutorial()
    {
        GameStore::Set("HOGTutorial", 1);
        Play();
        while (Attic().ToFind().empty())
            Run(0.1f);
    }
    static HOGGameController& Attic() { return *FirstInScene<HOGGameController>(); }
    static Object& Area() { return *Attic().Find("Rug/Area"); }
    static size_t FindAll()
    {
        const size_t count = Attic().ToFind().size();
        for (size_t n = 0; n < count; ++n)
            Hand::Tap(Hand::Middle(Attic().ToFind().back()->Owner()));
        return count;
    }
};

TEST_F(HiddenObjects, TheTutorialPointsAtWhatIsWantedWhileTheLastRugStillFalls)
{
    Run(1);
    Look("splash");
    Play();
    for (int step = 0; step < 3; ++step) {
        Run(1.2f);
        ASSERT_EQ(Attic().ToFind().size(), 1u);
        EXPECT_LT(Length(Hand::Middle(*Attic().Find("Hint")) - Hand::Middle(Attic().ToFind()[0]->Owner())), 1);
        Run(step == 1 ? 60 : 0.1f);
        Look("tutorial" + std::to_string(step));
        FindAll();
    }
    Run(5);
    EXPECT_EQ(Area().ChildCount(), 0u) << "nothing is laid during the countdown";
    EXPECT_EQ(Attic().timeLeft, 30);
    Run(3);
    EXPECT_LT(Attic().timeLeft, 30);
    EXPECT_EQ(GameStore::GetInt("HOGTutorial"), 1);
}

TEST_F(HiddenObjects, CareGoesOnToFullerRugsUntilTheChildStopsLooking)
{
    SkipTutorial();
    size_t before = 0;
    for (int stage = 1, score = 0; stage <= 10; ++stage) {
        Run(3);
        Look("stage" + std::to_string(stage));
        const auto wanted = Attic().ToFind()[0]->Find<Image>("Picture")->_picture._file;
        const auto all = Area().GetAllBelow<Image>();
        const auto alike = std::ranges::count_if(all, [&](const Image* one) { return one->_picture._file == wanted; });
        EXPECT_GE(all.size() - size_t(alike), std::exchange(before, all.size() - size_t(alike)));
        const size_t found = FindAll();
        EXPECT_EQ(found, size_t(alike));
        EXPECT_GE(found, stage > 4 ? 3u : stage > 2 ? 2u : 1u);
        EXPECT_EQ(Attic().totalScore, score += int(std::nearbyint(Attic().timeLeft)) * stage);
        Run(1);
        Look("won");
        Run(1.6f);
    }
    Run(14);
    EXPECT_FALSE(Attic().Find("Hint")->IsShown());
    Run(1.2f);
    EXPECT_TRUE(Attic().Find("Hint")->IsShown());
    const int score = Attic().totalScore;
    Run(60);
    EXPECT_TRUE(Reachable("Restart"));
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, score);
}

TEST_F(HiddenObjects, AWrongTapCostsASecondAndARestCostsNone)
{
    SkipTutorial();
    Touch("Rest");
    Run(40);
    FindAll(); // finds nothing, because the options screen covers the rug
    Touch("Resume");
    for (int taps = 0; taps < 28; ++taps)
        Hand::Tap(Hand::PlaceOf(*Attic().Find("Rug"), {1005, 0, 0}));
    EXPECT_NEAR(Attic().timeLeft, 1, 0.9f);
    Hand::Tap(Hand::PlaceOf(*Attic().Find("Rug"), {1005, 0, 0}));
    Run(2);
    EXPECT_TRUE(Reachable("Restart"));
    EXPECT_EQ(Attic().totalScore, 0);
}

TEST_F(HiddenObjects, ASpeakerStaysOffUntilItsButtonIsTappedAgain)
{
    const Object* button = Pack("Games/hidden_objects/Button", R"({ "rect": [400, 400], "Canvas": {}, "Shape": {},
        "hidden_objects.HOGToggleSound": { "soundObject": "Radio" },
        "children": [ { "name": "Radio", "Speaker": { "sound": "sounds/coin" } } ] })");
    for (const bool isOn : {false, false, true}) {
        Object& copy = Copy(*button, &Game().Owner());
        const Speaker& radio = *copy.Find<Speaker>("Radio");
        if (radio.Volume() == 1 || isOn)
            copy.Send("ToggleSound");
        EXPECT_EQ(radio.Volume(), isOn ? 1 : 0);
        EXPECT_EQ(copy.Get<Graphic>()->Opacity(), isOn ? 1 : 0.5f);
        copy.Send("StartSound");
        EXPECT_TRUE(radio.IsPlaying());
        copy.Destroy();
    }
}

TEST_F(HiddenObjects, WithoutIconsALineSaysWhatToFind)
{
    Play();
    const Text& sign = *Attic().Find<Text>("Sign/Word");
    Run(0.5f);
    EXPECT_EQ(sign.GetText().find(':'), std::string::npos);
    Attic().showIconsOnTop = false;
    FindAll();
    Run(2);
    Look("line");
    EXPECT_NE(sign.GetText().find(':'), std::string::npos) << "it stands between the verb and the thing";
    EXPECT_EQ(Attic().Find("Sign/Icons")->Child(0).Scale()._x, 0);
}
