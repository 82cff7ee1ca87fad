#include "engine/draw/sprite.h"
#include "engine/physics/flat/colliders.h"
#include "engine/physics/flat/joints.h"

#include "engine/physics/flat/picture_outline.h"
#include "physics_world.h"
#include "playground.h"
#include <cmath>

namespace engine {

class Flat : public Playground {
protected:
    static BoxCollider& Box(Object& object, Point size, bool trigger = false)
    {
        BoxCollider& box = object.Add<BoxCollider>();
        box.SetSize(size);
        box.SetTrigger(trigger);
        return box;
    }
    static CircleCollider& Circle(Object& object, float radius, bool trigger = false)
    {
        CircleCollider& circle = object.Add<CircleCollider>();
        circle.SetRadius(radius);
        circle.SetTrigger(trigger);
        return circle;
    }
};

TEST_F(Flat, ABallThatHardlyBouncesComesToRest)
{
    Box(At("floor", {0, -1}), {20, 2});
    for (const float bounce : {0.1f, 0.2f, 0.4f}) {
        Object& ball = At("ball", {bounce * 20, 5.6f});
        Circle(ball, 0.4f).SetBounce(bounce);
        ball.Add<Body>().SetFast(true);
    }
    Steps(400);
    for (Body& ball : All<Body>())
        EXPECT_TRUE(ball.IsAsleep()) << ball.Get<Collider>()->Bounce();
}

TEST_F(Flat, EveryKindOfPairEntersStaysAndLeavesOnce)
{
    enum Kind { Fixed, Moved, Falling, Asleep };
    const char* names[] = {"fixed", "moved", "falling", "asleep"};
    Physics::Gravity = {};
    for (int triggers = 1; triggers < 4; ++triggers)
        for (int first = Fixed; first <= Asleep; ++first)
            for (int second = Fixed; second <= Asleep; ++second) {
                SCOPED_TRACE(std::string(names[first]) + " and " + names[second]);
                const auto make = [](Kind kind, bool trigger, float x) -> Object& {
                    Object& object = At("thing", {x, 0});
                    Box(object, {1, 1}, trigger);
                    object.Add<Listener>();
                    if (kind >= Falling)
                        object.Add<Body>();
                    if (kind == Asleep)
                        object.Get<Body>()->Sleep();
                    return object;
                };
                Object& a = make(Kind(first), triggers & 1, 0);
                Object& b = make(Kind(second), triggers & 2, 0.3f);
                Steps(1);
                if (first == Moved)
                    a.SetPosition({0.01f, 0});
                if (second == Moved)
                    b.SetPosition({0.31f, 0});
                const bool told = first != Fixed || second != Fixed;
                const bool late = told && first < Falling && second < Falling;
                Steps(3);
                a.SetPosition({9, 0});
                Steps(2);
                const std::string wanted = !told ? "" : late ? "+==-" : "+===-";
                EXPECT_EQ(a.Get<Listener>()->_log, wanted);
                EXPECT_EQ(b.Get<Listener>()->_log, wanted);
                a.Destroy();
                b.Destroy();
                Steps(1);
            }
}

TEST_F(Flat, ListenersMayDoAnythingWhenTheyHearAnEnter)
{
    struct Case {
        const char* _what;
        void (*_act)(Object& me, Object& other);
        const char* _first; // the expected log of `me`, which is told before `other`
        const char* _second;
    } cases[] = {
        {"switch off me", [](Object& me, Object&) { me.Get<BoxCollider>()->SwitchOn(false); }, "+", ""},
        {"switch off the other", [](Object&, Object& other) { other.Get<BoxCollider>()->SwitchOn(false); }, "+-", ""},
        {"hide me", [](Object& me, Object&) { me.Hide(); }, "+", ""},
        {"hide the other", [](Object&, Object& other) { other.Hide(); }, "+-", ""},
        {"destroy me", [](Object& me, Object&) { me.Destroy(); }, "+", ""},
        {"destroy the other", [](Object&, Object& other) { other.Destroy(); }, "+-", ""},
        {"move me", [](Object& me, Object&) { me.SetPosition({50, 0}); }, "+-", "+-"},
        {"move the other", [](Object&, Object& other) { other.SetPosition({50, 0}); }, "+-", "+-"},
        {"put the other below me", [](Object& me, Object& other) { other.SetParent(&me, Keep::World); }, "+-", "+-"},
        {"throw", [](Object&, Object&) { throw std::runtime_error("a fault in a game"); }, "+===", "+==="},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c._what);
        Object &a = At("a", {}), &b = At("b", {0.2f, 0});
        Box(a, {1, 1}, true);
        Box(b, {1, 1}, true);
        a.Add<Body>().SetKind(BodyKind::Moved);
        Listener &first = a.Add<Listener>(), &second = b.Add<Listener>();
        std::string firstLog, secondLog;
        first._kept = &firstLog;
        second._kept = &secondLog;
        first._act = c._act;
        Steps(4);
        EXPECT_EQ(firstLog, c._first);
        EXPECT_EQ(secondLog, c._second);
        if (std::string_view(c._first) == "+-")
            EXPECT_EQ(first._leftName, "b") << "who left is known, even when it is gone";
        World::DestroyScene(true);
    }
}

