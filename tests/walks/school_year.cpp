// Plays Layla's school year as a child does: opens whatever has the gold ring on the home screen, until nothing has it.
// WEEKS="6 10" plays only weeks 6 to 10; those before count as done.
#include "home/deliverables/deliverable_card.h"
#include "tests/walks/learning.h"
#include <sstream>

namespace {

using BackendResponse::DeliverableStatus;

class SchoolYear : public Learning {
protected:
    SchoolYear()
    {
        const char* chosen = std::getenv("WEEKS");
        std::istringstream(chosen ? chosen : "1 20") >> _first >> _last;
    }

    /// The work of these weeks, except worksheets, which are for her parents.
    std::vector<std::string> WorkOf(size_t first, size_t last) const
    {
        std::vector<std::string> all;
        for (size_t week = first; week <= std::min(last, _child._weeks.size()); ++week)
            for (const std::string& work : _child._weeks[week - 1]._contents)
                if (!work.starts_with("Worksheet"))
                    all.push_back(work);
        return all;
    }
    void FinishWhatCameBefore()
    {
        school::Kept kept = _school.School().KeptOf(Layla);
        for (const std::string& work : WorkOf(1, _first - 1))
            kept._tasks[work]._status = DeliverableStatus::FINISHED;
        for (int question = 1; question < 9; ++question) // of the assessment before the first lesson
            kept._assessments[_child._baseline]._questions[std::to_string(question)]._status =
                ContentProgress::COMPLETED;
        _school.School().Keep(Layla, kept);
    }

    /// Opens the work that has the ring on the home screen, and returns its id. Returns nothing once she has done
    /// everything.
    std::string FollowTheRing()
    {
        Do({"until TopStars showing", "until LoadingUI gone", "wait 8"});
        const Object* ring = Onlooker::Find("Card/Next");
        if (!ring)
            return "";
        const std::string work = ring->GetAbove<DeliverableCard>()->Deliverable()._contentId;
        Look("before_" + work);
        Hand::Tap(Hand::Middle(*ring));
        return work;
    }
    void FollowThePath(const std::vector<std::string>& contents)
    {
        Do({"until \"Content 0\" showing", "wait 2"});
        for (size_t step = 0; step < contents.size(); ++step) {
            const std::string station = fmt::format("Content {}", step);
            Do({"wait 3"});
            ASSERT_TRUE(Onlooker::Find(station + "/Next")) << "the gold ring isn't at step " << step;
            Do({"tap \"" + station + "\""});
            LearnUntil(station, contents[step]);
        }
        Do({"wait 4", "tap Back"});
    }
    /// Takes a picture while the stars for this work arrive on its card. This card must now be the first on the home
    /// screen.
    void ExpectCelebration(const std::string& work)
    {
        Do({"until TopStars showing", "until LoadingUI gone", "wait 1"});
        Look(work);
        const Object* card = Onlooker::Find("Card#1");
        ASSERT_TRUE(card);
        EXPECT_EQ(card->GetBelow<DeliverableCard>()->Deliverable()._contentId, work);
    }

    size_t _first = 1, _last = 1;
    const school::Student _child = _school.School().FindAccount("LAYLA0000001")->_students[0];
};

TEST_F(SchoolYear, EveryNextWorkIsFoundAtHome)
{
    FinishWhatCameBefore();
    Do({"microphone school/files/Qirelora-VO/Stories/shy_duck.mp3", "camera school/files/videos/sun.mp4",
        "child LAYLA0000001"});
    std::vector<std::string> left = WorkOf(_first, _last);
    while (!left.empty()) {
        const std::string work = FollowTheRing();
        SCOPED_TRACE(work);
        ASSERT_EQ(std::erase(left, work), 1u) << "on the home screen, the gold ring isn't at " << left[0];
        if (const std::optional<school::Lesson> parts = _school.School().FindLesson(work)) {
            FollowThePath(parts->_contents);
            ExpectCelebration(work);
        } else {
            LearnUntil("TopStars", work);
        }
        ASSERT_EQ(StatusOf(work), DeliverableStatus::FINISHED);
    }
    Look("end");
    const bool isOver = _last >= _child._weeks.size();
    EXPECT_EQ(FollowTheRing().empty(), isOver);
    EXPECT_EQ(bool(Onlooker::Find("NothingToDo")), isOver) << "it must show as soon as only worksheets are left";
}

}
