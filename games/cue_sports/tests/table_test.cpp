#include "engine/physics/body.h"
#include "engine/physics/physics.h"
#include "engine/scene/data.h"
#include "engine/scene/world.h"
#include "engine/sound/card.h"
#include "engine/ui/devices/hand.h"
#include "games/cue_sports/controls/ball_spin_applicator.h"
#include "games/cue_sports/match/aim_line_controller.h"
#include "games/cue_sports/match/free_ball_controller.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_input_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/turn_controller.h"
#include "games/cue_sports/match/view_controller.h"
#include "games/cue_sports/snooker/free_ball_detector_controller.h"
#include "games/cue_sports/snooker/respot_controller.h"
#include "games/cue_sports/table/table.h"
#include "games/host/store/game_constants.h"
#include "games/host/store/game_store.h"
#include "player_of_tests.h"
#include <cmath>
#include <gtest/gtest.h>

namespace CueSports {

/// A table with the white ball and those that a test puts there.
class Table : public testing::Test {
protected:
    Table()
    {
        TurnController::gameMode = GameMode::FreeTable;
        TurnController::gameType = GameType::EightBall;
        World::Frame(0);
        _match = Copy(*Packed("Games/cue_sports/made/EightBall"), nullptr).Get<DependenciesContainer>();
        Frames(2);
        for (const Ref<GenericBallBehaviour>& ball : Balls())
            if (!ball->IsCueBall()) {
                ball->Owner().SetPosition({0, 0, 3}); // away, until it is put somewhere
                ball->Hold(true);
                ball->ToggleAllBallColliders(false);
            }
    }
    ~Table() override { World::DestroyScene(true); }
    static void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            World::Frame(0.02);
    }
    std::vector<Ref<GenericBallBehaviour>>& Balls() const { return _match->shotProgressController->Balls; }
    GenericBallBehaviour& Put(int number, Point3 place) const
    {
        for (const Ref<GenericBallBehaviour>& ball : Balls())
            if (ball->BallId() == number) {
                ball->Owner().SetPosition(place);
                ball->OnPostReplace(true);
                return *ball;
            }
        throw std::logic_error("there is no such ball");
    }
    float SecondsOfShot(Point3 at, float power)
    {
        PlayerOfTests(*_match).Shoot(at, power);
        int steps = 0;
        for (; _match->shotProgressController->ShotIsInProgress && steps < 50 * 60; ++steps)
            Frames(1);
        return steps * 0.02f;
    }
    Ref<DependenciesContainer> _match;
};

TEST_F(Table, AnyShotComesToRestAndNoBallIsLost)
{
    for (int i = 0; i < 40; ++i) {
        for (const int number : {0, 1, 9})
            if (Balls().size() == 16)
                Put(number, {Random::Number(-1, 1), 0, Random::Number(-0.5f, 0.5f)});
        const float seconds = SecondsOfShot({Random::Number(-1, 1), 0, Random::Number(-0.5f, 0.5f)}, Random::Number());
        EXPECT_LT(seconds, 12);
        for (const Ref<GenericBallBehaviour>& ball : Balls())
            if (const Point3 place = ball->Owner().Position(); place._z < 2) {
                const Point3 inside = HelperFunctions::GetBoundsClampedPosition(place._x, place._z);
                EXPECT_LT(Length(place - inside), 2 * HelperFunctions::BallRadius)
                    << "it may lie in the jaws of a pocket: " << place._x << ", " << place._z;
            }
        if (_match->freeBallController->FreeBallIsActive)
            EXPECT_TRUE(_match->freeBallController->TryPlaceBall());
    }
}

TEST_F(Table, NoBallStaysBehindACushion)
{
    int number = 0;
    for (const Point3 corner : {Point3{1, 0, 1}, {1, 0, -1}, {-1, 0, 1}, {-1, 0, -1}})
        for (const Point3 behind : {Point3{1.045f, 0, 0.654f}, {1.184f, 0, 0.515f}}) {
            const Ref<GenericBallBehaviour> ball = &Put(++number, behind * corner);
            Frames(40);
            EXPECT_FALSE(ball) << number;
        }
}

