// A child's first week on an empty device, all by finger.
#include "activities/letters/letter_books.h"
#include "backend/services/metadata_service.h"
#include "backend/services/service_factory.h"
#include "content/activity/activity_base.h"
#include "content/activity/activity_option.h"
#include "content/progress/content_play_progress_handler.h"
#include "games/host/store/game_constants.h"
#include "templates/letters_words/composing/tests/pupil.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "tests/walks/walk.h"
#include <sstream>

namespace {

using BackendResponse::DeliverableStatus;

constexpr int64_t Layla = 1061;

void Stroke(const Object& from, const Object& to)
{
    &from == &to ? Hand::Tap(Hand::Middle(from)) : Hand::Drag(Hand::Middle(from), Hand::Middle(to));
}

void Trace(const tracing::TracingTemplateBehaviour& page)
{
    std::vector<std::vector<Point>> lines;
    for (const auto& path : page.Paths()) {
        lines.emplace_back();
        for (const auto& dot : path)
            if (dot)
                lines.back().push_back(Hand::Middle(dot->Owner()));
    }
    for (const std::vector<Point>& line : lines)
        if (!line.empty())
            line.size() > 1 ? Hand::Stroke(line) : Hand::Tap(line[0]);
}

class FirstWeek : public Walk {
protected:
    static void TapLetterBook()
    {
        if (!TapIfThere("Cover"))
            for (const letters::OnPressCharacters& item : All<letters::OnPressCharacters>())
                Stroke(item.Owner(), item.Owner());
    }

    static void Choose(ActivityBase& question)
    {
        if (Onlooker::Find("ListenFirst") && TapIfThere("Play"))
            while (Onlooker::Find("ListenFirst"))
                SteppedClock::Wait(1);
        for (const Ref<IActivityOption>& option : question.ActivityOptions())
            if (const Object* slot = Onlooker::Find("Slot"); slot && option && option->IsCorrect)
                return Stroke(dynamic_cast<Component&>(*option).Owner(), *slot);
    }

    /// Does what the screen asks until this one is there.
    void LearnUntil(std::string_view screen, const std::string& content)
    {
        const ContentMetadata* played = ServiceFactory::instance().MetadataService().GetContentMetadata(content);
        std::optional<Pupil> pupil;
        for (int moves = 0; moves < 3 || !Reachable(screen); ++moves) {
            if (moves > 150)
                throw std::runtime_error(content + " has no end");
            SteppedClock::Wait(1.5);
            if (moves == 1)
                Look(content);
            auto* activity = FirstInScene<ActivityBase>();
            if (TapIfThere("Finish") || !activity)
                TapLetterBook();
            else if (const auto* page = dynamic_cast<tracing::TracingTemplateBehaviour*>(activity))
                Trace(*page);
            else if (played && Pupil::Knows(played->_contentType))
                (pupil ? *pupil : pupil.emplace(*activity, *played, Stroke)).Move();
            else
                for (ActivityBase& question : All<ActivityBase>())
                    Choose(question);
        }
    }
    void OpenFirstCard() { Do({"until TopStars showing", "until LoadingUI gone", "wait 8", "tap Card#1"}); }
    void Learn(const std::string& lesson)
    {
        OpenFirstCard();
        Do({"until \"Content 0\" showing", "wait 2"});
        const auto contents = _school.School().FindLesson(lesson)->_contents;
        for (size_t step = 0; step < contents.size(); ++step) {
            const std::string station = fmt::format("Content {}", step);
            Do({"wait 3", "tap \"" + station + "\""});
            LearnUntil(station, contents[step]);
        }
        Do({"wait 4"});
        Look(lesson);
        Do({"tap Back"});
    }
    void AskAParent()
    {
        constexpr std::string_view Numbers[] = {"ONE", "TWO", "THREE", "FOUR", "FIVE", "SIX", "SEVEN", "EIGHT"};
        std::istringstream asked{std::string(Onlooker::Find("Question")->Get<Text>()->Written())};
        for (std::string word; std::getline(asked, word, '-');)
            Do({fmt::format("tap \"{}\"", std::ranges::find(Numbers, word) - Numbers + 1)});
    }
    DeliverableStatus StatusOf(const std::string& task) { return _school.School().KeptOf(Layla)._tasks[task]._status; }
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
