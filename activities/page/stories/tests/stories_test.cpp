#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/stories/directions.h"
#include "activities/page/stories/near_far.h"
#include "activities/page/stories/supermarket.h"
#include "activities/page/stories/watch_manager.h"
#include "core/audio/audio_manager.h"
#include "engine/draw/graphic.h"
#include "engine/motion/animator.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include <cmath>

using namespace stories;

namespace {

class Stories : public PlayingPages {
protected:
    static std::string Numbered(const char* name, int number) { return name + std::to_string(number); }
    static bool CanBeTapped(const std::string& path)
    {
        return Shows(path) && Seen(path).Get<Graphic>()->_takesTouches && Seen(path).Get<Button>()->IsUsable();
    }
    static void TapWhenOffered(const std::string& path)
    {
        WaitUntil([&] { return CanBeTapped(path); });
        Tap(path);
    }
};

}

TEST_F(Stories, TheOwlGoesOnlyWhereItIsInvited)
{
    OpenAsHomework("NearFar_1");
    Tap("Place3");
    Tap("Cloud0");
    EXPECT_FALSE(Shows("Place3/Owl"));
    for (int place = 0; place < 6; ++place) {
        TapWhenOffered(Numbered("Place", place));
        EXPECT_TRUE(Shows(Numbered("Place", place) + "/Owl"));
        EXPECT_EQ(The<PageStars>().LitCount(), place / 2);
        Wait(1);
        if (place != 2)
            continue;
        Look("near");
        The<NearFar_Character>().GoIdle();
        Wait(0.1);
        EXPECT_EQ(Seen("Owl/Body").Get<Animator>()->State().Text(), "Idle");
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("NearFar_1"));
}

TEST_F(Stories, TheCatIsFollowedOutsideAndInside)
{
    for (const std::string content : {"Directions_1", "Directions_2"}) {
        Open(content);
        for (const std::string screen : {"Outside/", "Inside/"})
            for (int arrow = 0; arrow < (content == "Directions_2" && screen == "Outside/" ? 5 : 4); ++arrow) {
                if (arrow == 4)
                    WaitUntil([] { return Shows("Peeping"); });
                TapWhenOffered(screen + Numbered("Arrows/Arrow", arrow));
                EXPECT_TRUE(Shows(screen + Numbered("Cats/Cat", arrow)));
                Wait(0.3);
                if (arrow % 4 == 0)
                    Look(content + screen[0] + std::to_string(arrow));
                if (arrow != 0)
                    continue;
                const auto talks = [cat = Seen(screen + "Cats/Cat0").Get<Animator>()] { return cat->Bool("Talk"); };
                EXPECT_TRUE(talks());
                WaitUntil([&] { return !talks(); });
                EXPECT_TRUE(Shows(screen + "Cats/Cat0")) << "it leaves only when it has said everything";
            }
        ExpectEnding();
    }
}

TEST_F(Stories, OnlyTheArrowToTheCatCallsTheNext)
{
    Open("Directions_3");
    Tap("Arrow1");                                       // there is no cat yet
    The<DirectionsTemplate_Selection>().PlayBackAudio(); // nor a recording
    for (int cat = 0; cat < 4; ++cat) {
        TapWhenOffered(Numbered("Arrow", 3 - cat));
        Wait(4);
        Tap(Numbered("Arrow", 3 - cat));
        Look("selection");
        Wait(2);
        EXPECT_TRUE(Shows(Numbered("Cat", cat)));
        Tap(Numbered("Arrow", cat));
    }
    ExpectEnding();
}

TEST_F(Stories, MidnightWaitsForSixOtherHours)
{
    Open("Clock_1");
    EXPECT_FALSE(CanBeTapped("Hour3"));
    int taps = 0;
    for (const int hour : {0, 9, 3, 1, 2, 4, 12, 5, 6, 7, 10, 11, 8}) {
        WaitUntil([&] { return CanBeTapped(Numbered("Hour", hour)); });
        EXPECT_EQ(CanBeTapped("Hour12"), taps++ == 6);
        Tap(Numbered("Hour", hour));
        The<WatchManager>().PlaySFX(Clip::FromFile("assets/sounds/tap.ogg"));
        The<WatchManager>().SetMouthAnimationTrigger("celeb");
        The<WatchManager>().SetEyeAnimationTrigger("celeb");
        Wait(2.1);
        EXPECT_NEAR(std::remainder(Seen("Hand").Angles()._z + 30.f * float(hour), 360), 0, 0.1);
        EXPECT_EQ(Seen("evening").Get<Graphic>()->Opacity(), hour >= 8);
        if (hour == 9)
            Look("clock");
    }
    ExpectEnding();
}

TEST_F(Stories, TheListLeadsThroughTheShop)
{
    Open("Supermarket_1");
    for (const std::string thing : {"Wish0", "milk", "Wish1", "bread", "Wish2", "carrot", "apple"}) {
        Tap("cheese"); // it isn't on the list
        TapWhenOffered(thing);
    }
    Wait(2);
    Look("list");
    EXPECT_EQ(The<BoyCtrl>().CartCount(), 4u);
    TapWhenOffered("Till");
    ExpectEnding();
}

TEST_F(Stories, ALongOneWithManyPausesIsToldToItsEnd)
{
    Open("Supermarket_1");
    SupermarketTemplate& story = The<SupermarketTemplate>();
    WaitUntil([] { return CanBeTapped("Wish0"); });
    story.Rest(&Seen("Wish0"));
    for (int line = 0; line < 20; ++line) {
        story.PlayMenuItemVO(0);
        WaitUntil([] { return AudioManager::instance()->IsVoPlaying(); });
        WaitUntil([] { return !AudioManager::instance()->IsVoPlaying(); });
        Tap("cheese"); // an impatient child
    }
    EXPECT_FALSE(Shows("OneButtonPopup"));
}

TEST_F(Stories, TheEleventhThingClosesTheShelves)
{
    Open("Supermarket_2");
    TapWhenOffered("Sign1");
    EXPECT_TRUE(AudioManager::instance()->IsPrimarySFXSoundPlaying()) << "a tap is answered before he is there";
    for (const std::string thing : {"milk", "cheese", "butter", "egg", "Sign0", "apple", "Sign2", "bread", "cake",
                                    "pie", "honey", "Sign0", "banana"})
        TapWhenOffered(thing);
    EXPECT_FALSE(CanBeTapped("Sign1") || CanBeTapped("Sign2") || CanBeTapped("Till"));
    Wait(1);
    Look("cart");
    Tap("carrot");
    EXPECT_FALSE(CanBeTapped("grapes"));
    TapWhenOffered("Till");
    ExpectEnding();
}

TEST_F(Stories, AnotherShopperGoesOnWithTheSameCart)
{
    Open("Supermarket_2");
    for (const std::string thing : {"Sign1", "milk", "cheese", "butter", "egg"})
        TapWhenOffered(thing);
    BoyCtrl& boy = The<BoyCtrl>();
    BoyCtrl& other = *Copy(boy.Owner(), boy.Owner().Parent()).Get<BoyCtrl>();
    The<SupermarketStory>().SwapCharacter(&other);
    EXPECT_FALSE(boy.Owner().IsOn());
    for (const std::string thing : {"Sign2", "bread", "cake", "pie", "honey", "Sign0", "apple"})
        TapWhenOffered(thing);
    The<SupermarketStory>().SwapCharacter(&boy);
    EXPECT_TRUE(Shows("Slot8") && !Shows("Slot9"));
    for (const std::string thing : {"banana", "carrot", "Till"})
        TapWhenOffered(thing);
    ExpectEnding();
}
