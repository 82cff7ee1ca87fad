#include "content/activity/tests/playing_activity.h"
#include "engine/draw/line.h"
#include "engine/ui/hand.h"
#include "templates/questions/matching/draw_grid.h"
#include "templates/questions/matching/matching_options_cell.h"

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
    Point Dot(int pair, int group) const
    {
        for (const auto* dot : _canvases->Owner().GetAllBelow<MatchingOptionsCellDot>())
            if (dot->_pair == pair && dot->_group == group)
                return Hand::Middle(dot->Owner());
        return {};
    }
    void JoinAll(int pairs, bool isRight)
    {
        AwaitBoard();
        for (int pair = 0; pair < pairs; ++pair) {
            const Point from = Dot(pair, 0), to = Dot((pair + !isRight) % pairs, 1);
            Hand::Drag(from, to, 0.05f);
        }
    }

    const DrawGrid& Grid() const { return *_canvases->Owner().GetBelow<DrawGrid>(); }
    /// The shortest way, found without the generator's help.
    std::vector<Point> Way(int from, int to) const
    {
        const Maze& maze = Grid().GetMaze();
        std::vector<Corridor> ways{{maze.SecondItem(from)}};
        size_t i = 0;
        for (; ways.at(i).back() != maze.FirstItem(to); ++i)
            for (const Cell side : {Left, Right, Top, Bottom}) {
                const Cell next = ways[i].back() + side;
                if (maze.IsPath(next) && std::ranges::none_of(ways, [=](auto& way) { return way.back() == next; })) {
                    ways.push_back(Corridor(ways[i]));
                    ways.back().push_back(next);
                }
            }
        std::vector<Point> points;
        for (const Cell cell : ways[i])
            points.push_back(Hand::PlaceOf(Grid().Owner(), {Grid().PlaceOf(cell)._x, Grid().PlaceOf(cell)._y, 0}));
        return points;
    }
    void WalkAll(bool isRight)
    {
        AwaitBoard();
        const int pairs = Grid().GetMaze().Pairs();
        for (int pair = 0; pair < pairs; ++pair)
            Hand::Stroke(Way(pair, (pair + !isRight) % pairs), 3000);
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
        }
        while (const auto corner = maze.Occupy(2, 2))
            ASSERT_FALSE(maze.IsPath(*corner) || maze.IsPath(*corner + Right + Bottom));
    }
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

TEST_F(Matching, TheLastMazeCounts)
{
    for (const auto& [id, pairs] : {std::pair{"MatchingOptions_2", 3}, {"MatchingOptions_6", 2}})
        for (const bool endsRight : {true, false}) {
            PlayAsQuestion(Content(id), LearningType::SUMMATIVE_ASSESSMENT);
            RunUntilReady();
            WalkAll(false);
            WalkAll(endsRight);
            ExpectReport(endsRight ? pairs : 0, pairs);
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
    EXPECT_EQ(Grid().Owner().GetBelow<Line>()->Count(), 0u);
    WalkAll(true);
    RunUntil([this] { return _reports > 0; });
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}
