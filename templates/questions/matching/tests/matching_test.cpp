#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "engine/draw/line.h"
#include "engine/scene/screen.h"
#include "templates/questions/matching/draw_lines_mouse.h"
#include "templates/questions/matching/tests/joining.h"
#include "templates/tracing/tests/whole_hand.h"

using namespace matching;

namespace {

class Matching : public PlayingActivity {
protected:
    void AwaitBoard()
    {
        Run(0.2f);
        RunUntil([this] { return !Seen("Blocker"); });
        Run(1.3f);
    }
    static Partners Answer(int pairs, bool isRight)
    {
        Partners partners;
        for (int pair = 0; pair < pairs; ++pair)
            partners.push_back((pair + !isRight) % pairs);
        return partners;
    }
    void JoinAll(int pairs, bool isRight)
    {
        AwaitBoard();
        JoinDots(Answer(pairs, isRight));
    }
    void WalkAll(bool isRight)
    {
        AwaitBoard();
        WalkMaze(Answer(ShownMaze().GetMaze().Pairs(), isRight));
    }
    void ExpectReport(int correct, int total)
    {
        RunUntil([this] { return _reports > 0; });
        EXPECT_EQ(std::pair(_correct, _total), std::pair(correct, total));
        _reports = 0;
    }
};

}

TEST(Mazes, EveryPairIsJoinedTileByTileAndDecorationsEnd)
{
    for (int seed = 0; seed < 1500; ++seed) {
        Random::Seed(uint64_t(seed));
        Maze maze(1 + seed % 3);
        for (int pair = 0; pair < maze.Pairs(); ++pair) {
            const Corridor way = maze.CorrectPath(pair);
            ASSERT_EQ(way.front(), maze.SecondItem(pair)) << seed;
            for (size_t i = 1; i < way.size(); ++i)
                ASSERT_TRUE(maze.IsPath(way[i]) && StepsBetween(way[i - 1], way[i]) == 1) << seed;
            // Wrong pairs need a path, too: after one wrong line, the board can only be filled with another wrong line.
            for (int other = 0; other < maze.Pairs(); ++other)
                ASSERT_FALSE(ShortestWay(maze, pair, other).empty()) << seed;
        }
        while (const auto corner = maze.Occupy(2, 2))
            ASSERT_FALSE(maze.IsPath(*corner) || maze.IsPath(*corner + Right + Bottom));
    }
}

TEST_F(Matching, AHandHindersNoLineWhereverItLies)
{
    WriteWithEachHand([this](const auto& write) {
        Play(Content("MatchingOptions_1"));
        RunUntilReady();
        AwaitBoard();
        Hand::MoveLikeAChild = write;
        JoinDots(Answer(3, true));
        Hand::MoveLikeAChild = nullptr;
        for (const MatchingOptionsCellDot& dot : All<MatchingOptionsCellDot>())
            EXPECT_GE(dot._state, DotState::connected);

        Play(Content("MatchingOptions_5"));
        RunUntilReady();
        Hand::MoveLikeAChild = write;
        WalkAll(true);
        Hand::MoveLikeAChild = nullptr;
        RunUntil([this] { return _reports > 0; });
        _reports = 0;
    });
}

TEST_F(Matching, TheHostHearsOfEveryFullBoardOfLines)
{
    for (const auto& [id, pairs] : {std::pair{"MatchingOptions_1", 3}, {"MatchingOptions_3", 4}})
        for (const bool endsRight : {true, false}) {
            PlayAsQuestion(Content(id), LearningType::FORMATIVE_ASSESSMENT);
            RunUntilReady();
            AwaitBoard();
            Hand::Tap(Dot(0, 0));
            Hand::Drag(Dot(0, 0), Dot(1, 0));
            EXPECT_EQ(_canvases->Owner().GetBelow<Line>(), nullptr);
            JoinAll(pairs, false);
            JoinAll(pairs, endsRight);
            ExpectReport(endsRight, 2);
        }
}

TEST_F(Matching, ALineChangesItsColourWhileItIsDrawn)
{
    Play(Content("MatchingOptions_1"));
    RunUntilReady();
    AwaitBoard();
    DrawLinesMouse& lines = *All<DrawLinesMouse>().begin();
    EXPECT_FALSE(lines.GetCurrentLine());
    Hand::Press(Dot(0, 0));
    Hand::MoveTo(Dot(0, 0) + Point{60, 60}, 0.1f);
    ASSERT_TRUE(lines.GetCurrentLine());
    lines.SetCurrentLineColor({0.1f, 0.2f, 0.3f, 1});
    EXPECT_EQ(lines.GetCurrentLine()->StartColour().ToText(), Colour(0.1f, 0.2f, 0.3f, 1).ToText());
    Hand::Release();
}

TEST_F(Matching, ALineBegunBesideItsDotIsSeenToComeFromIt)
{
    Play(Content("MatchingOptions_1"));
    RunUntilReady();
    AwaitBoard();
    const Point beside = Dot(0, 0) + Point{130, 0};
    Hand::Press(beside);
    Hand::MoveTo(beside + Point{200, 60}, 0.1f);
    const Line* line = (*All<DrawLinesMouse>().begin()).GetCurrentLine();
    ASSERT_TRUE(line && line->Count() > 1);
    EXPECT_LT(Distance(Hand::PlaceOf(line->Owner(), line->At(0)), Dot(0, 0)), 1);
    Hand::Release();
}

