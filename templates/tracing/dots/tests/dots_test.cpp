#include "content/activity/tests/playing_activity.h"
#include "content/inputs/playable_input.h"
#include "content/inputs/questions_inputs.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/app.h"
#include "engine/scene/screen.h"
#include "engine/ui/devices/hand.h"
#include "templates/tracing/dots/tracing_template_behaviour.h"
#include "templates/tracing/tests/whole_hand.h"
#include "templates/tracing/tests/wobbling.h"
#include <fmt/format.h>

using namespace tracing;

namespace {

using Line = std::vector<Point>;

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

    std::vector<Line> Lines() const // of this page
    {
        std::vector<Line> lines;
        for (const TracingTemplateBehaviour::Path& path : Template().Paths()) {
            lines.emplace_back();
            for (const Ref<TracingToucher>& dot : path)
                lines.back().push_back(Hand::Middle(dot->Owner()));
        }
        return lines;
    }
    void TracePage(float speed)
    {
        for (const Line& line : Lines())
            line.size() > 1 ? Hand::Stroke(Wobbling(line), speed) : Hand::Tap(Wobbling(line)[0]);
    }
    /// Calls `write` for each page, on a tablet and on a phone, and then writes whatever it has left unwritten.
    void WriteAllLetters(Function<void(const std::string& which)> write)
    {
        for (const float millimetres : {136, 68})
            for (int number = 1; number <= 8; ++number) {
                Screen::SetMillimetres(millimetres);
                Begin("TracingTemplate_" + std::to_string(number));
                for (int page = 1, pages = Template().Progress().TotalPages; page <= pages; ++page) {
                    RunUntil([&] { return Template().Progress().ActivePage == page; });
                    write(fmt::format("{}, page {} on {}", number, page, millimetres));
                    for (int times = 0; times < 5 && !Template().isWon(); ++times)
                        TracePage(Slow);
                }
                RunUntil([this] { return _reports > 0; });
                Run(1);
            }
        Screen::SetMillimetres(0);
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
    const auto writeAll = [this](const Function<void(const Line&)>& write) {
        Begin("TracingTemplate_ba");
        for (const Line& line : Lines())
            write(line);
        EXPECT_TRUE(Template().isWon());
    };
    for (const float lead : HandsLeads)
        writeAll([lead](const Line& line) { WriteWithWholeHand(line, lead); });
    WriteWithEachHand(writeAll);
}

TEST_F(Dots, AThumbThatComesDownMeanwhileEndsNoStroke)
{
    Begin("TracingTemplate_ba");
    Hand::Press(At(0));
    Hand::MoveTo(At(5), 0.3f);
    Input::InjectDown({60, 1000}, 2); // the thumb of the other hand, which holds the tablet
    Run(0.3f);
    Hand::MoveTo(At(10), 0.3f);
    Hand::Release();
    Input::InjectUp(2);
    EXPECT_TRUE(Dot(10).IsTouched());
}

TEST_F(Dots, AHandThatHasSlidOffTheLetterLeavesItToTheFinger)
{
    constexpr int Side = 2;
    Begin("TracingTemplate_ba");
    Hand::Press(At(0), Side);
    Hand::MoveTo(At(0) + Point{300, 300}, 0.4f, Side);
    Run(0.5f);
    Hand::Drag(At(0), At(6));
    EXPECT_TRUE(Dot(6).IsTouched());
    Hand::Release(Side);
}

TEST_F(Dots, SkippedDotsAreFilledAndTheCheckComesASecondLater)
{
    Begin("TracingTemplate_ba");
    Hand::Press(At(0));
    EXPECT_TRUE(Dot(0).IsTouched() && !Dot(1).IsTouched());
    Hand::MoveTo(At(5)); // in a single jump, which skips the dots between
    Hand::Release();
    const size_t last = Dot(6).IsTouched() ? 6 : 5; // a finger on dot 5 may touch dot 6, too
    EXPECT_TRUE(Dot(1).IsTouched() && Dot(5).IsTouched() && !Dot(7).IsTouched());
    EXPECT_TRUE(Dot(last + 6).EnableTouch() && !Dot(last + 7).EnableTouch());
    Run(0.8f);
    EXPECT_EQ(Template().Progress().TotalAttempts(), 0);
    Run(0.4f);
    EXPECT_EQ(Template().Progress().TotalAttempts(), 1);
}

TEST_F(Dots, AuthorsMayLayFewDotsOrFarApart)
{
    TracingPage& page = PlayableInput<TracingTemplateInput>(Content("TracingTemplate_alif"))->_tracingPages[0];
    const auto before = page._groupOfPaths;
    for (const float apart : {40, 62, 280})
        for (const int count : {1, 2, 3, 4}) {
            page._groupOfPaths = {{}};
            for (int dot = 0; dot < count; ++dot)
                page._groupOfPaths[0].push_back({apart * float(dot) - 400, 0, 0});
            for (const float millimetres : {136, 68}) {
                Screen::SetMillimetres(millimetres);
                Begin("TracingTemplate_alif");
                TracePage(Slow);
                EXPECT_TRUE(Template().isWon()) << count << " dots, " << apart << " apart, on " << millimetres;
            }
        }
    page._groupOfPaths = before;
    Screen::SetMillimetres(0);
}

TEST_F(Dots, AChildWhoStraysFarBeginsTheStrokeAgainWithANewPress)
{
    Begin("TracingTemplate_ba");
    Hand::Press(At(0));
    Hand::MoveTo(At(6), 0.2f);
    Hand::MoveTo(At(6) - Point{0, 100}, 0.2f);
    EXPECT_TRUE(Dot(6).IsTouched()) << "so far any child may stray";
    Hand::MoveTo(At(6) - Point{0, 400}, 0.2f);
    EXPECT_FALSE(Dot(0).IsTouched());
    Hand::MoveTo(At(0), 0.2f);
    EXPECT_FALSE(Dot(0).IsTouched());
    Hand::Release();
    Hand::Drag(At(0), At(6));
    EXPECT_TRUE(Dot(6).IsTouched());
}

TEST_F(Dots, AChildWhoGoesOnPastTheEndHasWrittenThePath)
{
    for (const float millimetres : {136, 68}) {
        Screen::SetMillimetres(millimetres);
        Begin("TracingTemplate_ba");
        Line line = Lines()[0];
        line.push_back(line.back() + Point{0, 800 * Screen::FingerSize()});
        Hand::Stroke(line);
        EXPECT_TRUE(Template().isPathComplete(0)) << millimetres;

        Line circles; // a dot is coloured in
        for (int turned = 0; turned <= 10 * 360; turned += 20)
            circles.push_back(Lines()[1][0] + DirectionOf(float(turned)) * 30 * Screen::FingerSize());
        Hand::Stroke(circles);
        EXPECT_TRUE(Template().isWon()) << millimetres;
    }
    Screen::SetMillimetres(0);
}

TEST_F(Dots, AChildWhoGoesOnToTheNextPathWithoutLiftingHasWrittenBoth)
{
    for (const char* letter : {"TracingTemplate_ba", "TracingTemplate_tah"}) { // a dot below, a stroke above
        Begin(letter);
        Line line;
        for (const Line& part : Lines())
            line.insert(line.end(), part.begin(), part.end());
        Hand::Stroke(line, Slow);
        EXPECT_TRUE(Template().isWon()) << letter;
    }
}

TEST_F(Dots, AChildWhoGoesBackAlongTheLineWithoutLiftingKeepsIt)
{
    Random::Seed(1);
    const std::vector<float> ways[] = {{1, 0},
                                       {1, 0.5f},
                                       {1, 0, 1, 0, 1, 0.3f, 0.8f},
                                       {0.5f, 0.3f, 1},
                                       {0.9f, 0, 1}}; // where the finger turns: 0 is the line's start, 1 its end
    for (const std::vector<float>& way : ways)
        WriteAllLetters([&](const std::string& which) {
            for (int written = 0; const Line& line : Lines()) {
                EXPECT_FALSE(Template().isPathComplete(written++)) << which << ": the next one is written unasked";
                const auto place = [&](float part) { return int(part * float(line.size() - 1)); };
                Line there{line[0]};
                for (int at = 0; const float turn : way)
                    for (; at != place(turn); there.push_back(line[size_t(at)]))
                        at += at < place(turn) ? 1 : -1;
                line.size() > 1 ? Hand::Stroke(Wobbling(there), 3000) : Hand::Tap(line[0]);
            }
            EXPECT_TRUE(Template().isWon()) << which << ", by way of " << testing::PrintToString(way);
        });
}

TEST_F(Dots, OnlyAChildWhoLeavesAWrittenLineHearsOops)
{
    Begin("TracingTemplate_ba");
    const Line line = Lines()[0], toTheDot{line.back(), Lines()[1][0]};
    Hand::Stroke(line);
    AudioManager& audio = *AudioManager::instance();
    for (const Line& again : {line, Line(line.rbegin(), line.rend()), toTheDot}) {
        audio.StopVoSound();
        Hand::Stroke(again);
        EXPECT_EQ(audio.IsVoPlaying(), again == toTheDot);
    }
}

TEST_F(Dots, AChildWhoGoesOnAfterTheLastLetterHearsNoOopsAtTheNext)
{
    Begin("TracingTemplate_1");
    TracePage(Slow);
    Run(0.5f);
    Hand::Press(At(8)); // the next letter passes here, too
    RunUntil([this] { return Template().Progress().ActivePage == 2; });
    Hand::MoveTo(At(0), 0.3f);
    AudioManager::instance()->StopVoSound();
    Hand::Release();
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
}

TEST_F(Dots, AHalfWrittenLineStaysWhenTheAppIsPutAway)
{
    Begin("TracingTemplate_alif");
    const auto writeTo = [this](size_t last) {
        Hand::Press(At(last - 6));
        Hand::MoveTo(At(last), 0.3f);
        App::SetPaused(true);
        SteppedClock::Step();
        App::SetPaused(false);
        Hand::MoveTo(At(0), 0.3f);
        Hand::Release();
        EXPECT_TRUE(Dot(last).IsTouched());
    };
    writeTo(6);
    writeTo(12);
    writeTo(15);
    EXPECT_EQ(Template().Progress().CorrectAttempts(), 1);
}

TEST_F(Dots, AfterAScribbleEveryPathCanStillBeWritten)
{
    Begin("TracingTemplate_ba");
    Line line = Lines()[0];
    for (const Point end = line.back(); const float up : {500, 0, 500})
        line.push_back(end + Point{0, up});
    line.push_back(Lines()[1][0]);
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

/// Each hand writes all letters in its own wrong way, on a tablet and a phone.
TEST_F(Dots, NoTapScribbleOrBackwardsStrokeWritesALetter)
{
    const auto backwards = [](const std::vector<Line>& lines) {
        for (int times = 0; times < 4; ++times)
            for (const Line& line : lines)
                line.size() > 1 ? Hand::Stroke({line.rbegin(), line.rend()}) : Hand::Tap(line[0]);
    };
    const auto tapping = [](const std::vector<Line>& lines) {
        for (const Line& line : lines)
            for (const Point dot : line)
                Hand::Tap(dot);
    };
    const auto scribbling = [](const std::vector<Line>& lines) { // as high and wide as the line, from its beginning on
        for (const Line& line : lines) {
            const auto [left, right] = std::ranges::minmax(line, {}, &Point::_x);
            const auto [low, high] = std::ranges::minmax(line, {}, &Point::_y);
            const float width = std::max(right._x - left._x, 300.f), height = std::max(high._y - low._y, 300.f);
            for (const bool isUpright : {false, true}) {
                Line zigzag{line[0]};
                for (int turn = 0; turn <= 10; ++turn) {
                    const float onwards = 1 - float(turn) / 10, across = float(turn % 2);
                    zigzag.push_back({left._x + width * (isUpright ? onwards : across),
                                      low._y + height * (isUpright ? across : onwards)});
                }
                Hand::Stroke(zigzag, 3000);
            }
        }
    };
    const auto circling = [](const std::vector<Line>& lines) { // clockwise, like the half-circles in some letters
        constexpr float Radius = 450;
        for (const Line& line : lines)
            for (const float onwards : {0.f, 0.001f}) { // once on the spot, then along the line
                Line circles;
                for (int turned = 0; turned <= (onwards > 0 ? 1000 : 360); turned += 10)
                    circles.push_back(Lerp(line[0], line.back(), onwards * float(turned)) +
                                      (DirectionOf(float(-turned)) - Point{1, 0}) * Radius);
                line.size() > 1 ? Hand::Stroke(circles, 3000) : Hand::Tap(line[0]);
            }
    };
    const struct {
        const char* _how;
        std::function<void(const std::vector<Line>&)> _write;
    } hands[] = {{"backwards", backwards}, {"tapping", tapping}, {"scribbling", scribbling}, {"circling", circling}};
    for (const auto& [how, write] : hands)
        WriteAllLetters([&](const std::string& which) {
            write(Lines());
            Run(1.2f);
            EXPECT_FALSE(Template().isWon()) << how << ": " << which;
        });
}

TEST_F(Dots, AChildWhoGoesBackAlongTheLineAndLiftsThereHasMissedNothing)
{
    Begin("TracingTemplate_9");
    Hand::Stroke({At(0), At(6), At(0)});
    Run(1.2f);
    EXPECT_TRUE(Dot(6).IsTouched());
    EXPECT_EQ(Template().Progress().CorrectAttempts(), 1);
}

TEST_F(Dots, AfterFourMissesTheLetterTracesItself)
{
    Begin("TracingTemplate_9");
    size_t next = 0;
    for (int miss = 0; miss < 4; ++miss) {
        while (Dot(next).IsTouched())
            ++next;
        Hand::Stroke({At(next), At(next + 2), At(next + 2) + Point{115, 0}});
        Run(1.2f);
        EXPECT_EQ(Dot(0).IsTouched(), miss < 3);
    }
    RunUntil([this] { return Template().isWon(); });
    EXPECT_EQ(Template().Progress().TotalAttempts(), 4);
    RunUntil([this] { return Template().Progress().ActivePage == 2; });
}
