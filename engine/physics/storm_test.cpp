#include "body.h"
#include "engine/physics/deep/colliders3.h"
#include "engine/physics/flat/colliders.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/random.h"
#include "physics_world.h"
#include "playground.h"
#include <cmath>
#include <cstdlib>

static long allocations = 0;
#if !__has_feature(address_sanitizer) // the sanitizer has an operator new of its own
void* operator new(size_t size)
{
    ++allocations;
    if (void* memory = std::malloc(size ? size : 1))
        return memory;
    throw std::bad_alloc();
}
void operator delete(void* memory) noexcept { std::free(memory); }
void operator delete(void* memory, size_t) noexcept { std::free(memory); }
#endif

namespace engine {

TEST_F(Playground, ACastAllocatesNothing)
{
    for (int i = 0; i < 200; ++i) {
        At("flat", {float(i % 20), float(i / 20), 0}).Add<BoxCollider>();
        At("deep", {float(i % 20), float(i / 20), 0}).Add<SphereCollider>();
    }
    const auto castAll = [] {
        size_t hits = 0;
        for (int i = 0; i < 50; ++i) {
            const Point way = DirectionOf(i * 7);
            hits += bool(Physics::Ray({10, 5}, way, 10)) + Physics::RayAll({10, 5}, way, 10).size() +
                    Physics::CircleAll({10, 5}, 1, way, 10).size() + Physics::AllAt({10, 5}).size() +
                    bool(Physics3::Ray({10, 5, 0}, way)) + Physics3::SphereAll({10, 5, 0}, 0.1f, way).size() +
                    Physics3::InBox({10, 5, 0}, {2, 2, 2}).size();
        }
        return hits;
    };
    castAll();
    const long before = allocations;
    EXPECT_GT(castAll(), 1000u);
    EXPECT_EQ(allocations, before);
}

// ---- random changes, which must never make the solvers abort ----

class Storm : public Playground {
protected:
    static float Any(float most) { return Random::Number(-most, most); }
    static Point AnyPoint(float most) { return {Any(most), Any(most)}; }
    static Point3 AnyPoint3(float most) { return {Any(most), Any(most), Any(most)}; }
    static float AnySize() { return Random::Whole(0, 12) ? Random::Number(0.01f, 3) : Any(1e-4f); }

    Object* One()
    {
        std::erase_if(_objects, [](const Ref<Object>& object) { return !object; });
        return _objects.empty() ? nullptr : _objects[Random::Whole(0, int(_objects.size()))].Get();
    }
    void Add()
    {
        Object& object = Make("thing", Random::Whole(0, 3) ? nullptr : One());
        object.SetPosition(AnyPoint3(5));
        _objects.push_back(&object);
        std::vector<Point> points(Random::Whole(0, 9));
        for (Point& point : points)
            point = AnyPoint(2);
        switch (Random::Whole(0, 9)) {
        case 0: object.Add<BoxCollider>().SetSize({AnySize(), AnySize()}); break;
        case 1: object.Add<CircleCollider>().SetRadius(AnySize()); break;
        case 2: object.Add<CapsuleCollider>().SetSize({AnySize(), AnySize()}); break;
        case 3: object.Add<PolygonCollider>().SetPoints(points); break;
        case 4: object.Add<EdgeCollider>().SetPoints(points); break;
        case 5: object.Add<SphereCollider>().SetRadius(AnySize()); break;
        case 6: object.Add<BoxCollider3>().SetSize({AnySize(), AnySize(), AnySize()}); break;
        case 7: object.Add<CapsuleCollider3>().SetSize(AnySize(), AnySize()); break;
        default: break;
        }
        if (Random::Whole(0, 2))
            object.Add<Body>();
        else
            object.Add<Body3>();
        object.Get<AnyBody>()->SetSmooth(Random::Whole(0, 2));
        object.Add<Listener>();
    }
    static void Change(Object& object, Object& other)
    {
        AnyBody* body = object.Get<AnyBody>();
        Body* flat = object.Get<Body>();
        Body3* deep = object.Get<Body3>();
        Collider *collider = object.Get<Collider>(), *another = other.Get<Collider>();
        switch (Random::Whole(0, 22)) {
        case 0: return object.Destroy();
        case 1: return object.SetShown(!object.IsOn());
        case 2: return object.SetParent(Random::Whole(0, 2) ? &other : nullptr, Keep::World);
        case 3: return object.SetScale({Any(2), Any(2), Any(2)});
        case 4: return object.SetScale(Random::Whole(0, 2) ? 0 : 1);
        case 5: return object.SetPosition(AnyPoint3(8));
        case 6: return object.SetPosition({NAN, Any(1e30f), 0});
        case 7: return object.SetAngles(AnyPoint3(360));
        case 8: return body ? body->SetKind(BodyKind(Random::Whole(0, 3))) : void();
        case 9: return body ? body->SwitchOn(!body->IsOn()) : void();
        case 10: return body ? body->Remove() : void();
        case 11: return collider ? collider->SwitchOn(!collider->IsOn()) : void();
        case 12: return collider ? collider->SetTrigger(!collider->IsTrigger()) : void();
        case 13: return collider ? collider->Remove() : void();
        case 14: return collider && another ? collider->Ignore(*another, Random::Whole(0, 2)) : void();
        case 15: return flat ? flat->AddImpulse(AnyPoint(100)) : void();
        case 16: return flat ? flat->SetVelocity({Any(1e5f), Random::Whole(0, 9) ? 0 : NAN}) : void();
        case 17: return deep ? deep->AddForceAt(AnyPoint3(100), AnyPoint3(3)) : void();
        case 18: return deep ? deep->SetVelocity(AnyPoint3(1000)) : void();
        case 19: return flat ? object.Add<HingeJoint>().SetTo(other.Get<Body>()) : void();
        case 20: return flat ? object.Add<WheelJoint>().SetTo(other.Get<Body>()) : void();
        default:
            if (CircleCollider* circle = object.Get<CircleCollider>())
                circle->SetRadius(AnySize());
        }
    }
    std::vector<Ref<Object>> _objects;
};

TEST_F(Storm, NothingBreaksTheSolvers)
{
    const int rounds = std::getenv("STORM") ? std::atoi(std::getenv("STORM")) : 3000;
    Random::Seed(7);
    PhysicsWorld& world = Make("game", nullptr).Add<PhysicsWorld>();
    for (int i = 0; i < rounds; ++i) {
        if (_objects.size() < 60)
            Add();
        Object *object = One(), *other = One();
        if (object && other)
            Change(*object, *other);
        if (i % 100 == 0) {
            world._typicalSize = Random::Whole(0, 2) ? 1 : 100;
            world._family = PhysicsFamily(Random::Whole(0, 3));
        }
        if (Random::Whole(0, 3) == 0)
            Steps(1);
        Physics::RayAll(AnyPoint(10), AnyPoint(1), 20);
        Physics3::RayAll(AnyPoint3(10), AnyPoint3(1), 20);
    }
    EXPECT_TRUE(std::isfinite(Physics::Ray({0, 100}, {0, -1}, 200)._distance));
}

}
