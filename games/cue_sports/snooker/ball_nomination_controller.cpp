#include "ball_nomination_controller.h"
#include "engine/ui/input.h"
#include "games/cue_sports/match/generic_ball_behaviour.h"
#include "games/cue_sports/match/shot_input_controller.h"
#include "games/cue_sports/match/shot_progress_controller.h"
#include "games/cue_sports/match/view_controller.h"
#include <algorithm>

namespace CueSports {

COMPONENT(BallNominationController);

void BallNominationController::ActivateBallNomination(const std::vector<int>& targetIDs)
{
    TurnOffIcons();
    for (const Ref<GenericBallBehaviour>& ball : Match().shotProgressController->Balls) {
        if (std::ranges::count(targetIDs, ball->BallId()) == 0)
            continue;
        Object& icon = *nominationIcons.at(_marked.size());
        const Point3 place = ball->Owner().Position();
        icon.SetPosition({place._x, icon.Position()._y, place._z});
        icon.Show();
        _marked.push_back(ball);
    }
    if (BallNominationActive())
        Match().shotInputController->_toNominate = _marked.front()->Owner().Position();
}

void BallNominationController::OnFrame()
{
    if (!BallNominationActive() || !Input::Pointer()._wentUp || Input::IsOverUi())
        return;
    const Point3 finger = Match().viewController->OnTable(Input::Pointer()._position);
    const auto distance = [finger](const auto& ball) { return Distance(finger, ball->Owner().Position()); };
    const auto nearest = std::ranges::min(Match().shotProgressController->Balls, {}, distance);
    if (distance(nearest) <= _reach && std::ranges::count(_marked, nearest) > 0)
        Select(nearest->BallId());
}

void BallNominationController::Select(int ballId)
{
    TurnOffIcons();
    Match().shotInputController->_toNominate.reset();
    OnBallSelected.Raise(ballId);
}

void BallNominationController::TurnOffIcons()
{
    _marked.clear();
    for (const Ref<Object>& icon : nominationIcons)
        icon->Hide();
}

}
