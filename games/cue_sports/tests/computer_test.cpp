#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "games/cue_sports/match/free_ball_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/opponent/ai_opponent.h"
#include <cstdlib>
#include <gtest/gtest.h>

namespace CueSports {

static PotSearch TableWith(std::vector<PotSearch::Ball> balls)
{
    return {{0, 0, -0.4f},
            std::move(balls),
            {{{0, 0, 0.595f}, {0, 0, 1}, 0.012f, 35}, {{0.65f, 0, 0.56f}, {1, 0, 1}, 0.012f, 50}},
            3000,
            0.025f};
}

TEST(PotSearch, FindsTheWaysThatAreOpen)
{
    const PotSearch::Ball ball{3, {0, 0, 0}};
    const Pots pots = TableWith({ball}).GetPotentialPots({ball});
    ASSERT_EQ(pots.size(), 2u);
    EXPECT_EQ(pots[0].RotationsStepsRequired, 0) << "straight on";
    EXPECT_LT(pots[1].LookAtPosition._x, -0.05f) << "cut from the left to the corner on the right";
    EXPECT_EQ(TableWith({ball, {4, {0.05f, 0, 0.3f}}}).GetPotentialPots({ball}).size(), 1u) << "one way is shut";

    const PotSearch halfHidden = TableWith({ball, {4, {0.05f, 0, -0.2f}}});
    EXPECT_LT(halfHidden.TryHitting(ball).value_or(Point3{})._x, -0.02f) << "its left edge is seen";
    EXPECT_FALSE(TableWith({ball, {4, {0, 0, -0.2f}}}).TryHitting(ball));
}

/// Two computer players at a table.
class Computers : public testing::Test {
protected:
    Computers()
    {
        TurnController::gameMode = GameMode::AIVSAI;
        World::Frame(0);
        Random::Seed(7);
    }
    ~Computers() override { World::DestroyScene(true); }
    static int Matches() { return std::getenv("MATCHES") ? std::atoi(std::getenv("MATCHES")) : 1; }

    void Open(const std::string& name)
    {
        if (_match)
            _match->Destroy();
        TurnController::gameType = name == "EightBall"  ? GameType::EightBall
                                   : name == "NineBall" ? GameType::NineBall
                                                        : GameType::Snooker;
        _match = Copy(*Packed("Games/cue_sports/made/" + name), nullptr).Get<DependenciesContainer>();
        World::Frame(0.02);
    }

    /// Returns true if the first player wins. The second player aims as badly as the computer does when it plays
    /// against a child.
    bool Play(const std::string& name)
    {
        Open(name);
        static_cast<AIOpponent&>(*_match->playerTwo)._unsteadiness = _match->Get<AIAimSettings>()->_unsteadiness;
        std::optional<bool> isOnesWin;
        int shots = 0;
        double lastShot = Time::Now();
        _match->OnMatchOver.Add(_match.Get(), [&](bool isOnes) { isOnesWin = isOnes; });
        _match->shotProgressController->OnShotOver.Add(_match.Get(), [&] { ++shots, lastShot = Time::Now(); });
        while (!isOnesWin && shots < 400 && Time::Now() < lastShot + 60)
            World::Frame(0.1);
        EXPECT_TRUE(isOnesWin) << name << " stands still after " << shots << " shots";
        return isOnesWin.value_or(false);
    }
    Ref<DependenciesContainer> _match;
};

TEST_F(Computers, StylesChooseByTheirOwnMeasure)
{
    Open("EightBall");
    const Pots pots{{9, {}, {}, 0.1f, 0.9f, 1}, {8, {}, {}, 0.5f, 0.6f, 2}, {0, {}, {}, 0.7f, 0.8f, 3}};
    const auto choice = [&](const std::string& style) {
        return _match->Find<AIPotStyle>("Computer/" + style)->GetShot(pots).BallID;
    };
    EXPECT_EQ(choice("ClosestBall"), 1);
    EXPECT_EQ(choice("ClosestPocket"), 2);
    EXPECT_EQ(choice("StraightestAngle"), 3);
    int seen = 0;
    for (int i = 0; i < 40; ++i)
        seen |= 1 << choice("Mixed");
    EXPECT_EQ(seen, 0b1110);
}

TEST_F(Computers, FinishEveryKindOfMatchAndASteadyAimBeatsAnUnsteadyOne)
{
    int won = 0;
    for (const std::string name : {"EightBall", "NineBall", "Snooker6", "Snooker10", "Snooker15"}) {
        const int before = won;
        for (int i = 0; i < Matches(); ++i)
            won += Play(name);
        std::cout << name << ": the steady one wins " << won - before << " of " << Matches() << std::endl;
    }
    EXPECT_GT(won, 5 * Matches() / 2);
}

}
