#include "deep.h"
#include "engine/physics/physics.h"
#include "engine/physics/physics_world.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

// What Bullet moves.

static btTransform ToBullet(const Seat& seat) { return btTransform(ToBullet(seat._turn), ToBullet(seat._at)); }
static Seat FromBullet(const btTransform& at) { return {FromBullet(at.getOrigin()), FromBullet(at.getRotation())}; }

static const Slot& SlotOf(const btCollisionObject& object, int child)
{
    const Part& part = *static_cast<const Part*>(object.getUserPointer());
    return Space::Deep().At(DeepSpace::Of(part).SlotOf(child));
}

/// Called for each new point where two solids touch: sets friction and bounce by our own rules.
static bool SetMaterial(btManifoldPoint& point, const btCollisionObjectWrapper* a, int, int aChild,
                        const btCollisionObjectWrapper* b, int, int bChild)
{
    const auto& first = static_cast<const DeepCollider&>(*SlotOf(*a->getCollisionObject(), aChild)._collider);
    const auto& second = static_cast<const DeepCollider&>(*SlotOf(*b->getCollisionObject(), bChild)._collider);
    point.m_combinedFriction = FrictionOf(first, second);
    point.m_combinedRollingFriction = std::max(first.Rolling(), second.Rolling());
    point.m_combinedSpinningFriction = point.m_combinedRollingFriction;
    // Below some speed nothing bounces on its floor, or it would never come to rest.
    const btRigidBody* bodies[] = {btRigidBody::upcast(a->getCollisionObject()),
                                   btRigidBody::upcast(b->getCollisionObject())};
    const btVector3 where = point.getPositionWorldOnB();
    const auto velocity = [&](const btRigidBody& body) {
        return body.getVelocityInLocalPoint(where - body.getWorldTransform().getOrigin());
    };
    const float speed = std::fabs((velocity(*bodies[0]) - velocity(*bodies[1])).dot(point.m_normalWorldOnB));
    const float pull = std::fabs(ToBullet(Physics3::Gravity).dot(point.m_normalWorldOnB));
    const float bounce = BounceOf(first, second);
    const bool settles = bounce < 0.99f && speed < 1.2f * pull * DeepSpace::Substep * bounce / (1 - bounce);
    point.m_combinedRestitution = settles ? 0 : bounce;
    return true;
}

namespace {
struct Filter final : btOverlapFilterCallback {
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
    {
        if (!(a->m_collisionFilterGroup & b->m_collisionFilterMask) ||
            !(b->m_collisionFilterGroup & a->m_collisionFilterMask))
            return false;
        const auto solids = [](const btBroadphaseProxy* proxy) -> const std::vector<DeepBody::Solid>& {
            const auto* object = static_cast<const btCollisionObject*>(proxy->m_clientObject);
            return DeepSpace::Of(*static_cast<const Part*>(object->getUserPointer()))._solids;
        };
        const Space& space = Space::Deep();
        for (const DeepBody::Solid& first : solids(a))
            for (const DeepBody::Solid& second : solids(b))
                if (space.Meet(space.At(first._slot), space.At(second._slot)))
                    return true;
        return false;
    }
};
}

/// Bullet's own pools would take 4 MB, even where nothing ever falls. What doesn't fit into small ones comes from the
/// heap.
static btDefaultCollisionConstructionInfo SmallPools()
{
    btDefaultCollisionConstructionInfo wanted;
    wanted.m_defaultMaxPersistentManifoldPoolSize = wanted.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return wanted;
}

DeepSpace::DeepSpace()
    : _configuration(SmallPools()), _dispatcher(&_configuration),
      _world(&_dispatcher, &_broadphase, &_solver, &_configuration)
{
    static Filter filter;
    _world.setForceUpdateAllAabbs(false);
    _world.getPairCache()->setOverlapFilterCallback(&filter);
    gContactAddedCallback = &SetMaterial;
}

// ---- bodies ----

void DeepSpace::Make(Part& part)
{
    auto* solved = new DeepBody({0, nullptr, &_nothing});
    part._solved = solved;
    solved->_body.setUserPointer(&part);
    solved->_body.setWorldTransform(ToBullet(SeatOf(*part._object, part._to)));
    if (auto* own = static_cast<Body3*>(part._body)) {
        own->_part = &part;
        Settle(part);
        own->SetVelocity(std::exchange(own->_startVelocity, {}));
        own->SetSpin(std::exchange(own->_startSpin, {}));
    }
}
void DeepSpace::Remove(Part& part)
{
    TakeOut(part);
    delete &Of(part);
    part._solved = nullptr;
}

