#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/common/tweener/transform_tweener.h"
#include "activities/page/taps/alphabet_pages.h"
#include "activities/page/taps/emoji_balloons.h"
#include "activities/page/taps/flash_cards.h"
#include "content/hints/hint_manager.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/data.h"
#include "engine/storage/files.h"
#include "engine/text/text.h"
#include <map>
#include <set>

using namespace taps;

namespace {

class Taps : public PlayingPages {
protected:
    static std::string_view Says(std::string_view path) { return Seen(path).Get<Text>()->Written(); }
    static void Touch(const Object& thing) { Hand::Tap(Hand::Middle(thing)); }
    static void WaitForNextPage()
    {
        const int page = The<PagedActivity>().pageNum;
        WaitUntil([page] { return The<PagedActivity>().pageNum != page; });
    }
    static const Object* BalloonInReach()
    {
        for (const Emojiballoon_moveManager& balloon : All<Emojiballoon_moveManager>())
            if (const float y = balloon.Owner().WorldPosition()._y; y > 200 && y < 1200)
                return &balloon.Owner();
        return nullptr;
    }
};

}

TEST_F(Taps, TwoSetsOfBalloonsArePoppedOneAtATime)
{
    OpenAsHomework("Feelings_1");
    Wait(16); // all have gone by once
    Look("feelings");
    for (int popped = 1; popped <= 12; ++popped) {
        WaitUntil([] { return BalloonInReach() != nullptr; });
        Touch(*BalloonInReach());
        if (const Object* next = BalloonInReach())
            Touch(*next);
        EXPECT_EQ(Says("Score"), std::to_string(popped));
        Wait(1);
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("Feelings_1"));
}

TEST_F(Taps, BalloonsEndWithTheTime)
{
    OpenAsHomework("Feelings_1");
    Wait(100);
    EXPECT_FALSE(PageActivity::Instance->HasWon()) << "nothing was done";
    WaitUntil([] { return BalloonInReach() != nullptr; });
    Touch(*BalloonInReach());
    Wait(60);
    EXPECT_TRUE(Says("Time").starts_with("00:2"));
    ExpectEnding();
}

TEST_F(Taps, TheDifferentPictureStandsElsewhereInEachRow)
{
    Open("Different_1");
    for (int page = 0; page < 5; ++page) {
        std::set<float> places;
        for (const std::string row : {"Row0", "Row1", "Row2"}) {
            Tap(row + "/Item1");
            Wait(0.5);
            WaitUntil([] { return !AudioManager::instance()->IsVoPlaying(); });
            if (row == "Row2")
                Look("different");
            Tap(row + "/Item0");
            Tap(row + "/Item0");
            places.insert(Seen(row + "/Item0").Position()._x);
        }
        EXPECT_EQ(places.size(), 3u);
        EXPECT_EQ(The<ActivityPage>().currentAnsCount, 3);
        WaitForNextPage();
    }
    ExpectEnding();
}

TEST_F(Taps, TheHandShowsTheDifferentPictureAfterThreeWrongOnes)
{
    Open("Different_1");
    for (const char* wrong : {"Item1", "Item2", "Item3"}) {
        EXPECT_FALSE(HintManager::instance()->Hand()->IsShown());
        Tap(std::string("Row1/") + wrong);
        Wait(0.5);
    }
    Wait(1);
    const Point hand = HintManager::instance()->Hand()->Owner().WorldPosition().Flat();
    EXPECT_LT(Distance(hand, Hand::Middle(Seen("Row1/Item0"))), 10);
}

TEST_F(Taps, EachLetterIsHiddenFourTimesAndNeverSideBySide)
{
    Open("Alphabet_2");
    for (int page = 0; page < 7; ++page) {
        Wait(0.3);
        std::vector<int> found;
        for (int n = 0; n < 21 && found.size() < 4; ++n) {
            const std::string circle = "Circle" + std::to_string(n);
            if (Says(circle + "/Letter") == Says("Big")) {
                EXPECT_TRUE(found.empty() || found.back() < n - 1);
                found.push_back(n);
            }
            Tap(circle);
        }
        EXPECT_EQ(found.size(), 4u);
        Look("alphabet");
        WaitForNextPage();
    }
    EXPECT_EQ(The<PageStars>().LitCount(), 3);
    ExpectEnding();
}

