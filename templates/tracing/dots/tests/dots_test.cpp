#include "content/activity/tests/playing_activity.h"
#include "engine/ui/devices/hand.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "templates/tracing/tests/whole_hand.h"
#include "templates/tracing/tests/wobbling.h"

using namespace tracing;

namespace {

class Dots : public PlayingActivity {
protected:
    void Begin(const std::string& content)
    {
        _reports = 0;
        Play(Content(content));
        RunUntilReady();
    }
    TracingTemplateBehaviour& Template() const { return dynamic_cast<TracingTemplateBehaviour&>(*_activity); }
    TracingToucher& Dot(size_t index) const { return *Template().Paths()[0][index]; }
    Point At(size_t index) const { return Hand::Middle(Dot(index).Owner()); }

    void TracePage(float speed)
    {
        for (const TracingTemplateBehaviour::Path& path : Template().Paths()) {
            std::vector<Point> line;
            for (const Ref<TracingToucher>& dot : path)
                line.push_back(Hand::Middle(dot->Owner()));
            line.size() > 1 ? Hand::Stroke(Wobbling(line), speed) : Hand::Tap(Wobbling(line)[0]);
        }
    }
};

}

TEST_F(Dots, EveryLetterTakesAChildsHand)
{
    Random::Seed(1);
    for (int number = 1; number <= 8; ++number)
        for (const float speed : {Slow, Hasty}) {
            Begin("TracingTemplate_" + std::to_string(number));
            for (int page = 1, pages = Template().Progress().TotalPages; page <= pages; ++page) {
                RunUntil([&] { return Template().Progress().ActivePage == page; });
                TracePage(speed);
                ASSERT_TRUE(Template().isWon()) << number << ", page " << page << " at " << speed;
            }
            RunUntil([this] { return _reports > 0; });
            EXPECT_EQ(_outcome, GameplayProgress::Complete);
            Run(1);
        }
}

TEST_F(Dots, TheSideOfTheHandOnTheGlassHindersNoLetter)
{
    for (const float lead : HandsLeads) {
        Begin("TracingTemplate_ba");
        for (const TracingTemplateBehaviour::Path& path : Template().Paths()) {
            std::vector<Point> line;
            for (const Ref<TracingToucher>& dot : path)
                line.push_back(Hand::Middle(dot->Owner()));
            WriteWithWholeHand(line, lead);
        }
        EXPECT_TRUE(Template().isWon()) << lead;
    }
}

TEST_F(Dots, AThumbThatComesDownMeanwhileEndsNoStroke)
{
    Begin("TracingTemplate_ba");
    Hand::Press(At(0));
    Hand::MoveTo(At(5), 0.3f);
    Input::InjectDown({60, 1000}, 2); // of the other hand, which holds the tablet
    Run(0.3f);
    Hand::MoveTo(At(10), 0.3f);
    Hand::Release();
    Input::InjectUp(2);
    EXPECT_TRUE(Dot(10).IsTouched());
}

TEST_F(Dots, SkippedDotsAreFilledAndTheCheckComesASecondLater)
{
    Begin("TracingTemplate_ba");
    Hand::Tap(At(12));
    EXPECT_FALSE(Dot(0).IsTouched()) << "that one is not open yet";
    Hand::Tap(At(6));
    EXPECT_TRUE(Dot(0).IsTouched() && Dot(6).IsTouched() && !Dot(7).IsTouched());
    EXPECT_TRUE(Dot(12).EnableTouch() && !Dot(13).EnableTouch());
    Run(0.8f);
    EXPECT_EQ(Template().Progress().TotalAttempts(), 0);
    Run(0.4f);
    EXPECT_EQ(Template().Progress().TotalAttempts(), 1);
}

TEST_F(Dots, WhoStraysFarBeginsTheStrokeAnewWithANewPress)
{
    Begin("TracingTemplate_ba");
    Hand::Press(At(0));
    Hand::MoveTo(At(6), 0.2f);
    Hand::MoveTo(At(6) - Point{0, 130}, 0.2f);
    EXPECT_TRUE(Dot(6).IsTouched()) << "so far any child may stray";
    Hand::MoveTo(At(6) - Point{0, 400}, 0.2f);
    EXPECT_FALSE(Dot(0).IsTouched());
    Hand::MoveTo(At(0), 0.2f);
    EXPECT_FALSE(Dot(0).IsTouched());
    Hand::Release();
    Hand::Tap(At(6));
    EXPECT_TRUE(Dot(6).IsTouched());
}

TEST_F(Dots, WhoRunsOnPastTheEndHasWrittenThePath)
{
    Begin("TracingTemplate_ba");
    const size_t last = Template().Paths()[0].size() - 1;
    std::vector<Point> line;
    for (size_t index = 0; index <= last; ++index)
        line.push_back(At(index));
    line.push_back(At(last) + Point{0, 200});
    Hand::Stroke(line);
    EXPECT_TRUE(Template().isPathComplete(0));
}

TEST_F(Dots, AfterAScribbleEveryPathCanStillBeWritten)
{
    Begin("TracingTemplate_ba");
    std::vector<Point> line;
    for (const Ref<TracingToucher>& dot : Template().Paths()[0])
        line.push_back(Hand::Middle(dot->Owner()));
    line.push_back(line.back() + Point{0, 500});
    line.push_back(Hand::Middle(Template().Paths()[1][0]->Owner()));
    Hand::Stroke(line);
    EXPECT_FALSE(Template().isPathComplete(0));
    Run(0.1f);
    TracePage(Slow);
    EXPECT_TRUE(Template().isWon());
}

TEST_F(Dots, AFingerOnADotIsSeenAndThePressedSpeakerShrinksForAMoment)
{
    Begin("TracingTemplate_ba");
    EXPECT_FALSE(Template().IsUserDrawing());
    Hand::Press(At(0));
    EXPECT_TRUE(Template().IsUserDrawing());
    Hand::MoveTo(At(0) + Point{0, 300}, 0.1f);
    EXPECT_FALSE(Template().IsUserDrawing());
    Hand::Release();

    const Object& speaker = *Seen("Say");
    const float before = speaker.Scale()._x;
    TapSeen("Say");
    TapSeen("Say");
    EXPECT_NEAR(speaker.Scale()._x, before * 0.9f, 0.001f) << "once, not twice";
    Run(0.4f);
    EXPECT_EQ(speaker.Scale()._x, before);
}

TEST_F(Dots, AfterFourMissesTheLetterTracesItself)
{
    Begin("TracingTemplate_9");
    size_t next = 0;
    for (int miss = 0; miss < 4; ++miss) {
        while (Dot(next).IsTouched())
            ++next;
        Hand::Drag(At(next), At(next) + Point{125, 0});
        Run(1.2f);
        EXPECT_EQ(Dot(0).IsTouched(), miss < 3);
    }
    RunUntil([this] { return Template().isWon(); });
    EXPECT_EQ(Template().Progress().TotalAttempts(), 4);
    RunUntil([this] { return Template().Progress().ActivePage == 2; });
}
