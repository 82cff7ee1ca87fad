#include "engine/scene/world.h"
#include "home/rewards/deliverable_listener.h"
#include "home/rewards/reward_system_listener.h"
#include <fmt/format.h>
#include <gtest/gtest.h>

using BackendResponse::DeliverableDTO;

namespace {

DeliverableDTO Lesson(std::string id, int stars = 0, int eneStars = 0)
{
    DeliverableDTO lesson;
    lesson._contentId = std::move(id);
    lesson._starsScored = stars;
    lesson._eneStars = eneStars;
    return lesson;
}

/// Records the events that tell a lesson's card what to show. Each event is noted with the seconds since the school's
/// last answer.
class Celebration : public testing::Test {
protected:
    using Lessons = DeliverableListener::Deliverables;
    Celebration()
    {
        World::Frame(0);
        _rewards->_contentCardUpdateStarEvent.Add(_rewards,
                                                  [this](int count) { Note(fmt::format("{} stars", count)); });
        _rewards->_contentCardAnimateStarEvent.Add(_rewards, [this](int star) { Note(fmt::format("star {}", star)); });
        _rewards->_contentCardAnimateEneStarEvent.Add(_rewards, [this] { Note("enrichment"); });
        _rewards->_updateUIEvent.Add(_rewards, [this] { Note("end"); });
    }
    ~Celebration() override
    {
        _rewards->Owner().DestroyNow();
        _deliverables->Owner().DestroyNow();
    }
    void Note(const std::string& text) { _heard += fmt::format("{:.1f} {}, ", Time::Now() - _answered, text); }
    void Answer(const Lessons& complete, const Lessons& incomplete)
    {
        _answered = Time::Now();
        _deliverables->_deliverablesChangeEvent.Raise(complete, incomplete);
    }
    std::string HearFor(float seconds)
    {
        for (int i = int(seconds * 500); i > 0; --i)
            World::Frame(0.002);
        return std::exchange(_heard, "");
    }

    DeliverableListener* _deliverables = &Make("Deliverables", nullptr).Add<DeliverableListener>();
    RewardSystemListener* _rewards = &Make("Rewards", nullptr).Add<RewardSystemListener>();
    std::string _heard;
    double _answered = 0;
};

}

TEST_F(Celebration, StarsArriveOneByOneOnce)
{
    const Lessons old{Lesson("Old", 3)};
    Answer(old, {Lesson("New", 1), Lesson("Open")});
    EXPECT_EQ(HearFor(1), "");
    Answer({Lesson("Old", 3), Lesson("New", 3, 1)}, {Lesson("Open")});
    EXPECT_EQ(_rewards->PreviousLessonDeliverable()->_starsScored, 1);
    Answer({Lesson("Old", 3), Lesson("New", 3, 1), Lesson("Open", 3)}, {}); // ignored during the celebration
    EXPECT_EQ(HearFor(10), "0.0 1 stars, 1.0 star 0, 2.2 star 1, 3.4 star 2, 6.6 enrichment, 8.6 3 stars, 8.6 end, ");
    EXPECT_FALSE(_rewards->RewardingProgress());

    Answer({Lesson("Old", 3), Lesson("New", 3, 1), Lesson("Open", 2)}, {});
    EXPECT_EQ(HearFor(6), "0.0 0 stars, 1.0 star 0, 2.2 star 1, 4.4 2 stars, 4.4 end, ");
    Answer({Lesson("Old", 3), Lesson("New", 3, 1), Lesson("Open", 3)}, {});
    EXPECT_EQ(HearFor(6), "") << "finished long ago";
}

TEST_F(Celebration, TheFirstNewlyFinishedLessonIsCelebrated)
{
    const struct {
        const char* _case;
        Lessons _complete;
        const char* _heard;
    } rows[] = {
        {"same stars", {Lesson("Old"), Lesson("A", 1)}, "0.0 1 stars, 0.0 end, "},
        {"fewer stars", {Lesson("Old"), Lesson("A", 0)}, "0.0 1 stars, 2.0 0 stars, 2.0 end, "},
        {"the first of several",
         {Lesson("Old"), Lesson("B", 1), Lesson("A", 2)},
         "0.0 0 stars, 1.0 star 0, 3.2 1 stars, 3.2 end, "},
        {"assigned and finished since",
         {Lesson("Old"), Lesson("Unseen", 2), Lesson("B", 1)},
         "0.0 0 stars, 1.0 star 0, 3.2 1 stars, 3.2 end, "},
        {"only such a one", {Lesson("Old"), Lesson("Unseen", 2)}, ""},
    };
    for (const auto& row : rows) {
        SCOPED_TRACE(row._case);
        _rewards->ClearData(); // another child
        Answer({Lesson("Old")}, {Lesson("A", 1), Lesson("B")});
        EXPECT_EQ(HearFor(0.1f), "");
        Answer(row._complete, {Lesson("C")});
        EXPECT_EQ(HearFor(6), row._heard);
        Answer(row._complete, {Lesson("C")});
        EXPECT_EQ(HearFor(6), "");
    }
}

TEST_F(Celebration, ALessonThatWasAssignedAgainCountsAgain)
{
    DeliverableDTO again = Lesson("A");
    again._id = "A.2";
    Answer({Lesson("A", 3)}, {again});
    again._starsScored = 1;
    Answer({Lesson("A", 3), again}, {});
    EXPECT_EQ(HearFor(6), "0.0 0 stars, 1.0 star 0, 3.2 1 stars, 3.2 end, ");
}

TEST_F(Celebration, TheVeryFirstLessonCountsToo)
{
    Answer({}, {Lesson("A"), Lesson("B")});
    EXPECT_EQ(HearFor(1), "");
    Answer({Lesson("A", 1)}, {Lesson("B")});
    EXPECT_EQ(HearFor(6), "0.0 0 stars, 1.0 star 0, 3.2 1 stars, 3.2 end, ");
    _rewards->ClearData(); // a child that has done everything
    Answer({Lesson("A", 1)}, {});
    EXPECT_EQ(HearFor(6), "");
}

TEST_F(Celebration, EndsWhenTheChildSignsOut)
{
    Answer({Lesson("Old")}, {Lesson("A"), Lesson("B")});
    Answer({Lesson("Old"), Lesson("A", 3)}, {Lesson("B")});
    EXPECT_EQ(HearFor(1.5f), "0.0 0 stars, 1.0 star 0, ");
    _rewards->ClearData();
    EXPECT_FALSE(_rewards->RewardingProgress());
    EXPECT_EQ(HearFor(6), "");
}
