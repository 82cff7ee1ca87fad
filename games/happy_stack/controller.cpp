#include "games/happy_stack/controller.h"
#include "engine/draw/camera.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "games/host/ui_controller.h"

namespace HappyStackGame {

COMPONENT(Controller);

static Point Finger() { return Camera::Main()->Through(Input::Pointer()._position)._from.Flat(); }

Routine Controller::Live()
{
    while (!Input::Pointer()._wentDown || Input::IsOverUi() || UIController::_uiController->IsPause)
        co_await NextFrame();
    Source().currentShape = nullptr;
    co_await FollowFinger();
    AudioController::Current().PlayClip(Source().release);
    co_await EndOfFrame();
    Source().NewAfterDelay();
    co_await MakeRoom();
    Get<Collider>()->SetTrigger(false);
    Get<Body>()->SetKind(BodyKind::Dynamic);
    Get<Body>()->SetVelocity({}); // it isn't thrown
}

Routine Controller::FollowFinger()
{
    const Point besideFinger = Point{-0.5f, 1} * Source().inputOffset;
    float held = 0;
    while (Input::Pointer()._isDown) {
        held += Time::Frame();
        if (held > Source().tapTime)
            Owner().SetPosition(Finger() + besideFinger);
        co_await NextFrame();
    }
    if (held <= Source().tapTime)
        Owner().SetPosition(Finger());
}

Routine Controller::MakeRoom()
{
    constexpr float LongestPush = 0.3f;
    for (float pushed = 0; pushed < LongestPush; pushed += Time::Frame()) {
        const std::vector<Collider*> overlapped = Overlapped();
        if (overlapped.empty() || int(overlapped.size()) > Source().maxAdjustIntersections)
            break;
        Owner().SetPosition(Owner().Position().Flat() + WayOut(overlapped) * Source().adjustSpeed * Time::Frame());
        co_await NextFrame();
    }
}

std::vector<Collider*> Controller::Overlapped() const
{
    std::vector<Collider*> overlapped;
    for (Collider& other : All<Collider>())
        if (!other.IsTrigger() && other.Overlaps(*Get<Collider>()))
            overlapped.push_back(&other);
    return overlapped;
}

/// The direction that leads out of the overlapped colliders. The vector is longer if several push the same way.
Point Controller::WayOut(const std::vector<Collider*>& overlapped) const
{
    constexpr Point Up{0, 1};
    const Point3 size = overlapped[0]->BoundsMax() - overlapped[0]->BoundsMin();
    if (overlapped.size() == 1 && size._x > 2 * size._y)
        return Up;
    Point sum;
    for (const Collider* other : overlapped)
        sum += Direction(Owner().WorldPosition().Flat() - ClosestPoint(*other));
    return Length(sum) > 1e-3f ? sum : Up;
}

/// Returns the point of the collider that is nearest to the middle of this shape. If the middle of this shape is inside
/// the collider, returns the middle of the collider.
Point Controller::ClosestPoint(const Collider& collider) const
{
    constexpr float Reach = 5;
    Point closest = collider.Owner().WorldPosition().Flat();
    float nearest = Reach;
    for (int degrees = 0; degrees < 360; degrees += 9)
        for (const CastHit& hit : Physics::RayAll(Owner().WorldPosition().Flat(), DirectionOf(90.f - degrees), Reach))
            if (hit._collider == &collider && hit._distance > 0 && hit._distance < nearest) {
                nearest = hit._distance;
                closest = hit._point.Flat();
            }
    return closest;
}

void Controller::HearCollision(const Contact& contact)
{
    if (contact._speed < movingThreshold || !contact._object || !contact._object->Get<Controller>())
        return;
    collisionParticles->Owner().SetWorldPosition(contact._point);
    collisionParticles->Play();
}

}