TEST_F(Flat, ContactsReachTheBodyAndSwitchedOffListeners)
{
    Physics::Gravity = {};
    Object &car = At("car", {}), &bumper = At("bumper", {1, 0}, &car), &coin = At("coin", {1, 0});
    car.Add<Body>();
    Listener& ofCar = car.Add<Listener>();
    Listener& ofBumper = bumper.Add<Listener>();
    ofBumper.SwitchOn(false);
    Circle(bumper, 0.5f);
    CircleCollider& own = Circle(coin, 0.5f, true);
    Ref<Object> taker;
    own._entered.Add(nullptr, [&taker](Ref<Object> other) { taker = other; });
    Steps(2);
    EXPECT_EQ(ofCar._log, "+=");
    EXPECT_EQ(ofBumper._log, "+=");
    EXPECT_EQ(taker.Get(), &bumper);
}

TEST_F(Flat, CastsSeeWhatWasJustMoved)
{
    Object& platform = At("platform", {});
    Box(platform, {2, 0.4f});
    Steps(1);
    platform.SetPosition({10, 3});
    const CastHit hit = Physics::Ray({10, 8}, {0, -2}, 20);
    EXPECT_EQ(hit._object, &platform);
    EXPECT_NEAR(hit._distance, 4.8f, 1e-4f);
    EXPECT_NEAR(hit._normal._y, 1, 1e-4f);
    EXPECT_EQ(Physics::Ray({10, 3}, {1, 0}, 5)._distance, 0) << "it begins inside";
    EXPECT_TRUE(Physics::Ray({10, 3}, {}, 0)) << "length 0 tests the spot";
    EXPECT_FALSE(Physics::Ray({10, 5}, {}, 0));

    Object& hat = At("hat", {0, 2}, &platform);
    Circle(hat, 0.3f, true);
    EXPECT_EQ(Physics::Ray({10, 8}, {0, -1}, 20)._object, &hat);
    EXPECT_FALSE(Physics::Ray({10, 8}, {0, -1}, 20, {._except = &platform}));
    EXPECT_EQ(Physics::Ray({10, 8}, {0, -1}, 20, {._triggers = false})._object, &platform);
    EXPECT_EQ(Physics::RayAll({10, 8}, {0, -1}, 20).size(), 2u);
    EXPECT_NEAR(Physics::Circle({8, 3}, 0.5f, {1, 0}, 9)._distance, 0.5f, 1e-3f);
    EXPECT_NEAR(Physics::Box({8, 3}, {1, 1}, 0, {1, 0}, 9)._distance, 0.5f, 1e-3f);
    hat.SetPosition({});
    EXPECT_EQ(Physics::At({10, 3}), hat.Get<CircleCollider>()) << "the front one";
    hat.Hide();
    EXPECT_EQ(Physics::At({10, 3}), platform.Get<BoxCollider>());
}

