#include "penalty_controller.h"
#include "engine/motion/ease.h"
#include "engine/motion/tween.h"
#include "engine/ui/input.h"
#include "global_game_manager.h"
#include "player_controller.h"

namespace FingerSoccer {

COMPONENT(PenaltyController);
COMPONENT(GoalKeeperController);

constexpr int Kicks = 10;

void PenaltyController::OpenGoal() const
{
    opponentGoalTrigger->SetShown(Kicker() == Side::First);
    playerGoalTrigger->SetShown(Kicker() == Side::Second);
}

void PenaltyController::updateResultArray(Side kicker, bool isGoal)
{
    Image& lamp = *(kicker == Side::First ? player1Lights : player2Lights)[size_t(penaltyRound - 1) / 2];
    lamp.SetPicture(resultMat.at(isGoal ? 1 : 2));
    Tween::Punch(lamp.Owner(), 0.5f);
    if (++penaltyRound > Kicks)
        After(0.2f, [] { Match().manageGameFinishState(); });
    OpenGoal();
}

// ---- keepers ----

void GoalKeeperController::OnStart() { Start(Keep()); }

bool GoalKeeperController::IsGoalkeeper() const
{
    const Disc& disc = *Get<Disc>();
    return penalties->Kicker() != disc.GetSide() && !disc.IsGliding() && Match().IsInPlay();
}

void GoalKeeperController::PutAt(float y) { Owner().SetPosition(Point{penalties->penaltyKickGKPosition._x, y}); }

Routine GoalKeeperController::Keep()
{
    co_await Seconds(startDelay);
    for (;;) {
        co_await Until([this] { return IsGoalkeeper(); });
        Get<Body>()->SetKind(BodyKind::Moved); // so that the ball doesn't knock it aside
        while (IsGoalkeeper())
            if (Get<Disc>()->GetSide() == Side::First)
                co_await FollowFinger();
            else
                co_await CrossTheGoal();
        Get<Body>()->SetKind(BodyKind::Dynamic);
        if (penaltyHelperArrow)
            penaltyHelperArrow->Hide();
    }
}

Routine GoalKeeperController::CrossTheGoal()
{
    const float from = Owner().Position()._y, to = Random::Number(0, from < 0 ? 4 : -4);
    for (float t = 0; t < 1 && IsGoalkeeper(); t += Time::Frame() * moveSpeed) {
        PutAt(Lerp(from, to, Eased(Ease::SmoothStep, t)));
        co_await NextFrame();
    }
}

Routine GoalKeeperController::FollowFinger()
{
    if (penaltyHelperArrow)
        penaltyHelperArrow->Show();
    co_await Until([this] { return !IsGoalkeeper() || Get<playerController>()->IsJustTouched(); });
    if (IsGoalkeeper() && penaltyHelperArrow)
        penaltyHelperArrow->Destroy();
    while (IsGoalkeeper() && Input::Pointer()._isDown) {
        PutAt(Clamp(FingerOnField()._y, -7, 6));
        co_await NextFrame();
    }
    if (IsGoalkeeper())
        PutAt(penalties->penaltyKickGKPosition._y);
}

}
