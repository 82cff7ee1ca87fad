#include "games/pet_chase/building.h"
#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "games/pet_chase/effects.h"
#include "games/pet_chase/game_manager.h"
#include <cmath>

namespace pet_chase {

COMPONENT(BuildTargetPoint_petchase);
COMPONENT(PauseManager_petchase);
COMPONENT(BuildManager_petchase);
COMPONENT(WayToSpot);

void BuildTargetPoint_petchase::AssignItem(Object& item)
{
    _item = &item;
    _sign->Hide();
    _assignItemEvent.Raise();
}

void BuildTargetPoint_petchase::TryRemoveItem()
{
    if (_item)
        _item->Destroy();
    _sign->Show();
}

void PauseManager_petchase::PauseAll(bool pause)
{
    for (const Ref<Animator>& pet : {_dog, _cat})
        if (pet)
            pet->SetSpeed(pause ? 0 : 1);
    for (RoadSegmentController& road : All<RoadSegmentController>())
        road.SetMoveState(!pause);
    for (ScrollTexture_petchase& water : All<ScrollTexture_petchase>())
        water.SetScrollState(!pause);
    for (MoveEffect_petchase& bobbing : All<MoveEffect_petchase>(Hidden::Too))
        bobbing.SetMoveState(!pause);
    for (const Ref<Particles>& effect : _particles)
        if (effect)
            pause ? effect->Stop() : effect->Play();
    Get<PetChaseGameManager>()->Pause(pause);
}

void BuildManager_petchase::BuildItem(int buildIndex)
{
    if (_currentItem)
        return;
    _currentItem = &Copy(*_buildItems.at(size_t(buildIndex)).buildItem, &Owner());
    _currentItemIndex = buildIndex;
    Get<PauseManager_petchase>()->PauseAll(true);
    _arrows->SetTint(_invalidColor);
    _arrows->Show();
    GameAudio().PlayPrimarySFXSound(_buttonSound);
}

void BuildManager_petchase::OnLateFrame()
{
    if (!_currentItem)
        return;
    FollowFinger();
    if (!Input::Pointer()._isDown)
        Release();
}

bool BuildManager_petchase::Takes(const BuildTargetPoint_petchase& spot) const
{
    return spot.buildItemIndex == _currentItemIndex && !spot.HasItem() &&
           Distance(spot.Owner().WorldPosition(), _currentItem->WorldPosition()) < _acceptRange;
}

void BuildManager_petchase::FollowFinger()
{
    const Ray ray = Camera::Main()->Through(Input::Pointer()._position);
    const CastHit hit = Physics3::Ray(ray._from, ray._direction, 1e3f, {._layers = _layerMask});
    if (!hit)
        return;
    const auto onGrid = [this](float at) { return std::nearbyint((at - 1) / _snapSize) * _snapSize + 1; };
    _currentItem->SetWorldPosition({onGrid(hit._point._x), hit._point._y, onGrid(hit._point._z)});
    _arrows->SetTint(_invalidColor);
    for (const BuildTargetPoint_petchase& spot : All<BuildTargetPoint_petchase>())
        if (Takes(spot)) {
            _currentItem->SetWorldPosition(spot.Owner().WorldPosition());
            _arrows->SetTint(_validColor);
        }

    const Point3 place = _currentItem->WorldPosition();
    _arrows->Owner().SetWorldPosition(place + _buildItems.at(size_t(_currentItemIndex)).arrowOffset);
    if (Distance(place, _lastPos) > 0.01f)
        GameAudio().PlayPrimarySFXSound(_plopSound);
    _lastPos = place;
}

void BuildManager_petchase::Release()
{
    Get<PauseManager_petchase>()->PauseAll(false);
    for (BuildTargetPoint_petchase& spot : All<BuildTargetPoint_petchase>())
        if (Takes(spot)) {
            _currentItem->SetParent(&spot.Owner(), Keep::Local);
            _currentItem->SetPosition({});
            spot.AssignItem(*_currentItem);
            _currentItem->Get<Animator>()->SetTrigger("Place");
            Screenshake_petchase& camera = *Owner().GetBelow<Screenshake_petchase>();
            camera.Start(camera.Shake());
        }
    if (_currentItem->Parent() == &Owner())
        _currentItem->Destroy();
    _currentItem = nullptr;
    _arrows->Hide();
}

const BuildTargetPoint_petchase* WayToSpot::NearestAhead() const
{
    // The hand is shown for spots between these distances. At 19, the child has time to see its whole movement before
    // the pets reach the spot.
    constexpr float JustAhead = 4, InSight = 19;
    const BuildTargetPoint_petchase* nearest = nullptr;
    float least = InSight;
    for (const BuildTargetPoint_petchase& spot : All<BuildTargetPoint_petchase>())
        if (const float ahead = spot.Owner().WorldPosition()._z;
            !spot.HasItem() && ahead > JustAhead && ahead < least) {
            nearest = &spot;
            least = ahead;
        }
    return nearest;
}

void WayToSpot::OnLateFrame()
{
    for (const BuildTargetPoint_petchase& spot : All<BuildTargetPoint_petchase>())
        if (spot.HasItem())
            return Owner().Hide();
    const BuildTargetPoint_petchase* spot = NearestAhead();
    _way->Owner().SetShown(spot);
    if (!spot)
        return;
    _way->Lead(Hand::Middle(*_tools.at(size_t(spot->buildItemIndex))), Hand::Middle(spot->Owner()));
}
}