void DeepSpace::TakeOut(Part& part)
{
    if (std::exchange(Of(part)._inWorld, false))
        _world.removeRigidBody(&Of(part)._body);
}
void DeepSpace::TakeIn(Part& part)
{
    DeepBody& solved = Of(part);
    if (std::exchange(solved._inWorld, true))
        return;
    if (solved._solids.empty())
        _world.addRigidBody(&solved._body, 0, 0); // it has no form, and meets nothing
    else
        _world.addRigidBody(&solved._body);
    _world.updateSingleAabb(&solved._body);
}

Seat DeepSpace::SolvedSeat(const Part& part) const
{
    const DeepBody& solved = Of(part);
    return FromBullet(solved._body.getWorldTransform() * solved._middle.inverse());
}
Point3 DeepSpace::SolvedPlace(const Part& part) const
{
    return FromBullet(Of(part)._body.getWorldTransform().getOrigin());
}

static void SetPlace(btRigidBody& body, const btTransform& at)
{
    body.setWorldTransform(at);
    body.setInterpolationWorldTransform(at);
}

void DeepSpace::Put(Part& part, const Seat& seat)
{
    DeepBody& solved = Of(part);
    SetPlace(solved._body, ToBullet(seat) * solved._middle);
    if (part.IsDynamic())
        solved._body.activate(true);
    else {
        solved._body.setLinearVelocity({0, 0, 0});
        solved._body.setAngularVelocity({0, 0, 0});
    }
    if (solved._inWorld)
        _world.updateSingleAabb(&solved._body);
}

void DeepSpace::Halt(Part& part)
{
    btRigidBody& body = Of(part)._body;
    body.setLinearVelocity({0, 0, 0});
    body.setAngularVelocity({0, 0, 0});
    body.forceActivationState(ISLAND_SLEEPING);
}

void DeepSpace::Lead(Part& part, const Seat& seat, float seconds)
{
    DeepBody& solved = Of(part);
    btRigidBody& body = solved._body;
    if (!body.isKinematicObject()) {
        TakeOut(part);
        body.setCollisionFlags((body.getCollisionFlags() & ~btCollisionObject::CF_STATIC_OBJECT) |
                               btCollisionObject::CF_KINEMATIC_OBJECT);
        body.forceActivationState(DISABLE_DEACTIVATION);
        TakeIn(part);
    }
    solved._start = body.getWorldTransform();
    solved._goal = ToBullet(seat) * solved._middle;
    btVector3 velocity, spin;
    btTransformUtil::calculateVelocity(solved._start, solved._goal, seconds, velocity, spin);
    body.setLinearVelocity(velocity);
    body.setAngularVelocity(spin);
    solved._led = true;
}

/// The solver doesn't wake sleeping bodies when their floor moves away.
void DeepSpace::WakeTouching(Part& part)
{
    const btCollisionObject* own = &Of(part)._body;
    for (int i = 0; i < _dispatcher.getNumManifolds(); ++i) {
        const btPersistentManifold& contact = *_dispatcher.getManifoldByIndexInternal(i);
        if (contact.getBody0() == own)
            contact.getBody1()->activate();
        else if (contact.getBody1() == own)
            contact.getBody0()->activate();
    }
}

void DeepSpace::Wake(Part& part, bool awake) { awake ? Of(part)._body.activate(true) : Halt(part); }
bool DeepSpace::IsAwake(const Part& part) const { return Of(part)._body.isActive(); }

// ---- solids ----

void DeepSpace::DropSolid(Slot& slot)
{
    if (!slot._part || !slot._collider)
        return;
    DeepBody& solved = Of(*slot._part);
    const int place = int(&slot - _slots.data());
    if (!std::erase_if(solved._solids, [place](const DeepBody::Solid& solid) { return solid._slot == place; }))
        return;
    WakeTouching(*slot._part);
    TakeOut(*slot._part);
    solved._rebuild = slot._part->_stale = true;
}

void DeepSpace::Bake(int place)
{
    Slot& slot = _slots[place];
    Part& part = *slot._part;
    DeepBody& solved = Of(part);
    const auto own = std::find_if(solved._solids.begin(), solved._solids.end(),
                                  [place](const DeepBody::Solid& solid) { return solid._slot == place; });
    const bool isIn = own != solved._solids.end();
    if (slot._leaf < 0 || !_leaves[slot._leaf]._node)
        return DropSolid(slot);
    const btTransform at = ToBullet(SeatOf(*part._object, {})).inverse() * _pieces[slot._leaf]._at;
    if (isIn && (own->_at.getOrigin() - at.getOrigin()).length2() < 1e-10f &&
        std::fabs(own->_at.getRotation().dot(at.getRotation())) > 0.999999f)
        return;
    const Box box = Bounds(slot);
    part._size = std::max(part._size, Length(box._max - box._min));
    TakeOut(part);
    if (isIn)
        own->_at = at;
    else
        solved._solids.push_back({place, at});
    solved._rebuild = part._stale = true;
}

