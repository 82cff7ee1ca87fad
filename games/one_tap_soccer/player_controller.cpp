#include "ball_controller.h"
#include "engine/motion/tween.h"
#include "engine/scene/needed.h"
#include "one_tap_soccer_game_behaviour.h"

namespace OneTapSoccer {

/// The kicker.
class PlayerController final : public Component {
    void OnLateFrame() override
    {
        if (!ball->IsWaiting() || !input->IsKickWanted())
            return;
        ball->shootBall();
        Tween::TurnTo(*myShoe, swing, 0.1f).Ease(Ease::SmoothStep).ThereAndBack();
    }

    Needed<BallController> ball;
    Needed<UserInputManager> input;
    Needed<Object> myShoe; // turns about the hip
    float swing = 35;      // degrees

    DESCRIBE(PlayerController, Component, ball, input, myShoe, swing)
};

COMPONENT(PlayerController);

}
