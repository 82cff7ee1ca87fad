#include "deep.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

// Runs a physics step in Bullet. The step is split into substeps, so that small, quick things don't pass through
// others.

Point3 DeepSpace::Gravity() const { return Physics3::Gravity; }

int DeepSpace::Substeps(float seconds) const
{
    const bool areBalls = PhysicsWorld::Family() == PhysicsFamily::Balls;
    const float pull = std::sqrt(200 * Length(Physics3::Gravity) / PhysicsWorld::TypicalSize());
    float parts = areBalls ? 2 : seconds * pull;
    int awake = 0;
    for (const std::unique_ptr<Part>& part : _parts)
        awake += part->IsDynamic() && IsAwake(*part);
    // How far a quick body may move in a substep, as a fraction of its radius. It may move farther if no other body is
    // awake.
    const float most = awake > 1 ? 0.25f : 0.7f;
    for (const std::unique_ptr<Part>& part : _parts)
        if (part->IsDynamic() && (areBalls || part->_body->IsFast()) && IsAwake(*part) && Of(*part)._radius > 0)
            parts =
                std::max(parts, Of(*part)._body.getLinearVelocity().length() * seconds / (most * Of(*part)._radius));
    return std::clamp(int(std::ceil(parts)), 1, awake > 1 ? 40 : 200);
}

/// Notes the part's speed before the substep. If code moves the part, also puts the part where it must be when the
/// substep begins.
void DeepSpace::BeginSubstep(Part& part, float way)
{
    DeepBody& solved = Of(part);
    btRigidBody& body = solved._body;
    solved._velocity = body.getLinearVelocity();
    solved._spin = body.getAngularVelocity();
    if (!solved._led)
        return;
    const btTransform at(solved._start.getRotation().slerp(solved._goal.getRotation(), way),
                         solved._start.getOrigin().lerp(solved._goal.getOrigin(), way));
    body.setWorldTransform(at);
    body.setInterpolationWorldTransform(at);
    _world.updateSingleAabb(&body);
}

void DeepSpace::Solve(float seconds)
{
    if (_parts.empty())
        return;
    const bool areBalls = PhysicsWorld::Family() == PhysicsFamily::Balls;
    const float size = PhysicsWorld::TypicalSize();
    btContactSolverInfo& settings = _world.getSolverInfo();
    settings.m_splitImpulsePenetrationThreshold = areBalls ? 0 : -0.04f * size;
    settings.m_restitutionVelocityThreshold = (areBalls ? 0.35f : 0.2f) * size;
    gContactBreakingThreshold = areBalls ? 0.001f : 0.02f; // the library has these two for all its worlds
    gDeactivationTime = areBalls ? 0.3f : 0.5f;

    for (const std::unique_ptr<Part>& part : _parts)
        if (part->IsDynamic())
            Of(*part)._body.setGravity(ToBullet(Physics3::Gravity) * part->_body->Gravity());
    _world.applyGravity();
    const int count = Substeps(seconds);
    Substep = seconds / count;
    for (int i = 0; i < count; ++i) {
        for (const std::unique_ptr<Part>& part : _parts)
            BeginSubstep(*part, float(i) / count);
        _world.Substep(Substep);
        CollectTouching(i + 1 == count);
    }
    _world.clearForces();
    for (const std::unique_ptr<Part>& part : _parts)
        if (std::exchange(Of(*part)._led, false)) {
            Of(*part)._body.setWorldTransform(Of(*part)._goal);
            _world.updateSingleAabb(&Of(*part)._body);
        }
}

void DeepSpace::WriteBack(Part& part)
{
    const Seat seat = SolvedSeat(part);
    part._object->SetWorldPosition(seat._at);
    part._object->SetWorldRotation(seat._turn);
    part._version = part._object->PlaceVersion();
}

// ---- contacts ----

void DeepSpace::CollectTouching(bool isLast)
{
    for (int i = 0; i < _dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& contact = *_dispatcher.getManifoldByIndexInternal(i);
        if (contact.getNumContacts() == 0)
            continue;
        const btManifoldPoint* nearest = &contact.getContactPoint(0);
        float impulse = 0;
        for (int k = 0; k < contact.getNumContacts(); ++k) {
            const btManifoldPoint& point = contact.getContactPoint(k);
            impulse = std::max(impulse, point.getAppliedImpulse());
            nearest = point.getDistance() < nearest->getDistance() ? &point : nearest;
        }
        const DeepBody& a = Of(*static_cast<const Part*>(contact.getBody0()->getUserPointer()));
        const DeepBody& b = Of(*static_cast<const Part*>(contact.getBody1()->getUserPointer()));
        const int slot = a.SlotOf(nearest->m_index0), other = b.SlotOf(nearest->m_index1);
        if (!HearsCollisions(slot) && !HearsCollisions(other))
            continue;
        // Solids that touch count as touching until they have clearly parted.
        if (nearest->getDistance() > 0 && impulse == 0 && !(isLast && Touches(slot, other)))
            continue;
        const btVector3 where = nearest->getPositionWorldOnB();
        const auto velocity = [&where](const DeepBody& body) {
            return body._velocity + body._spin.cross(where - body._body.getWorldTransform().getOrigin());
        };
        Touched(slot, other, FromBullet(where), FromBullet(-nearest->m_normalWorldOnB),
                FromBullet(velocity(b) - velocity(a)));
    }
}

}
