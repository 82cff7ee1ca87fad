// A child's first week on an empty device, all by finger.
#include "engine/text/text.h"
#include "tests/walks/learning.h"
#include <sstream>

namespace {

using BackendResponse::DeliverableStatus;

class FirstWeek : public Learning {
protected:
    void AskAParent()
    {
        constexpr std::string_view Numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};
        std::istringstream asked{std::string(Onlooker::Find("Question")->Get<Text>()->Written())};
        for (std::string word; std::getline(asked, word, '-');)
            Do({fmt::format("tap \"{}\"", std::ranges::find(Numbers, word) - Numbers + 1)});
    }
};

TEST_F(FirstWeek, BaselineTwoLettersABookAWorksheetAndAGameUntilTheTimeIsUp)
{
    Do({"until Ways showing", "wait 0.1", "tap Field", "type LAYLA0000001", "tap Enter", "until Begin showing",
        "wait 2", "tap Begin"});
    LearnUntil("TopStars", "Assessment_1");
    Do({"wait 3"});
    Look("home");

    for (const char* lesson : {"Lesson_alif", "Lesson_ba"}) {
        Learn(lesson);
        Do({"tap Back"});
        EXPECT_EQ(StatusOf(lesson), DeliverableStatus::FINISHED);
    }

    OpenFirstCard();
    Do({"until \"Content 0\" showing", "wait 2", "tap \"Content 0\"", "until Listen showing", "wait 1.5",
        "tap Listen"});
    for (int leaf = 0; leaf < 7; ++leaf)
        Do({"wait 8", "drag Book/LeftPage to Book/RightPage"});
    Do({"wait 1", "tap Like", "tap Read", "until \"Content 1\" showing", "wait 4", "tap Back"});
    EXPECT_EQ(_school.School().KeptOf(Layla)._tasks["GRBook_1"]._contents["InteractiveEbooks_4"]._status,
              ContentProgress::COMPLETED);

    Do({"until TopStars showing", "until LoadingUI gone", "wait 3"});
    Do({"tap Card#2", "until Question showing", "wait 1"});
    AskAParent();
    Do({"wait 3"});
    EXPECT_EQ(StatusOf("Worksheet_alif"), DeliverableStatus::FINISHED);

    const std::string game = "Games/Path/Way/Term1/Game1";
    Do({"tap Play", "until " + game + " showing", "until LoadingUI gone", "wait 1", "tap " + game,
        "until SplashHeader showing", "wait 1", "tap Start"});
    Do({"wait 1190", "expect TimeOutPopup gone", "until TimeOutPopup showing", "wait 1", "tap Ok",
        "until " + game + " showing", "wait 3"});
    EXPECT_EQ(_school.School().KeptOf(Layla)._gameMinutesOfDay, 20);
    Do({"tap " + game, "wait 3", "expect SplashHeader gone"});
    Look("time_is_up");
}

}
