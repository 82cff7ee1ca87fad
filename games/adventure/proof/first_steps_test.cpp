#include "games/adventure/proof/in_layout.h"
#include "games/adventure/proof/late_child.h"
#include <cmath>

namespace adventure {

class FirstSteps : public InLayout {
protected:
    /// Plays a layout (level) like a child who only does what the tutorial's hands show. Stops when this child has won,
    /// or has come as far as `soFar`. Fails if neither happens within `longest` seconds.
    static void Copies(int layout, bool hasFingers, double frame, double longest, float soFar = INFINITY)
    {
        const Trial trial(layout);
        LateChild child(hasFingers);
        const auto is = [](GameManager::GameState state) { return GameManager::Instance->State == state; };
        for (double time = 0; time < longest && !is(GameManager::GameState::Dead); time += frame) {
            child.DoAFrame(frame);
            if (is(GameManager::GameState::Finish) || PlaceOf(Hero())._x > soFar)
                return;
        }
        ADD_FAILURE() << "layout " << layout << (hasFingers ? ", fingers, " : ", keys, ") << 1 / frame << " frames, at "
                      << PlaceOf(Hero())._x << " after " << child._seen;
    }
};

TEST_F(FirstSteps, AChildWhoOnlyCopiesTheHandsWinsTheFirstLayoutsWithFingersAndWithKeys)
{
    for (const int layout : {1, 2, 3, 4, 5, 10})
        for (const bool hasFingers : {true, false})
            for (const double frame : {Thumbs::FrameTime, 1 / 12.0})
                Copies(layout, hasFingers, frame, 180);
}

TEST_F(FirstSteps, AChildWhoOnlyCopiesTheHandsPassesTheFirstObstaclesOfEveryLayout)
{
    for (int layout = 1; layout <= LayoutCount; ++layout)
        Copies(layout, layout % 2, Thumbs::FrameTime, 60, 13);
}

TEST_F(FirstSteps, AChildWhoOnlyCopiesTheHandsGetsOverGroundThatFalls)
{
    for (const auto& [layout, behind] : {std::pair{8, 48.0f}, {11, 104.0f}, {19, 23.0f}, {28, 23.0f}})
        for (const bool hasFingers : {true, false})
            Copies(layout, hasFingers, Thumbs::FrameTime, 90, behind);
}

TEST_F(FirstSteps, AChildWhoHasLostToARivalBeatsHimByCopyingTheHands)
{
    constexpr int Lives = 9;
    for (const int layout : {9, 19, 29})
        for (const bool hasFingers : {true, false}) {
            const Trial trial(layout);
            GlobalValue::SetSaveLives(Lives);
            PutHero(Thing("Arena").WorldPosition().Flat());
            // He faces left in one fight and right in the other, and still does when the hands first appear.
            Thumbs().Play(std::string(30, '.') + (hasFingers ? "l" : "r"));
            LateChild child(hasFingers);
            const auto isOver = [] { return GameManager::Instance->State != GameManager::GameState::Playing; };
            for (double time = 0; time < 240 && !isOver(); time += Thumbs::FrameTime) {
                child.DoAFrame(Thumbs::FrameTime);
                EXPECT_TRUE(child._seen.empty() || GlobalValue::SaveLives() < Lives)
                    << "a child who hasn't lost a life sees no hand";
            }
            EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Finish) << layout << " " << child._seen;
        }
}

TEST_F(FirstSteps, FromWhereverHeStandsTheHandsLeadOn)
{
    constexpr float Step = 2.6f, Onwards = 1.5f;
    constexpr double Longest = 16; // seconds
    for (const int layout : {1, 2, 3, 4})
        for (float x = 1;; x += Step) {
            const Trial trial(layout);
            if (x > FindTagged("Finish")->WorldPosition()._x - 3)
                break;
            const CastHit ground = Physics::Ray({x, 12}, {0, -1}, 14, {GameManager::Instance->groundLayer});
            if (!ground)
                continue;
            PutHero(ground._point.Flat());
            Run(0.2f);
            if (!Hero().isGrounded()) // there are thorns
                continue;
            LateChild child(true);
            const auto isOn = [&] { return Hero().isGrounded() && PlaceOf(Hero())._x > x + Onwards; };
            for (double time = 0; time < Longest && !isOn(); time += Thumbs::FrameTime)
                child.DoAFrame(Thumbs::FrameTime);
            EXPECT_TRUE(isOn() && GameManager::Instance->Respawns() == 0)
                << layout << " from " << x << " " << child._seen;
        }
}

TEST_F(FirstSteps, AChildWhoPlaysWellSeesNoHand)
{
    constexpr size_t Beginning = 8; // the first moves don't count, because the first layout begins by showing hands
    for (int layout = 1; layout <= 12; ++layout) {
        const Trial trial(layout);
        Thumbs thumbs;
        const std::string way = KeptWay(layout);
        for (size_t move = 0; move < way.size() && !thumbs.HasWon(); ++move) {
            thumbs.Move(way[move]);
            for (const char* hand : {"ToRight", "ToLeft", "Up", "Over", "Climb", "Inside"})
                EXPECT_FALSE(move > Beginning && ControllerInput::Instance->Find("FirstSteps")->Find(hand)->IsShown())
                    << layout << " " << hand << " at " << PlaceOf(Hero())._x;
        }
    }
}

TEST_F(FirstSteps, AChildWhoHasFallenIsHeldThereAndShownHowToJump)
{
    const Trial trial(3);
    Thumbs thumbs;
    for (int moves = 0; moves < 60 && !thumbs.HasFailed(); ++moves)
        thumbs.Move('r');
    ASSERT_EQ(GameManager::Instance->Respawns(), 1);
    thumbs.Play("." + std::string(60, 'r'));
    EXPECT_EQ(GameManager::Instance->Respawns(), 1);
    EXPECT_TRUE(FindObject("FirstSteps/Over"));
    thumbs.Play(".jjRRRRR."); // he jumps first and runs too late, so he is held back; the next jump gets him across
    EXPECT_EQ(GameManager::Instance->Respawns(), 1);
    thumbs.Play(".jRRRRRrr..");
    EXPECT_TRUE(Hero().isGrounded() && PlaceOf(Hero())._x > 28);
}

TEST_F(FirstSteps, AChildWhoLetsGoForAMomentAfterAFallIsNotToldToRun)
{
    const Trial trial(2);
    Thumbs thumbs;
    thumbs.Play("rr");
    PutHero({6, -20});
    thumbs.Play(std::string(16, '.'));
    EXPECT_EQ(GameManager::Instance->Respawns(), 1);
    EXPECT_FALSE(FindObject("FirstSteps/ToRight"));
    thumbs.Play(std::string(48, '.'));
    EXPECT_TRUE(FindObject("FirstSteps/ToRight"));
}

TEST_F(FirstSteps, AChildWhoHasFallenMayTurnAwayFromThere)
{
    for (const char way : {'l', 'r'}) {
        const Trial trial(3);
        Thumbs thumbs;
        thumbs.Play("rr");
        PutHero({27, -20});
        thumbs.Move('.');
        thumbs.Move(way);
        PutHero({25.6f, 1});
        thumbs.Move(way);
        EXPECT_EQ(bool(FindObject("FirstSteps/Over")), way == 'r');
    }
}

}