TEST_F(Flat, AForceActsForOneStepAtAnyFrameRate)
{
    Physics::Gravity = {};
    for (const int rate : {30, 60}) {
        Object& ball = At("ball", {});
        Circle(ball, 1);
        Body& body = ball.Add<Body>();
        body.AddForce({500, 0});
        for (int i = 0; i < rate; ++i)
            World::Frame(1.0 / rate);
        EXPECT_NEAR(body.Velocity()._x, 10, 1e-3f);
        Time::Scale = 0;
        body.AddForce({500, 0});
        Time::Scale = 1;
        World::Frame(0.1);
        EXPECT_NEAR(body.Velocity()._x, 10, 1e-3f) << "dropped while time stands still";
        body.AddImpulse({5, 0});
        EXPECT_NEAR(body.Velocity()._x, 15, 1e-3f);
        ball.Destroy();
    }
}

TEST_F(Flat, QuickBallsMissNeitherThinWallsNorThinZones)
{
    Object& game = Make("game", nullptr);
    PhysicsWorld& world = game.Add<PhysicsWorld>();
    world._typicalSize = 100;
    Physics::Gravity = {};
    Object &ball = At("ball", {-700, 0}, &game), &zone = At("zone", {0, 0}, &game), &wall = At("wall", {400, 0}, &game);
    Circle(ball, 10);
    ball.Add<Body>().SetVelocity({3000, 200});
    Box(zone, {2, 1000}, true);
    Listener& told = zone.Add<Listener>();
    Box(wall, {2, 1000});
    float fastest = 0;
    for (int i = 0; i < 25; ++i) {
        Steps(1);
        EXPECT_LT(ball.Position()._x, 400);
        fastest = std::max(fastest, Length(ball.Get<Body>()->Velocity()));
    }
    EXPECT_NEAR(fastest, 3007, 5);
    EXPECT_EQ(told._log.substr(0, 2), "+-");
}

TEST_F(Flat, SolidsTellHowTheyMetAndThatTheyStillTouchWhileAsleep)
{
    Object &floor = At("floor", {}), &box = At("box", {0, 3});
    Box(floor, {10, 1});
    Box(box, {1, 1});
    Body& body = box.Add<Body>();
    Listener& told = box.Add<Listener>();
    Steps(200);
    EXPECT_TRUE(body.IsAsleep());
    EXPECT_NEAR(told._hitSpeed, 6.26f, 0.2f);
    EXPECT_NEAR(told._normal._y, 1, 1e-3f);
    const size_t before = told._log.size();
    Steps(10);
    EXPECT_EQ(told._log.substr(before), "oooooooooo");
    floor.SetPosition({50, 0});
    Steps(20);
    EXPECT_LT(box.Position()._y, 0.9f) << "its floor went away";
    EXPECT_EQ(told._log.back(), '/');
}

TEST_F(Flat, AMovedBodyWhoseSpeedIsTakenAwayStands)
{
    Object& platform = At("platform", {});
    Box(platform, {1, 1});
    Body& body = platform.Add<Body>();
    body.SetKind(BodyKind::Moved);
    for (const float speed : {5, 0}) {
        body.SetVelocity({speed, 0});
        for (int i = 0; i < 30; ++i)
            World::Frame(1 / 60.0);
        EXPECT_NEAR(body.Velocity()._x, speed, 0.01f);
    }
    EXPECT_TRUE(Physics::At(platform.Position().Flat())) << "its collider went on alone";
}