/// Makes one form of all solids of a part, around their centre of mass.
void DeepSpace::Rebuild(Part& part)
{
    DeepBody& solved = Of(part);
    const btTransform seat = solved._body.getWorldTransform() * solved._middle.inverse();
    const auto shapeOf = [&](const DeepBody::Solid& solid) { return _pieces[_slots[solid._slot]._leaf]._shape.get(); };
    btVector3 middle(0, 0, 0);
    float volume = 0;
    solved._radius = part._size;
    for (const DeepBody::Solid& solid : solved._solids) {
        btVector3 min, max;
        shapeOf(solid)->getAabb(solid._at, min, max);
        const btVector3 size = max - min;
        volume += size.x() * size.y() * size.z();
        middle += solid._at.getOrigin() * (size.x() * size.y() * size.z());
        solved._radius = std::min(solved._radius, size[size.minAxis()] / 2);
    }
    solved._middle.setIdentity();
    if (const auto* own = static_cast<const Body3*>(part._body); own && own->_hasMassCentre)
        solved._middle.setOrigin(ToBullet(own->_massCentre));
    else if (part.IsDynamic() && volume > 0)
        solved._middle.setOrigin(middle / volume);

    const btTransform back = solved._middle.inverse();
    btCollisionShape* shape = &_nothing;
    const auto isInMiddle = [&](const btTransform& at) {
        return at.getOrigin().length2() < 1e-12f && std::fabs(at.getRotation().w()) > 0.999999f;
    };
    solved._compound = nullptr;
    if (solved._solids.size() == 1 && isInMiddle(back * solved._solids[0]._at))
        shape = shapeOf(solved._solids[0]);
    else if (!solved._solids.empty()) {
        solved._compound = std::make_unique<btCompoundShape>();
        for (const DeepBody::Solid& solid : solved._solids)
            solved._compound->addChildShape(back * solid._at, shapeOf(solid));
        shape = solved._compound.get();
    }
    solved._body.setCollisionShape(shape);
    SetPlace(solved._body, seat * solved._middle);
}

void DeepSpace::Settle(Part& part)
{
    DeepBody& solved = Of(part);
    btRigidBody& body = solved._body;
    const bool isOther = part.IsDynamic() == body.isStaticOrKinematicObject();
    if (isOther || solved._rebuild) {
        TakeOut(part);
        Rebuild(part);
        body.forceActivationState(ACTIVE_TAG);
        solved._rebuild = false;
    }
    int flags = btCollisionObject::CF_CUSTOM_MATERIAL_CALLBACK;
    if (part.IsDynamic())
        SetMass(static_cast<const Body3&>(*part._body), body);
    else {
        body.setMassProps(0, {0, 0, 0});
        flags |=
            body.isKinematicObject() ? btCollisionObject::CF_KINEMATIC_OBJECT : btCollisionObject::CF_STATIC_OBJECT;
    }
    body.setCollisionFlags(flags);
    if (part.IsDynamic())
        SetSleep(static_cast<const Body3&>(*part._body), solved);
    TakeIn(part);
}

void DeepSpace::SetMass(const Body3& own, btRigidBody& body)
{
    const float mass = std::max(own._mass, 1e-6f);
    btVector3 inertia(0, 0, 0);
    body.getCollisionShape()->calculateLocalInertia(mass, inertia);
    body.setMassProps(mass, inertia);
    body.updateInertiaTensor();
    body.setLinearFactor(ToBullet(own._moves));
    body.setAngularFactor(ToBullet(own._turns));
    body.setDamping(1 - std::exp(-own._drag), 1 - std::exp(-own._spinDrag));
    body.setFlags(BT_DISABLE_WORLD_GRAVITY | BT_ENABLE_GYROSCOPIC_FORCE_IMPLICIT_BODY);
}

void DeepSpace::SetSleep(const Body3& own, DeepBody& solved)
{
    const bool isBall = PhysicsWorld::Family() == PhysicsFamily::Balls;
    const float speed = (isBall ? 0.35f : 0.2f) * PhysicsWorld::TypicalSize();
    if (own._sleepSpeed > 0)
        solved._body.setSleepingThresholds(own._sleepSpeed, own._sleepSpeed / std::max(solved._radius, 1e-6f));
    else
        solved._body.setSleepingThresholds(speed, isBall ? 0.5f : 0.2f);
    if (own._neverSleeps != (solved._body.getActivationState() == DISABLE_DEACTIVATION))
        solved._body.forceActivationState(own._neverSleeps ? DISABLE_DEACTIVATION : ACTIVE_TAG);
}

}
