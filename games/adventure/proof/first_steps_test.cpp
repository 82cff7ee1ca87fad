#include "engine/scene/random.h"
#include "games/adventure/proof/in_layout.h"
#include "games/adventure/proof/late_child.h"

namespace adventure {

class FirstSteps : public InLayout {
protected:
    static bool IsOver()
    {
        using enum GameManager::GameState;
        return GameManager::Instance->State == Finish || GameManager::Instance->State == Dead;
    }
};

TEST_F(FirstSteps, WhoOnlyCopiesTheHandsWinsWithFingersAndWithKeys)
{
    constexpr double Longest = 150; // seconds
    for (const int layout : {1, 2})
        for (const bool hasFingers : {true, false})
            for (const double frame : {Thumbs::FrameTime, 1 / 12.0}) {
                const Trial trial(layout);
                LateChild child(hasFingers);
                for (double time = 0; time < Longest && !IsOver(); time += frame)
                    child.DoAFrame(frame);
                EXPECT_EQ(GameManager::Instance->State, GameManager::GameState::Finish)
                    << "layout " << layout << (hasFingers ? ", fingers, " : ", keys, ") << 1 / frame << " frames, at "
                    << PlaceOf(Hero())._x << " after " << child._seen;
            }
}

TEST_F(FirstSteps, WhoPlaysWellSeesNoHand)
{
    constexpr size_t Beginning = 8; // moves: the first layout shows at once how
    for (int layout = 1; layout <= 12; ++layout) {
        const Trial trial(layout);
        Thumbs thumbs;
        const std::string way = KeptWay(layout);
        for (size_t move = 0; move < way.size() && !thumbs.HasWon(); ++move) {
            thumbs.Move(way[move]);
            for (const char* hand : {"ToRight", "ToLeft", "Up", "Over", "Inside"})
                EXPECT_FALSE(move > Beginning && ControllerInput::Instance->Find("FirstSteps")->Find(hand)->IsShown())
                    << layout << " " << hand << " at " << PlaceOf(Hero())._x;
        }
    }
}

}