TEST_F(Flat, MovedSolidsPushAndCarry)
{
    for (const double frame : {1 / 60.0, 1 / 30.0}) {
        Object &platform = At("platform", {}), &box = At("box", {0, 1.02f}), &ball = At("ball", {4, 0});
        Box(platform, {4, 1});
        Box(box, {1, 1});
        box.Add<Body>();
        Circle(ball, 0.4f);
        ball.Add<Body>().SetGravity(0);
        for (int i = 0; i < 60; ++i)
            World::Frame(1 / 60.0);
        for (double time = 0; time < 3; time += frame) {
            platform.SetPosition(platform.Position() + Point3{float(2 * frame), 0, 0});
            World::Frame(frame);
        }
        EXPECT_NEAR(box.Get<Body>()->Velocity()._x, 2, 0.01f) << "carried, once it has slid a bit";
        EXPECT_NEAR(box.Position()._x, platform.Position()._x, 0.6f);
        EXPECT_GT(ball.Position()._x, platform.Position()._x + 2.3f) << "pushed";
        const float x = box.Position()._x;
        platform.SetPosition({50, 0});
        for (int i = 0; i < 5; ++i)
            World::Frame(frame);
        EXPECT_NEAR(box.Position()._x, x, 0.5f) << "a jump takes nobody along";
        for (Object* object : {&platform, &box, &ball})
            object->Destroy();
    }
}

TEST_F(Flat, FormsFollowTheirObject)
{
    Object &root = Make("root", nullptr), &ramp = At("ramp", {}, &root);
    ramp.Add<PolygonCollider>().SetPoints({{0, 0}, {4, 0}, {4, 2}});
    Steps(1);
    EXPECT_NEAR(Physics::Ray({3, 9}, {0, -1}, 20)._distance, 7.5f, 0.01f);
    root.SetScale({-1, 1, 1});
    EXPECT_NEAR(Physics::Ray({-3, 9}, {0, -1}, 20)._distance, 7.5f, 0.01f);
    Object& ball = At("ball", {-3.5f, 4});
    Circle(ball, 0.3f);
    ball.Add<Body>();
    Steps(60);
    EXPECT_GT(ball.Position()._x, -3) << "it rolls down the mirrored ramp";
    for (const Point3 scale : {Point3{0, 1, 1}, Point3{0, 0, 0}, Point3{1e-5f, 1, 1}, Point3{NAN, 1, 1}}) {
        root.SetScale(scale);
        Steps(2);
        EXPECT_FALSE(Physics::Ray({-3, 9}, {0, -1}, 8.9f));
    }
    root.SetScale(1);
    Steps(1);
    EXPECT_NEAR(Physics::Ray({3, 9}, {0, -1}, 20)._distance, 7.5f, 0.01f);
}

TEST_F(Flat, ABoxRisesOnAGrowingOne)
{
    Object &floor = At("floor", {}), &box = At("box", {0, 1.01f});
    Box(floor, {4, 1});
    Box(box, {1, 1});
    box.Add<Body>();
    Listener& told = box.Add<Listener>();
    Steps(80);
    for (int i = 1; i <= 50; ++i) {
        floor.SetScale({1, 1 + i * 0.02f, 1});
        Steps(1);
    }
    Steps(50);
    EXPECT_NEAR(box.Position()._y, 1.5f, 0.03f);
    EXPECT_EQ(told._log.find('/'), std::string::npos) << "they never lost touch";
}

TEST_F(Flat, DynamicThingsStayBelowAnUnevenMirroredParent)
{
    Physics::Gravity = {};
    Object& parent = At("parent", {3, 1});
    parent.SetAngle(30);
    parent.SetScale({-1.5f, 0.65f, 1});
    Object& child = At("child", {1, 1}, &parent);
    child.SetAngle(17);
    Box(child, {1, 0.6f});
    Body& body = child.Add<Body>();
    for (int i = 0; i < 500; ++i) {
        body.Wake();
        Steps(1);
    }
    EXPECT_LT(Distance(child.Position(), Point3{1, 1, 0}), 1e-3f);
    EXPECT_NEAR(child.Angles()._z, 17, 0.01f);
    const Point3 before = child.WorldPosition();
    parent.SetPosition({5, 1});
    Steps(1);
    EXPECT_NEAR(child.WorldPosition()._x, before._x + 2, 1e-3f);
    parent.SetScale(0);
    Steps(3);
    EXPECT_TRUE(std::isfinite(child.Position()._x));
}

