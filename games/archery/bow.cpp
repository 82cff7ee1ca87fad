#include "games/archery/bow.h"
#include "engine/draw/camera.h"
#include "engine/physics/body.h"
#include "engine/ui/input.h"
#include "games/archery/scores.h"
#include "games/host/guide/guide.h"
#include <utility>

namespace archery {

COMPONENT(BowRope);
COMPONENT(BowController);

void BowRope::OnLateFrame()
{
    const Point3 top = _bowTopPoint->WorldPosition(), bottom = _bowBottomPoint->WorldPosition();
    const Point3 nock = _arrowCatchPoint ? _arrowCatchPoint->WorldPosition() : bottom;
    _rope1->SetPoints({top, nock});
    _rope2->SetPoints({nock, bottom});
}

void BowController::CreateArrow()
{
    if (DataManager::instance()->NumberOfArrows() <= 0)
        return;
    _currentArrow = Copy(*_arrow, &Owner()).Get<Arrow>();
    Get<BowRope>()->_arrowCatchPoint = _currentArrow->Find("ArrowCatchPoint");
}

void BowController::OnFrame()
{
    if (HasStopped())
        _hint->Show();
    const PointerState& pointer = Input::Pointer();
    const Point touched = Camera::Main()->ToWorld(pointer._position).Flat();
    if (pointer._wentDown && !Input::IsOverUi())
        ClickBegan(touched);
    else if (pointer._movement != Point{})
        _hasMoved = true;
    const Point finger = touched + _fromTouched;
    if (_clickBegan && _hasMoved)
        ClickMoved(finger);
    if (pointer._wentUp)
        ClickReleased(finger);
}

void BowController::OnPhysicsStep()
{
    if (std::exchange(_launchesNextStep, false))
        LaunchTheArrow();
}

void BowController::ClickBegan(Point touched)
{
    constexpr Point Nock{-0.5f, 0};
    const Point bow = Owner().WorldPosition().Flat();
    _fromTouched = {};
    if (!IsBehindLimit(touched)) {
        _fromTouched = bow + Nock - touched;
        _arrowForce = {};
    }
    _radius = Distance(bow, touched + _fromTouched);
    _clickBegan = true;
    _hasMoved = false;
}

void BowController::ClickMoved(Point finger)
{
    // Converts the force into the speed of the dots, for a mass of 1. The arrow itself flies a little faster, but
    // starts further back. With this number, the dots show almost exactly where the arrow will hit.
    constexpr float PreviewSpeed = 0.0185f;
    if (!IsBehindLimit(finger))
        return;
    const Point bow = Owner().WorldPosition().Flat(), aim = Direction(bow - finger);
    Owner().SetAngle(DegreesOf(aim));
    if (!_currentArrow)
        return;
    const Point rest = _rightClampPoint->WorldPosition().Flat();
    _currentArrow->PullTo(rest - aim * (Distance(bow, finger) - _radius), rest,
                          _leftClampPoint->WorldPosition().Flat());
    _arrowForce = _currentArrow->Force();
    _hint->SetShown(_hint->IsShown() && Length(_arrowForce) < _requiredLaunchForce);
    if (Length(_arrowForce) > _requiredLaunchForce)
        _path->Draw(rest, _arrowForce * PreviewSpeed / _currentArrow->Get<Body>()->Mass());
    else
        _path->Reset();
}

void BowController::ClickReleased(Point finger)
{
    if (std::exchange(_clickBegan, false) && IsBehindLimit(finger))
        _launchesNextStep = true;
}

void BowController::LaunchTheArrow()
{
    DataManager& data = *DataManager::instance();
    _path->Reset();
    if (!_currentArrow || data.NumberOfArrows() <= 0 || Length(_arrowForce) < _requiredLaunchForce)
        return;
    data.SetNumberOfArrows(data.NumberOfArrows() - 1);
    Get<BowRope>()->_arrowCatchPoint = nullptr;
    _currentArrow->Owner().SetParent(_arrowParent.Get(), Keep::World);
    std::exchange(_currentArrow, nullptr)->Launch(_arrowForce);
    AudioController::Current().PlayCoinCollected();
    AudioClips::instance()->PlayArrowSwooshSFX();
}

}