TEST_F(Taps, ALetterPageHidesTheHeaderOfTheScreenAroundIt)
{
    Open("Alphabet_2");
    Object& around = Make("Around", nullptr);
    auto& activity = The<AlphabetTemplateManager>();
    activity.Owner().SetParent(&around, Keep::World);
    const Object& header = Make("HeaderForMAContent", &around);
    activity.LoadShapePage();
    EXPECT_FALSE(header.IsOn());
}

TEST_F(Taps, FlashCardsEndOnceWhenAllHaveBeenTurned)
{
    Open("FlashCards_1");
    const Object& cards = Seen("Cards");
    for (size_t card = 0; card < 6; ++card)
        Touch(cards.Child(card));
    Wait(1);
    Touch(cards.Child(0)); // turns the card back; the card still counts as turned
    Wait(4);
    Look("flash");
    EXPECT_FALSE(The<PageActivity>().HasWon());
    Touch(cards.Child(6));
    Touch(cards.Child(7));
    ExpectEnding();
}

TEST_F(Taps, FlashCardsCanBeDealt)
{
    const Object* packed = Pack("Dealt", R"({ "use": "Activities/taps/made/FlashCards_1",
        "taps.FlashTemplate": { "cardsContainer": null, "Panel_RunTimeElementsParent": "Pages", "dest": "Cards",
            "CardsOnCorner": "Corner", "MiddleCards": "Middle" },
        "children": [ { "name": "Corner" }, { "name": "Middle" } ] })");
    Object& scene = Copy(*packed, nullptr);
    Wait(0.1);
    Hand::Tap({1, 1}); // an activity can't be won before the child has touched anything
    for (size_t card = 1; card <= 8; ++card) {
        scene.Get<FlashTemplate>()->LoadLetterPage();
        EXPECT_EQ(scene.Find("Pages")->ChildCount(), card);
        EXPECT_EQ(scene.Find("Corner")->IsOn(), card >= 5);
        EXPECT_EQ(scene.Find("Middle")->IsOn(), card < 8);
    }
    scene.Get<FlashTemplate>()->LoadLetterPage();
    EXPECT_TRUE(scene.Get<FlashTemplate>()->HasWon());
    scene.Destroy();
}

TEST_F(Taps, PairsStayOpenAndOthersTurnBack)
{
    Open("MemoryCards_1");
    for (int page = 0; page < 3; ++page) {
        const Object& cards = Seen("Cards");
        std::map<std::string_view, std::vector<const Object*>> pairs;
        for (size_t card = 0; card < cards.ChildCount(); ++card)
            pairs[cards.Child(card).NameText()].push_back(&cards.Child(card));
        const Object &one = *pairs.begin()->second[0], &other = *pairs.rbegin()->second[0];
        Touch(one); // too early
        Wait(7);
        EXPECT_FALSE(one.Child(0).IsOn());
        Touch(one);
        Touch(other);
        Wait(1);
        Look("memory");
        EXPECT_TRUE(one.Child(0).IsOn() && other.Child(0).IsOn());
        Wait(2.2);
        EXPECT_FALSE(one.Child(0).IsOn() || other.Child(0).IsOn());
        for (const auto& [name, pair] : pairs) {
            Touch(*pair[0]);
            Touch(*pair[1]);
            Wait(1.6);
        }
        EXPECT_EQ(The<PageStars>().LitCount(), page == 0 ? 2 : 3);
        WaitForNextPage();
    }
    ExpectEnding();
}

TEST_F(Taps, EachPagePrintsItsOwnWorksheet)
{
    for (const auto& [content, sheet] : {std::pair{"Different_1", "different_1"}, {"Alphabet_2", "letter_dal"}}) {
        Open(content);
        Tap("PrintButton");
        WaitUntil([file = DataFolder() + "Printed/" + sheet + ".pdf"] { return Files::Exists(file); });
        Tap("Back");
        WaitUntil([] { return !Shows("PrintButton"); });
        Wait(1);
    }
}