TEST_F(Flat, APileComesToRest)
{
    Object& floor = At("floor", {});
    Box(floor, {40, 1});
    std::vector<Body*> bodies;
    for (int i = 0; i < 50; ++i) {
        Object& box = At("box", {(i % 10) * 1.1f - 5, 1 + i / 10 * 1.05f});
        Box(box, {1, 1});
        bodies.push_back(&box.Add<Body>());
    }
    Steps(50 * 5);
    for (const Body* body : bodies)
        EXPECT_TRUE(body->IsAsleep());
    EXPECT_GT(bodies.back()->Owner().Position()._y, 4);
}

TEST_F(Flat, JointsHold)
{
    Object &hook = At("hook", {0, 10}), *above = &hook;
    hook.Add<Body>().SetKind(BodyKind::Fixed);
    for (int i = 0; i < 10; ++i) {
        Object& link = At("link", {i * 0.5f + 0.25f, 10});
        Box(link, {0.5f, 0.12f}).Ignore(*(above == &hook ? &Circle(hook, 0.1f) : above->Get<Collider>()));
        link.Add<Body>().SetDrag(1);
        HingeJoint& hinge = link.Add<HingeJoint>();
        hinge.SetTo(above->Get<Body>());
        hinge.SetAt({-0.25f, 0});
        above = &link;
    }
    Steps(500);
    EXPECT_NEAR(above->Position()._y, 10 - 4.75f, 0.2f);
    hook.Destroy();
    Steps(50);
    EXPECT_LT(above->Position()._y, 2) << "it falls when its hook is gone";
}

TEST_F(Flat, BodiesAreSwitchedLive)
{
    Object &floor = At("floor", {}), &box = At("box", {0, 3});
    Box(floor, {10, 1});
    Listener& told = floor.Add<Listener>();
    Box(box, {1, 1});
    Body& body = box.Add<Body>();
    body.SetKind(BodyKind::Fixed);
    Steps(20);
    EXPECT_EQ(box.Position()._y, 3);
    body.SetKind(BodyKind::Dynamic);
    Steps(100);
    EXPECT_NEAR(box.Position()._y, 1, 0.03f);
    body.SwitchOn(false);
    EXPECT_FALSE(Physics::Ray({0, 5}, {0, -1}, 4)) << "taken out, with its collider";
    Steps(1);
    EXPECT_EQ(told._log.back(), '/');
    body.SwitchOn(true);
    EXPECT_TRUE(Physics::Ray({0, 5}, {0, -1}, 4));
    body.SetKind(BodyKind::Moved);
    body.SetVelocity({1, 0});
    Steps(50);
    EXPECT_NEAR(box.Position()._x, 1, 0.01f) << "moves at its own speed";
}

