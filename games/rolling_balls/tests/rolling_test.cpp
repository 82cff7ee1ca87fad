#include "engine/physics/physics.h"
#include "engine/scene/screen.h"
#include "engine/storage/files.h"
#include "games/host/testing/hosted.h"
#include "games/rolling_balls/game_manager.h"

using namespace rolling_balls;

/// The shortest ways out of a maze. For each spot where a ball has room, `_next` holds the next spot on the way.
class WaysOut {
public:
    explicit WaysOut(const Object& maze)
    {
        const auto hasRoom = [&](Spot spot) {
            const CastHits hits = Physics3::InSphere(maze.ToWorld(PlaceOf(spot)), 0.25f, {._triggers = false});
            return std::all_of(hits.begin(), hits.end(), [](const CastHit& hit) { return hit._object->Get<Sphere>(); });
        };
        std::vector<Spot> reached{{Rim, Rim}};
        _next[reached[0]] = reached[0];
        for (size_t i = 0; i < reached.size(); ++i) {
            const auto [x, y] = reached[i];
            for (const Spot spot : {Spot{x + 1, y}, {x - 1, y}, {x, y + 1}, {x, y - 1}})
                if (std::max(std::abs(spot.first), std::abs(spot.second)) <= Rim && !_next.contains(spot) &&
                    hasRoom(spot)) {
                    _next[spot] = {x, y};
                    reached.push_back(spot);
                }
        }
    }
    Point From(Point place) const
    {
        Spot spot = std::ranges::min_element(_next, {}, [&](const auto& way) {
                        return Distance(PlaceOf(way.first), place);
                    })->first;
        for (int steps = 0; steps < 5; ++steps)
            spot = _next.at(spot);
        return PlaceOf(spot) - place;
    }

private:
    using Spot = std::pair<int, int>;
    static constexpr int Rim = 28;
    static Point PlaceOf(Spot spot) { return Point{float(spot.first), float(spot.second)} / 4; }
    std::map<Spot, Spot> _next;
};

class RollingBalls : public Hosted {
protected:
    RollingBalls() : Hosted("Games/rolling_balls/RollingBalls")
    {
        OpenPath();
        StartGame();
    }
    void Begin(int level)
    {
        GameStore::Set("RBHighestlevel", level);
        Play();
        Run(0.2f);
    }
    static GameManager& Manager() { return *GameManager::instance(); }
    static const GameManager::Run& Now() { return Manager().GetRun(); }
    static Point Around(float degrees) { return Screen::Size() / 2 + DirectionOf(degrees) * 400; }

    /// Gets the balls out of the maze one by one. For each ball, turns the maze until the ball's way out points down.
    bool Empty(std::string_view picture = {})
    {
        const int number = Now().activeLevelObjIndex;
        const auto isThere = [&] { return Manager().TakesInput() && Now().activeLevelObjIndex == number; };
        const Object& maze = Manager().ActiveMainLevelObject();
        const WaysOut ways(maze);
        float finger = 0;
        Hand::Press(Around(finger));
        for (int move = 0; move < 3000 && isThere(); ++move) {
            if (const Sphere* ball = maze.GetBelow<Sphere>()) {
                const float wobble = move / 30 % 3 * 20 - 20; // gets balls off ledges and out of jams
                const float way = DegreesOf(ways.From(ball->Owner().Position().Flat())) + maze.Angles()._z;
                finger += Clamp(ShortestTurn(way, wobble - 90), -25, 25);
            }
            Hand::MoveTo(Around(finger), 0.1f);
            if (move == 12 && !picture.empty())
                Look(picture);
        }
        Hand::Release();
        const bool isEmpty = !isThere();
        Run(1.2f);
        return isEmpty;
    }
    void Win()
    {
        for (int maze = 0; maze < 3; ++maze) {
            const std::string name = std::to_string(Now().activeLevelIndex + 1) + "-" + std::to_string(maze + 1);
            ASSERT_TRUE(Empty(name)) << name << " has let out " << Now().numSpheresOut;
        }
    }
};

TEST(MazeWalls, AreTheFullGridWithoutItsMiddleAndItsGaps)
{
    const std::pair<const char*, size_t> cases[] = {
        {R"({"levelType": 0})", 0},
        {R"({"levelType": 0, "numInnerRings": 1, "numStraightWalls": 6, "removedCircleSections": "0_2_2_5"})", 172},
        {R"({"levelType": 1, "gridMiddleSize": 3})", 12},
        {R"({"levelType": 1, "gridMiddleSize": 2, "gridOuterSize": 1, "removedVertSections": "4_0"})", 35},
        {R"({"levelType": 2, "innerTriangleSize": 4})", 12},
        {R"({"levelType": 2, "innerTriangleSize": 2, "numOuterTriangles": 1, "removedLeftWalls": "4_4"})", 41},
        {R"({"levelType": 7})", 0}};
    for (const auto& [file, pieces] : cases)
        EXPECT_EQ(MazeWalls::Of(LevelData::Parse(file), {})._pieces.size(), pieces) << file;
}

TEST_F(RollingBalls, EveryMazeEmptiesAndEachBallCountsOnce)
{
    Run(1.5f);
    Look("splash");
    Begin(0);
    Run(5);
    EXPECT_EQ(Now().numSpheresOut, 0) << "nothing falls out by itself";
    for (int level = 1; level <= 10; ++level) {
        ASSERT_NO_FATAL_FAILURE(Win());
        Touch("Next");
        Run(0.5f);
    }
    EXPECT_EQ(Now().activeLevelIndex, 0);
    EXPECT_EQ(All<Sphere>().Count(), 30u);
    LeaveByFinger();
    EXPECT_EQ(KeptOfGame()._coins, 45 * 55);
}

TEST_F(RollingBalls, ALevelBeyondTheLastIsTheLastAndCanBePlayedAgain)
{
    Begin(40);
    ASSERT_NO_FATAL_FAILURE(Win());
    Touch("Restart");
    Run(1);
    EXPECT_EQ(Now().activeLevelIndex, 9);
    EXPECT_EQ(Now().score, 0);
}

TEST_F(RollingBalls, ASavedRunWithTheMostBallsGoesOnAndLosesNone)
{
    Files::Write(GameStore::PathOf("save.json"), R"({"game": "{\"activeLevelIndex\": 3, \"numSpheresTotal\": 150}"})");
    SaveManager& saves = Game().Owner().Add<SaveManager>();
    Begin(0);
    Manager().Clear();
    ASSERT_TRUE(Manager().LoadSave());
    Manager().StartLevel(3, 0, 150);
    EXPECT_TRUE(Empty("crowd")) << Now().numSpheresOut;
    saves.Register(&Manager());
    saves.Save();
    EXPECT_NE(saves.LoadSave("game")->find("600"), std::string::npos) << "150 balls of level 4";
}