TEST_F(Matching, TheLastMazeCounts)
{
    for (const auto& [id, pairs] : {std::pair{"MatchingOptions_2", 3}, {"MatchingOptions_6", 2}})
        for (const bool endsRight : {true, false}) {
            PlayAsQuestion(Content(id), LearningType::SUMMATIVE_ASSESSMENT);
            RunUntilReady();
            WalkAll(false);
            WalkAll(endsRight);
            ExpectReport(endsRight, pairs);
        }
}

TEST_F(Matching, ALineThatIsGivenUpOrLeavesThePathCountsNothing)
{
    Play(Content("MatchingOptions_5"));
    RunUntilReady();
    AwaitBoard();
    const std::vector<Point> way = Way(0, 0);
    Hand::Stroke({way.begin(), way.begin() + 6});
    Hand::Stroke({way.front(), {way.front()._x, 1500}, {way.back()._x, 1500}, way.back()}, 3000);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 0);
    EXPECT_EQ(ShownMaze().Owner().GetBelow<Line>()->Count(), 0u);
    WalkAll(true);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Matching, BrushingAnItemIsNoAnswerButLettingGoOnItIs)
{
    Play(Content("MatchingOptions_2"));
    RunUntilReady();
    AwaitBoard();
    std::vector<Point> way = Way(0, 1);
    const Point before = way[way.size() - 2], edge = Lerp(before, way.back(), 0.75f);
    way.back() = edge;
    way.push_back(before);
    Hand::Stroke(way);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 0);
    way.push_back(edge);
    Hand::Stroke(way);
    EXPECT_EQ(_activity->Progress().TotalAttempts(), 1);
}

TEST_F(Matching, OnAPhoneALineThroughAMazeMayBeginAndEndAsFarBesideItsItems)
{
    for (const bool isPhone : {false, true}) {
        Screen::SetMillimetres(isPhone ? 68 : 136);
        Play(Content("MatchingOptions_5"));
        RunUntilReady();
        AwaitBoard();
        std::vector<Point> way = Way(0, 0);
        way.front() = Lerp(way[0], way[1], 1.2f);
        way.back() = Lerp(way.back(), way[way.size() - 2], 0.8f);
        Hand::Stroke(way);
        EXPECT_EQ(_activity->Progress().TotalAttempts(), isPhone);
    }
    Screen::SetMillimetres(0);
}

TEST_F(Matching, PairsThatNoMazeCanHoldAreJoinedWithLines)
{
    const auto input = [](const char* id) { return Metadata().GetTemplateMetadata<MatchingOptionsInput>(Content(id)); };
    input("MatchingOptions_3")->_matchingGameType = input("MatchingOptions_2")->_matchingGameType; // four pairs
    auto& twice = input("MatchingOptions_6")->_matchingInputs;
    twice.push_back(twice.front());

    for (const auto& [id, partners] :
         {std::pair{"MatchingOptions_3", Partners{0, 1, 2, 3}}, {"MatchingOptions_6", Partners{2, 1, 0}}}) {
        PlayAsQuestion(Content(id), LearningType::FORMATIVE_ASSESSMENT);
        RunUntilReady();
        AwaitBoard();
        EXPECT_EQ(All<DrawGrid>().Count(), 0u);
        JoinDots(partners);
        ExpectReport(1, 1);
    }
}

TEST_F(Matching, AStraightStrokeJoinsAnyTwoDotsWithoutCatchingAThird)
{
    for (const char* id : {"MatchingOptions_3", "MatchingOptions_4"}) // rows, columns
        for (int shift = 0; shift < 4; ++shift) {
            PlayAsQuestion(Content(id), LearningType::FORMATIVE_ASSESSMENT);
            RunUntilReady();
            AwaitBoard();
            for (int pair = 0; pair < 4; ++pair)
                Hand::Drag(Dot(pair, 0), Dot((pair + shift) % 4, 1), 1);
            Run(0.1f);
            EXPECT_EQ(_activity->Progress().TotalAttempts(), 1) << id;
        }
}

TEST_F(Matching, ALineThatIsLostOnItsWayJoinsNothing)
{
    Screen::SetMillimetres(68);
    Play(Content("MatchingOptions_3"));
    RunUntilReady();
    AwaitBoard();
    for (int pair = 0; pair < 4; ++pair)
        for (int partner = 0; partner < 4; ++partner)
            for (const float part : {0.5f, 0.6f, 0.7f})
                if (const Point from = Dot(pair, 0), to = Dot(partner, 1); std::abs(to._x - from._x) > 1000) {
                    Hand::Drag(from, Lerp(from, to, part), 1);
                    EXPECT_EQ(FindDot(pair, 0)->_state, DotState::unSelected) << part;
                }
    Hand::Press(Dot(0, 0));
    Hand::MoveTo(Dot(0, 1), 0.3f);
    Pointers::CancelAll(); // the app was put away
    EXPECT_EQ(FindDot(0, 0)->_state, DotState::unSelected);
    Hand::Release();
    Screen::SetMillimetres(0);
}

TEST_F(Matching, OnAPhoneALineMayEndAsFarBesideItsDotAsOnATablet)
{
    Screen::SetMillimetres(68);
    PlayAsQuestion(Content("MatchingOptions_3"), LearningType::FORMATIVE_ASSESSMENT);
    RunUntilReady();
    AwaitBoard();
    for (int pair = 0; pair < 4; ++pair) { // between the rows, clear of all other dots
        const Point from = Dot(pair, 0), to = Dot(pair, 1) - Point{0, 150};
        const float between = (from._y + to._y) / 2 + 75, aside = to._x + 150;
        Hand::Stroke({from, {from._x, between}, {aside, between}, {aside, to._y}, to});
    }
    Screen::SetMillimetres(0);
    ExpectReport(1, 1);
}