TEST_F(Flat, FormsOfAnyOutlineAndOfPictures)
{
    // a C: its hollow is free
    PolygonCollider& letter = Make("letter", nullptr).Add<PolygonCollider>();
    letter.SetPoints({{0, 0}, {4, 0}, {4, 1}, {1, 1}, {1, 3}, {4, 3}, {4, 4}, {0, 4}});
    EXPECT_NEAR(letter.Area(), 10, 1e-3f);
    EXPECT_FALSE(letter.Contains({2.5f, 2, 0}));
    EXPECT_TRUE(letter.Contains({2.5f, 3.5f, 0}));
    EXPECT_TRUE(letter.Contains({0.5f, 2, 0}));

    // a picture of a disc, a bar and a speck
    std::vector<uint8_t> pixels(200 * 100 * 4);
    for (int y = 0; y < 100; ++y)
        for (int x = 0; x < 200; ++x) {
            const bool disc = std::hypot(x - 49.5f, y - 49.5f) < 40;
            const bool bar = x >= 120 && x < 180 && y >= 20 && y < 40;
            pixels[(y * 200 + x) * 4 + 3] = disc || bar || (x == 150 && y == 80) ? 255 : 0;
        }
    const Texture picture = Texture::FromPixels(200, 100, pixels.data());
    const auto outlines = OutlinesOf(picture);
    ASSERT_EQ(outlines.size(), 2u);
    EXPECT_LT(outlines[0].size(), 30u);
    EXPECT_EQ(outlines[1].size(), 4u) << "the bar";
    Object& sprite = At("sprite", {});
    sprite.Add<Sprite>().SetTexture(picture);
    sprite.Get<Sprite>()->SetMirrored(true);
    const PolygonCollider& shape = sprite.Add<PolygonCollider>();
    EXPECT_NEAR(shape.Area(), 3.14159f * 0.4f * 0.4f + 0.6f * 0.2f, 0.02f) << "100 pixels are a unit";
    EXPECT_TRUE(shape.Contains({0.5f, 0, 0})) << "mirrored, the disc is on the right";

    // without a size a box fills its rectangle, also when that changes
    Object& element = Make("element", nullptr);
    element.SetRect({{0, 0}, {0, 0}, {0, 0}, {100, 100}, {40, 20}});
    const BoxCollider& box = element.Add<BoxCollider>();
    EXPECT_NEAR(box.BoundsMax()._x - box.BoundsMin()._x, 40, 1e-3f);
    EXPECT_NEAR(box.BoundsMin()._x, element.WorldPosition()._x, 1e-3f);
    element.SetSize({60, 20});
    EXPECT_NEAR(box.BoundsMax()._x - box.BoundsMin()._x, 60, 1e-3f);
}

TEST_F(Flat, LayersMeetAsTheGameSays)
{
    PhysicsWorld& world = Make("game", nullptr).Add<PhysicsWorld>();
    Physics::Gravity = {};
    const auto bits = [](const char* names) {
        LayerMask mask;
        mask.FromText(names);
        return mask;
    };
    world._apart = {{bits("Planes"), bits("Planes, Clouds")}};
    const auto make = [&](const char* layer, float x, bool trigger) -> Listener& {
        Object& object = At(layer, {x, 0});
        object.SetLayer(layer);
        Circle(object, 0.5f, trigger);
        object.Add<Body>();
        return object.Add<Listener>();
    };
    const Listener &plane = make("Planes", 0, false), &other = make("Planes", 0.3f, false);
    const Listener &cloud = make("Clouds", 0.1f, true), &bird = make("Birds", 0.2f, true);
    Steps(3);
    EXPECT_EQ(plane._log, "+==") << "only the bird";
    EXPECT_EQ(other._log, "+==");
    EXPECT_EQ(cloud._log, "+==") << "only the bird";
    EXPECT_EQ(bird._log, "+++======");
    EXPECT_EQ(Physics::RayAll({-5, 0}, {1, 0}, 9, {bits("Clouds, Birds")}).size(), 2u);
    EXPECT_EQ(Physics::RayAll({-5, 0}, {1, 0}, 9).size(), 4u);
}

TEST_F(Flat, ASpringHoldsABodyThatIsLetGoLater)
{
    Object& weight = At("weight", {0, -2});
    Circle(weight, 0.5f);
    weight.Add<Body>().SetKind(BodyKind::Moved);
    weight.Add<SpringJoint>();
    Steps(5);
    weight.Get<Body>()->SetKind(BodyKind::Dynamic);
    Steps(200);
    EXPECT_NEAR(weight.Position()._y, -2, 0.2f);
}