TEST_F(Table, ABallRunsWhereTheAimShowsIt)
{
    int number = 0;
    for (const float beside : {0.0f, 0.3f, -0.6f, 0.85f}) { // how far from the middle it is touched
        Put(0, {-0.8f, 0, 0.1f});
        GenericBallBehaviour& ball = Put(++number, {0, 0, 0});
        const Point3 way = Direction(Point3{-0.02f, 0, 0} - Point3{-0.8f, 0, 0.1f});
        const Point3 aside{-way._z, 0, way._x};
        const float across = beside * 2 * HelperFunctions::BallRadius;
        const float along = std::sqrt(4 * HelperFunctions::BallRadius * HelperFunctions::BallRadius - across * across);
        const Point3 touch = aside * across - way * along;
        PlayerOfTests(*_match).Shoot(touch, 0.3f);
        for (int steps = 0; Length(ball.Solid().Velocity()) < 0.1f; ++steps) {
            ASSERT_LT(steps, 500) << "it is never hit: " << beside;
            Frames(1);
        }
        Frames(3);
        EXPECT_LT(AngleBetween(ball.Solid().Velocity(), -touch), 4) << beside;
        ball.Pot({0, 0, 0.63f});
        for (int steps = 0; _match->shotProgressController->ShotIsInProgress; ++steps) {
            ASSERT_LT(steps, 1000) << "the shot never ends: " << beside;
            Frames(1);
        }
        if (_match->freeBallController->FreeBallIsActive) // the white one has run into a pocket
            ASSERT_TRUE(_match->freeBallController->TryPlaceBall());
    }
}

TEST_F(Table, SpinHoldsTheWhiteBallBackOrLetsItFollow)
{
    const auto whiteEndsAt = [&](SpinType spin) {
        Put(0, {-0.5f, 0, 0});
        Put(1, {0, 0, 0});
        _match->ballSpinApplicator->AddSpin(spin);
        SecondsOfShot({1, 0, 0}, 0.2f);
        return _match->cueBall->Owner().Position()._x;
    };
    const float back = whiteEndsAt(SpinType::Reverse), plain = whiteEndsAt(SpinType::None),
                on = whiteEndsAt(SpinType::Forward);
    EXPECT_LT(back, plain - 0.1f);
    EXPECT_GT(on, plain + 0.1f);
}

TEST_F(Table, SideSpinTurnsTheWhiteBallAtACushion)
{
    const auto whiteEndsAt = [&](SpinType spin) {
        Put(0, {0.5f, 0, 0});
        _match->ballSpinApplicator->AddSpin(spin);
        SecondsOfShot({0.5f, 0, 1}, 0.15f); // away from the viewer
        return _match->cueBall->Owner().Position()._x;
    };
    EXPECT_NEAR(whiteEndsAt(SpinType::None), 0.5f, 0.02f);
    EXPECT_LT(whiteEndsAt(SpinType::SideLeft), 0.4f);
    EXPECT_GT(whiteEndsAt(SpinType::SideRight), 0.6f);
}

TEST_F(Table, TheWhiteBallInHandGoesWhereThereIsRoom)
{
    FreeBallController& hand = *_match->freeBallController;
    Put(0, {0.2f, 0, 0});
    Put(1, {0.5f, 0, 0});
    hand.ActivateFreeBall();
    hand.PositionBallGuide({0.46f, 0, 0});
    EXPECT_FALSE(hand.TryPlaceBall()) << "on another ball";
    hand.PositionBallGuide({1.1f, 0, 0});
    EXPECT_FALSE(hand.TryPlaceBall()) << "in a cushion";
    hand.PositionBallGuide({0.42f, 0, 0});
    EXPECT_TRUE(hand.TryPlaceBall());
    Frames(20);
    EXPECT_NEAR(_match->cueBall->Owner().Position()._x, 0.42f, 1e-3f);

    Put(2, {-0.555f, 0, 0});
    _match->cueBall->Pot({1.125f, 0, 0.595f});
    Frames(40);
    _match->cueBall->OnPostReplace(false);
    hand.ActivateFreeBall();
    EXPECT_TRUE(hand.TryPlaceBall()) << "it lies ready beside what is in its place";
}

