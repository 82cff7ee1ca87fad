#include "ball_manager.h"
#include "games/kit/usual_frames.h"
#include "global_game_manager.h"
#include <cmath>

namespace FingerSoccer {

COMPONENT(BallManager);

static Point PushFromBorders(Point ball)
{
    const bool isBesideGoal = std::abs(ball._x) > 15.3f && (ball._y > 2.7f || ball._y < -4.7f);
    return {isBesideGoal ? -std::copysign(1.f, ball._x) : 0, ball._y < -9.8f ? 1.f : ball._y > 7.8f ? -1.f : 0};
}

void BallManager::PutAt(Point place)
{
    trail->SwitchOn(false);
    Get<Body>()->SetVelocity({});
    Owner().SetPosition(place);
    After(1, [this] { trail->SwitchOn(true); });
}

void BallManager::OnPhysicsStep()
{
    Body& body = *Get<Body>();
    const float drag = Length(body.Velocity()) < 0.5f ? 2 : 0.9f;
    if (drag != body.Drag())
        body.SetDrag(drag);
    body.AddForce(PushFromBorders(Owner().Position().Flat()));
}

Routine BallManager::CountShotsToGate()
{
    for (;;) {
        co_await NextFrame();
        const Side side = Match().IsTurnOf(Side::First) ? Side::First : Side::Second;
        const Object& gate = side == Side::First ? *opponentGate : *playerGate;
        if (Match().IsInPlay() && Distance(Owner().Position(), gate.Position()) <= threshold) {
            ++Match().RecordOf(side)._shootsToGate;
            co_await Seconds(5);
        }
    }
}

void BallManager::HearCollision(const Contact& contact)
{
    if (!_isSpinning && contact._object && contact._object->Get<Disc>())
        Start(Spin());
}

Routine BallManager::Spin()
{
    _isSpinning = true;
    for (float t = 0; t < 1 && !Match().goalHappened; t += Time::Frame() * 0.4f) {
        picture->SetAngle(picture->Angles()._z + rotationSpeed * (1 - t) * UsualFrames());
        co_await NextFrame();
    }
    _isSpinning = false;
}

void BallManager::HearTriggerEnter(const Contact& contact)
{
    if (contact._name == "OpponentGoalTrigger")
        Match().CountGoal(Side::First);
    else if (contact._name == "playerGoalTrigger")
        Match().CountGoal(Side::Second);
}

}