TEST_F(Flat, SpringsAndFingersPull)
{
    Object &weight = At("weight", {0, 5}), &toy = At("toy", {5, 0});
    Circle(weight, 0.5f);
    weight.Add<Body>().SetDrag(1);
    weight.Add<SpringJoint>(); // to the place 0, 0 of the world
    Physics::Gravity = {};
    weight.Get<Body>()->SetVelocity({0, 10});
    Steps(6);
    EXPECT_GT(weight.Position()._y, 5.3f);
    Steps(500);
    EXPECT_NEAR(Length(weight.Position()), 5, 0.05f);

    Circle(toy, 0.5f);
    toy.Add<Body>();
    PullJoint& finger = toy.Add<PullJoint>();
    Steps(1);
    finger.SetTarget({8, 3});
    Steps(100);
    EXPECT_LT(Distance(toy.Position(), Point3{8, 3, 0}), 0.05f);
    finger.Remove();
    toy.Get<Body>()->SetVelocity({1, 0});
    Steps(50);
    EXPECT_NEAR(toy.Position()._x, 9, 0.1f);
}

TEST_F(Flat, ARopeIsWoundUpAndHungElsewhere)
{
    Object& weight = At("weight", {0, -5});
    Circle(weight, 0.5f);
    weight.Add<Body>().SetDrag(2);
    RopeJoint& rope = weight.Add<RopeJoint>();
    Steps(100);
    EXPECT_NEAR(rope.Length(), 5, 0.01f);
    rope.SetLength(3);
    Steps(100);
    EXPECT_NEAR(weight.Position()._y, -3, 0.05f);
    rope.SetToAt({2, 0});
    Steps(500);
    EXPECT_LT(Distance(weight.Position(), Point3{2, -3, 0}), 0.1f);
}

TEST_F(Flat, ABodyWithTwoCollidersOnItsObjectGoesWithBoth)
{
    Physics::Gravity = {};
    Object& pillars = At("pillars", {});
    pillars.Add<Body>();
    for (const float y : {-2, 2})
        Box(pillars, {1, 1}).SetAt({0, y});
    Steps(2);
    EXPECT_TRUE(Physics::At({0, 2}));
    pillars.Destroy();
    Steps(2);
    EXPECT_FALSE(Physics::At({0, 2}));
}

TEST_F(Flat, SmoothThingsMoveInEveryFrame)
{
    Physics::Gravity = {};
    Object &car = At("car", {}), &wheel = At("wheel", {1, 0}, &car), &zone = At("zone", {10, 0});
    Box(zone, {1, 1}, true);
    for (Object* object : {&car, &wheel}) {
        Circle(*object, 0.4f);
        object->Add<Body>().SetSmooth(true);
        object->Get<Body>()->SetVelocity({6, 0});
    }
    for (int i = 0; i < 10; ++i)
        World::Frame(1 / 60.0);
    for (int i = 0; i < 60; ++i) {
        const float before = car.Position()._x;
        World::Frame(1 / 60.0);
        EXPECT_NEAR(car.Position()._x - before, 0.1f, 1e-3f);
        EXPECT_NEAR(wheel.Position()._x, 1, 1e-3f);
        car.Get<Body>()->AddImpulse({0, 0}); // physics must not take the shown place for the true one
    }
    EXPECT_NEAR(car.Get<Body>()->Velocity()._x, 6, 1e-3f);
    car.SetPosition({20, 5});
    World::Frame(1 / 60.0);
    EXPECT_NEAR(car.Position()._x, 20.1f, 0.1f) << "where code has put it";

    // If code moves the parent of a smooth body, the body moves along and keeps its own speed.
    Object &maze = Make("maze", nullptr), &marble = At("marble", {}, &maze);
    Circle(marble, 0.3f);
    marble.Add<Body>().SetSmooth(true);
    marble.Get<Body>()->SetVelocity({0, 3});
    for (int i = 0; i < 60; ++i) {
        maze.SetPosition({0, 50 + i * 0.1f});
        World::Frame(1 / 60.0);
        EXPECT_NEAR(marble.Position()._y, i / 20.0f, 0.08f);
    }
}

}