TEST_F(Table, BlowsAreHeard)
{
    const auto isHeard = [&] {
        Put(0, {-0.5f, 0, 0});
        Put(1, {0, 0, 0});
        PlayerOfTests(*_match).Shoot({1, 0, 0}, 0.2f);
        float loudest = 0;
        while (_match->shotProgressController->ShotIsInProgress) {
            Frames(1);
            for (const float sample : SoundCard::OfThisFrame())
                loudest = std::max(loudest, std::abs(sample));
        }
        return loudest > 0.01f;
    };
    EXPECT_TRUE(isHeard());
}

// ---- for games that put balls back ----

TEST_F(Table, BallsGoBackToTheirPlacesOrTheNextFreeOne)
{
    RespotController& controller = _match->Owner().Add<RespotController>();
    std::vector<Ref<RespotPoint>> points;
    for (int number = 2; number <= 4; ++number) {
        Object& object = Make("Spot", &_match->Owner());
        object.SetPosition({number * 0.2f, 0, 0});
        points.push_back(&object.Add<RespotPoint>());
        points.back()->ballID = number;
        points.back()->placementPriority = -number;
    }
    controller.SetPoints(points);
    int done = 0;
    controller.OnRespotComplete.Add(&controller, [&] { ++done; });
    const auto ball = [&](int number) {
        return Ref<GenericBallBehaviour>(&Put(number, {-0.9f, 0, 0.1f * number - 0.3f}));
    };
    const auto two = ball(2), three = ball(3), four = ball(4);

    Put(9, {0.4f, 0, 0.01f}); // on the place of 2
    controller.StartReplace({two, three});
    Frames(2);
    EXPECT_EQ(done, 1);
    EXPECT_NEAR(three->Owner().Position()._x, 0.6f, 1e-3f);
    EXPECT_NEAR(two->Owner().Position()._x, 0.8f, 1e-3f) << "4 isn't there yet";

    controller.StartReplace({four});
    Frames(2);
    EXPECT_NEAR(four->Owner().Position()._x, 0.8f - 2 * HelperFunctions::BallRadius, 0.006f) << "all places are taken";

    RetakeController& retake = _match->Owner().Add<RetakeController>();
    retake.RecordPositions(Balls());
    Put(2, {0, 0, 0.4f});
    retake.ReplaceBalls(Balls());
    EXPECT_NEAR(two->Owner().Position()._x, 0.8f, 1e-3f);
}

TEST_F(Table, AShotAimedWhereTheHandLeadsHitsARightBallWhateverLiesInFrontOfIt)
{
    Random::Seed(1); // always the same places, because a random place can be in a pocket, though rarely
    const auto anywhere = [] { return Point3{Random::Number(-1, 1), 0, Random::Number(-0.45f, 0.45f)}; };
    const Object& hand = *_match->Owner().Find("Display/AimHint");
    int led = 0;
    for (int table = 0; table < 200; ++table) {
        _match->turnController->EndTurn();
        const Point3 white = anywhere(), right = anywhere();
        Put(0, white);
        Put(1, right);
        const Point3 aside{0, 0, Random::Number(-4, 4) * HelperFunctions::BallRadius};
        Put(8, (white + right) / 2 + aside); // the player isn't allowed to hit the eight first
        Frames(1);
        _match->turnController->ResetTurn();
        _match->aimLineController->LookAt(white + (white - right));
        Frames(2);
        if (!hand.IsShown())
            continue;
        ++led;
        _match->aimLineController->LookAt(_match->viewController->OnTable(Hand::PlaceOf(hand, {400, 0, 0})));
        _match->shotInputController->ActivateLine();
        Frames(2);
        EXPECT_FALSE(hand.IsShown()) << table;
    }
    EXPECT_GT(led, 50);
}

TEST_F(Table, ABallIsBlockedUnlessBothOfItsSidesSeeTheWhiteOne)
{
    const auto& detector = _match->Owner().Add<FreeBallDetectorController>();
    Put(0, {-0.5f, 0, 0});
    Put(1, {0.5f, 0, 0});
    EXPECT_FALSE(detector.TestForFreeBall(1));
    Put(2, {0, 0, 0.04f});
    EXPECT_TRUE(detector.TestForFreeBall(1));
    EXPECT_FALSE(detector.TestForFreeBall(2));
    Put(2, {0, 0, 0.075f});
    EXPECT_FALSE(detector.TestForFreeBall(1));
}

}
