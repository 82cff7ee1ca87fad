#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/tests/playing_pages.h"
#include "activities/page/numbers/calculator.h"
#include "activities/page/numbers/ring_stacking.h"
#include "content/hints/hint_manager.h"
#include "engine/motion/animator.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/image.h"

using namespace numbers;

namespace {

class Numbers : public PlayingPages {
protected:
    static std::string Says(std::string_view path) { return std::string(Seen(path).Get<Text>()->Written()); }
    static int Number(std::string_view path) { return std::stoi(Says(path)); }
    static void WaitForNextPage()
    {
        const int page = The<PagedActivity>().pageNum;
        WaitUntil([page] { return The<PagedActivity>().pageNum != page; });
    }
    static void Type(const std::string& digits)
    {
        for (const char digit : digits)
            Tap(std::string("Key") + digit);
    }
};

}

TEST_F(Numbers, OnlyTheKeyOfTheResultAnswersAnEquation)
{
    OpenAsHomework("Equations_1");
    for (const int result : {2, 3, 1, 5, 4, 8, 6, 10}) {
        Tap("Key9");
        EXPECT_EQ(Says("Answer"), "");
        Tap("Key" + std::to_string(result));
        Tap("Key7");
        EXPECT_EQ(Number("Answer"), result);
        Look("equations");
        WaitForNextPage();
    }
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("Equations_1"));
}

TEST_F(Numbers, TheHandStaysAwayWhenTheResultIsFoundAfterThreeMistakes)
{
    Open("Equations_1");
    for (const bool isFound : {false, true}) {
        for (int mistake = 1; mistake <= 3; ++mistake)
            Tap("Key9");
        if (isFound)
            Tap("Key2");
        Wait(1);
        EXPECT_EQ(HintManager::instance()->Hand()->IsShown(), !isFound);
    }
}

TEST_F(Numbers, CalculatorsTakeTwoDigitsAndLightThreeStars)
{
    for (const auto& [content, sign] : {std::pair{"CalculatorSum_1", 1}, {"CalculatorSub_1", -1}}) {
        Open(content);
        Type("0789");
        EXPECT_EQ(Says("Answer"), "78");
        Look(content);
        Tap("Enter");
        Wait(0.6);
        EXPECT_EQ(Says("Answer"), "");
        for (int mistake = 2; mistake <= 3; ++mistake) {
            EXPECT_EQ(Seen("Mouth").Get<Animator>()->Number("num"), 0);
            Type("99");
            Tap("Enter");
            Wait(1);
        }
        EXPECT_GT(Seen("Mouth").Get<Animator>()->Number("num"), 0) << "its friend says the result";
        for (int page = 1; page <= 8; ++page) {
            const int result = Number("First") + sign * Number("Second");
            EXPECT_TRUE(result >= 1 && result <= 10) << result;
            Type(std::to_string(result));
            Tap("Enter");
            Tap("Enter");
            EXPECT_EQ(The<PageStars>().LitCount(), 1 + (page >= 4) + (page >= 8));
            WaitForNextPage();
        }
        ExpectEnding();
    }
}

TEST_F(Numbers, TheMouthEatsOneTwoAndThreeInThatOrder)
{
    Open("Feeding_1");
    Drag(Seen("Food2"), Seen("Mouth"));
    Drag(Seen("Food0"), Seen("Food1"));
    EXPECT_FALSE(Shows("Eaten/apple") || Shows("Eaten/carrot") || Shows("Bite"));
    for (int kind = 0; kind < 3; ++kind) {
        for (int count = 1; count <= kind + 1; ++count) {
            Drag(Seen("Food" + std::to_string(kind)), Seen("Mouth"));
            EXPECT_EQ(Number("Count"), count);
        }
        if (kind == 1) {
            Wait(2.5);
            Look("feeding");
        }
    }
    ExpectEnding();
}

TEST_F(Numbers, OneBallRollsAtATime)
{
    Open("Balls_1");
    for (int ball = 1; ball <= 10; ++ball) {
        WaitUntil([] { return Seen("Press").Get<Button>()->IsUsable(); });
        Tap("Press");
        Wait(3.5);
        Tap("Press");
        EXPECT_EQ(Number("Count"), ball);
        if (ball == 6)
            Look("balls");
    }
    Wait(3);
    const Object& last = Seen("Rolling").Child(9);
    EXPECT_EQ(last.GetBelow<Text>()->Written(), "10");
    EXPECT_LT(Distance(last.WorldPosition(), Seen("Places").Child(9).WorldPosition()), 1);
    ExpectEnding();
}

TEST_F(Numbers, FiftyFiveRingsAreStackedInOrder)
{
    Open("Rings_1");
    Drag(Seen("Column1/Heap"), Seen("Column1/Pole"));
    Drag(Seen("Column0/Heap"), Seen("Column2/Pole"));
    for (int number = 1; number <= 10; ++number) {
        WaitUntil([number] { return The<Game9Template>().CurrentIndex() == number - 1; });
        const std::string column = "Column" + std::to_string(number - 1);
        const auto& pole = *Seen(column + "/Pole").Get<Game9Placement>();
        EXPECT_EQ(pole.Count(), 0);
        EXPECT_EQ(Shows("Column0"), number <= 5);
        for (int ring = 0; ring < number; ++ring)
            Drag(Seen(column + "/Heap"), pole.Owner());
        Wait(0.6);
        EXPECT_EQ(pole.Count(), number);
        if (number == 9)
            Look("rings");
    }
    ExpectEnding();
}

TEST_F(Numbers, QuitLeadsFromATopicToTheMenuAndFromThereOut)
{
    Open("Topics_1");
    Look("topics");
    Tap("Topic1");
    Wait(1);
    EXPECT_TRUE(Shows("Shapes_1"));
    Tap("QuitButton");
    EXPECT_FALSE(Shows("Shapes_1"));
    Tap("QuitButton");
    WaitUntil([] { return !Shows("Topic1"); });
}

TEST_F(Numbers, ASingleTopicHasNoMenu)
{
    OpenAsHomework("Topics_2");
    Wait(0.5);
    EXPECT_TRUE(Shows("Colours_1") && !Shows("Topic1"));
    Tap("QuitButton");
    WaitUntil([] { return Shows("Content 0"); });
}

TEST_F(Numbers, ATopicThatIsPlayedToItsEndCompletesTheMenu)
{
    OpenAsHomework("Topics_1");
    Tap("Topic0");
    Wait(1.5);
    Tap("QuitButton"); // in the middle of its hint
    Tap("Topic2");
    for (int page = 0; page < 5; ++page) {
        Wait(0.5);
        for (const Ref<Image>& picture : The<PageTemplateManager>().images)
            Drag(picture->Owner(), The<AnswerInfo>().Owner());
        WaitUntil([page] { return The<PagedActivity>().pageNum != page + 1; });
    }
    Tap("QuitButton"); // does nothing: the button is grey during the ending
    ExpectEnding();
    EXPECT_TRUE(IsDoneAtSchool("Topics_1"));
}
