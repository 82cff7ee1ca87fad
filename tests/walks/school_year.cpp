// Lessons, tests and books from the whole of Layla's year, each from the home's first card to its stars.
// LESSONS="Lesson_sad Assessment_ha GRBook_4" plays others, LESSONS=all every one.
#include "tests/walks/learning.h"
#include <sstream>

namespace {

using BackendResponse::DeliverableStatus;

class SchoolYear : public Learning {
protected:
    std::vector<std::string> Chosen() const
    {
        const char* chosen = std::getenv("LESSONS");
        std::istringstream names(chosen ? chosen : "Lesson_lam Lesson_qaf Assessment_qaf GRBook_4 Lesson_yearTanwin");
        std::vector<std::string> lessons{std::istream_iterator<std::string>(names), {}};
        if (lessons != std::vector<std::string>{"all"})
            return lessons;
        lessons.clear();
        for (const auto* weeks : {&_account._students[0]._lessons, &_account._students[0]._books})
            for (const school::Section& week : *weeks)
                lessons.insert(lessons.end(), week._contents.begin(), week._contents.end());
        return lessons;
    }
    /// All the rest is done, so that this one lies first in the home.
    void Assign(const std::string& lesson)
    {
        const school::Student& child = _account._students[0];
        school::Kept kept = _school.School().KeptOf(Layla);
        for (const auto* weeks : {&child._lessons, &child._books, &child._worksheets})
            for (const school::Section& week : *weeks)
                for (const std::string& task : week._contents)
                    kept._tasks[task]._status =
                        task == lesson ? DeliverableStatus::ASSIGNED : DeliverableStatus::FINISHED;
        for (int question = 1; question < 9; ++question) // the baseline
            kept._assessments[child._baseline]._questions[std::to_string(question)]._status =
                ContentProgress::COMPLETED;
        _school.School().Keep(Layla, kept);
    }
    void PlayGame(const std::string& lesson)
    {
        const school::Lesson parts = *_school.School().FindLesson(lesson);
        if (parts._games.empty()) // a book
            return;
        Do({fmt::format("tap \"Content {}\"", parts._contents.size()), "until SplashHeader showing", "wait 1"});
        LeaveGame();
        Do({"until \"Content 0\" showing", "wait 2"});
    }

    const school::Account _account = *_school.School().FindAccount("LAYLA0000001");
};

TEST_F(SchoolYear, LessonsAreReachedPlayedAndReported)
{
    const std::vector<std::string> lessons = Chosen();
    Assign(lessons[0]);
    Do({"microphone school/files/Qirelora-VO/Stories/shy_duck.mp3", "camera school/files/videos/sun.mp4",
        "child LAYLA0000001"});
    for (size_t i = 0; i < lessons.size(); ++i) {
        SCOPED_TRACE(lessons[i]);
        if (lessons[i].starts_with("Assessment_")) {
            OpenFirstCard();
            LearnUntil("TopStars", lessons[i]);
        } else {
            Learn(lessons[i]);
            PlayGame(lessons[i]);
            Do({"tap Back"});
        }
        EXPECT_EQ(StatusOf(lessons[i]), DeliverableStatus::FINISHED);
        if (i + 1 < lessons.size())
            Assign(lessons[i + 1]);
        Do({"until TopStars showing", "until LoadingUI gone", "wait 8", "pause", "resume"}); // fetches anew
    }
}

}
