#include "games/follow_mum/flock.h"
#include "engine/draw/camera.h"
#include "engine/scene/screen.h"
#include "engine/ui/input.h"
#include "games/follow_mum/characters.h"
#include "games/follow_mum/game_manager.h"
#include <algorithm>

namespace follow_mum {

COMPONENT(FollowerController);
COMPONENT(FlockController);
COMPONENT(InputHandler);

Routine FollowerController::JumpToPosition(Cell cell)
{
    _isMoving = true;
    co_await Hop(cell);
    _isMoving = false;
}

void FollowerController::ActiveOutOfPathAnimation()
{
    AudioController::Current().PlayError();
    _animator->SetTrigger("Die");
    _animator->SetBool("Alive", false);
    Owner().DestroyAfter(0.5f);
}

void FlockController::CreateFollowers(int count, Cell position)
{
    _flockPosition = position;
    for (int i = 0; i < count; ++i) {
        Object& young = Copy(*CharacterManager::instance()->Current().Follower, Owner().Parent());
        _followers.emplace_back(young.Get<FollowerController>())->SetPosition(position + Down * i);
    }
    Owner().SetPosition(ConvertBoardToRealWorldPos(position));
}

void FlockController::RemoveFirstFollower()
{
    _followers.at(0)->ActiveOutOfPathAnimation();
    _followers.erase(_followers.begin());
    _flockPosition = _flockPosition - _lastMovingDir;
}

bool FlockController::IsMoving() const
{
    return std::ranges::any_of(_followers, [](const auto& young) { return young->IsMoving(); });
}

std::vector<Cell> FlockController::Cells() const
{
    std::vector<Cell> cells;
    for (const auto& young : _followers)
        cells.push_back(young->CurrentIndexPosition());
    return cells;
}

Routine FlockController::MoveLater(Cell direction)
{
    do
        co_await Seconds(0.01f);
    while (allowToMove && IsMoving());
    _delayInput = nullptr;
    if (allowToMove)
        MoveInDirection(direction);
}

void FlockController::MoveInDirection(Cell direction)
{
    if (_followers.empty())
        return;
    Stop(_delayInput);
    if (!allowToMove || IsMoving()) {
        _delayInput = Start(MoveLater(direction));
        return;
    }
    const Cell target = _flockPosition + direction;
    if (!leader->envManager->IsWalkableCeil(target))
        return;
    FollowMumTutorial& tutorial = *FollowMumTutorial::_Myinstance;
    if (!tutorial.IsDone && !leader->IsPositionOnRecentPath(target))
        return tutorial.Warn();
    if (std::ranges::count(Cells(), target) > 0)
        return;
    _lastMovingDir = direction;
    if (!tutorial.IsDone)
        tutorial.IncreaseCount();
    JumpToPosition(target);
}

void FlockController::JumpToPosition(Cell position)
{
    _flockPosition = position;
    Owner().SetPosition(_followers.at(0)->Owner().Position());
    for (const auto& young : _followers) {
        young->Start(young->JumpToPosition(position));
        position = young->CurrentIndexPosition(); // the field that it is leaving
    }
}

void InputHandler::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    if (Input::IsOverUi() || UIController::_uiController->IsPause) {
        _sendSwipe = true; // despite the name, true means: ignore the present press
        return;
    }
    if (finger._wentDown) {
        _touchDownPosition = finger._position;
        _downTime = Time::Now();
        _sendSwipe = false;
    }
    if (_sendSwipe)
        return;
    if (Distance(finger._position, _touchDownPosition) > _swipeThresHold * Screen::Height()) {
        _sendSwipe = true;
        const Camera& camera = *Camera::Main();
        Swiped.Raise(camera.Through(finger._position).At(1) - camera.Through(_touchDownPosition).At(1));
    } else if (!finger._isDown) {
        _sendSwipe = true;
        if (finger._wentUp && Time::Now() - _downTime < _longestTap)
            Tapped.Raise();
    }
}

}
