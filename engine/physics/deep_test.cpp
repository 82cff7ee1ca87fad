#include "body.h"
#include "engine/draw/solid.h"
#include "engine/physics/deep/colliders3.h"
#include "physics_world.h"
#include "playground.h"
#include <algorithm>
#include <cmath>

namespace engine {

class Deep : public Playground {
protected:
    static BoxCollider3& Box(Object& object, Point3 size, bool trigger = false)
    {
        BoxCollider3& box = object.Add<BoxCollider3>();
        box.SetSize(size);
        box.SetTrigger(trigger);
        return box;
    }
    static SphereCollider& Sphere(Object& object, float radius, bool trigger = false)
    {
        SphereCollider& sphere = object.Add<SphereCollider>();
        sphere.SetRadius(radius);
        sphere.SetTrigger(trigger);
        return sphere;
    }
    static PhysicsWorld& Game(PhysicsFamily family, float size)
    {
        Object& game = Make("game", nullptr);
        PhysicsWorld& world = game.Add<PhysicsWorld>();
        world._family = family;
        world._typicalSize = size;
        return world;
    }
};

/// Balls of 57 mm on a table with cushions; the cue ball comes at several speeds.
TEST_F(Deep, TheBreakShotOfABilliardGame)
{
    constexpr float r = 0.0285f, halfLength = 1.11f, halfWidth = 0.58f;
    for (const float speed : {2.0f, 5.0f, 12.0f}) {
        SCOPED_TRACE(speed);
        PhysicsWorld& world = Game(PhysicsFamily::Balls, 2 * r);
        Object* game = &world.Owner();
        BoxCollider3& bed = Box(At("bed", {0, -r - 0.05f, 0}, game), {3, 0.1f, 2});
        bed.SetFriction(1);
        bed.SetBounce(0.5f);
        bed.SetRolling(0.03f * r);
        for (const float side : {-1.0f, 1.0f})
            for (BoxCollider3* cushion :
                 {&Box(At("cushion", {side * (halfLength + 0.05f), 0, 0}, game), {0.1f, 0.08f, 1.4f}),
                  &Box(At("cushion", {0, 0, side * (halfWidth + 0.05f)}, game), {2.4f, 0.08f, 0.1f})}) {
                cushion->SetBounce(0.8f);
                cushion->SetFriction(0.04f); // else balls with a spin climb it
            }
        std::vector<Body3*> balls;
        const auto put = [&](float x, float z) {
            Object& ball = At("ball", {x, 0, z}, game);
            SphereCollider& sphere = Sphere(ball, r);
            sphere.SetBounce(0.975f);
            sphere.SetFriction(0.04f);
            balls.push_back(&ball.Add<Body3>());
            balls.back()->SetMass(0.17f);
            balls.back()->SetDrag(0.05f);
        };
        put(-0.555f, 0.003f);
        for (int row = 0; row < 5; ++row)
            for (int i = 0; i <= row; ++i)
                put(0.555f + row * 2 * r * 0.8660254f, (i - row * 0.5f) * 2 * r);
        Listener& cue = balls[0]->Owner().Add<Listener>();
        balls[0]->SetVelocity({speed, 0, 0});

        const auto energy = [&] {
            float sum = 0;
            for (const Body3* ball : balls)
                sum += Dot(ball->Velocity(), ball->Velocity());
            return sum;
        };
        float last = energy(), seconds = 0;
        bool moving = true;
        for (; moving && seconds < 30; seconds += 0.02f) {
            Steps(1);
            EXPECT_LT(energy(), last * 1.02f + 1e-3f);
            last = energy();
            moving = false;
            for (const Body3* ball : balls) {
                const Point3 at = ball->Owner().Position();
                ASSERT_LT(std::fabs(at._x), halfLength - r + 0.006f);
                ASSERT_LT(std::fabs(at._z), halfWidth - r + 0.006f);
                ASSERT_NEAR(at._y, 0, 0.01f) << "neither sinks nor hops";
                moving |= !ball->IsAsleep();
            }
        }
        EXPECT_LT(seconds, 15) << "they come to rest";
        EXPECT_GT(seconds, 1);
        EXPECT_NE(cue._log.find('*'), std::string::npos);
        EXPECT_GT(cue._hitSpeed, speed * 0.7f);
        for (size_t i = 1; i < balls.size(); ++i)
            EXPECT_GT(Distance(balls[i]->Owner().Position(), balls[i - 1]->Owner().Position()), 2 * r - 0.003f);
        game->Destroy();
        Steps(1);
    }
}

TEST_F(Deep, AQuickGolfBallStaysInItsBoxAndFallsIntoTheHole)
{
    constexpr float r = 0.2f;
    Object* game = &Game(PhysicsFamily::Balls, 2 * r).Owner();
    const struct {
        Point3 _size, _at;
    } walls[] = {{{18, 1, 20}, {-1, -0.5f, 0}},   {{2, 1, 9}, {9, -0.5f, -5.5f}},   {{2, 1, 9}, {9, -0.5f, 5.5f}},
                 {{2, 0.4f, 2}, {9, -1.2f, 0}},   {{0.1f, 8, 20}, {10.05f, 3, 0}},  {{0.1f, 8, 20}, {-10.05f, 3, 0}},
                 {{20, 8, 0.1f}, {0, 3, 10.05f}}, {{20, 8, 0.1f}, {0, 3, -10.05f}}, {{20, 0.1f, 20}, {0, 6.05f, 0}}};
    for (const auto& wall : walls) {
        BoxCollider3& box = Box(At("wall", wall._at, game), wall._size);
        box.SetBounce(0.8f);
        box.SetFriction(0.5f);
    }
    Object& hole = At("hole", {9, -0.6f, 0}, game);
    Box(hole, {2, 0.4f, 2}, true);
    Listener& fell = hole.Add<Listener>();
    Object& sheet = At("sheet", {0, 3, 0}, game);
    Box(sheet, {0.02f, 6, 20}, true);
    Listener& crossed = sheet.Add<Listener>();
    Object& ball = At("ball", {}, game);
    Sphere(ball, r).SetBounce(0.75f);
    Body3& body = ball.Add<Body3>();
    int sunk = 0;
    for (int shot = 0; shot < 40; ++shot) {
        ball.SetPosition({-5, r, 0});
        Steps(1);
        crossed._log.clear();
        const float angle = (shot - 20) * 0.01f;
        body.SetSpin({});
        body.SetVelocity(Point3{std::cos(angle), 0.1f, std::sin(angle)} * 100);
        for (int i = 0; i < 600 && !body.IsAsleep() && ball.Position()._y > -0.3f; ++i) {
            Steps(1);
            const Point3 at = ball.Position();
            ASSERT_TRUE(std::fabs(at._x) < 10.1f && std::fabs(at._z) < 10.1f && at._y > -1.5f && at._y < 6.1f);
        }
        EXPECT_EQ(crossed._log[0], '+') << "it can't jump over a thin sheet";
        sunk += ball.Position()._y <= -0.3f;
    }
    EXPECT_GT(sunk, 0);
    Steps(5);
    EXPECT_EQ(std::count(fell._log.begin(), fell._log.end(), '+'), sunk);
}

TEST_F(Deep, AZoneSwitchedOnOverSleepersReportsThemInTheNextStep)
{
    Box(At("floor", {0, -0.5f, 0}), {20, 1, 20});
    for (int i = 0; i < 5; ++i) {
        Object& ball = At("ball", {float(i * 2), 0.5f, 0});
        Sphere(ball, 0.5f);
        ball.Add<Body3>();
    }
    Object& zone = At("zone", {4, 0, 0});
    Collider& box = Box(zone, {20, 1, 4}, true);
    Listener& told = zone.Add<Listener>();
    box.SwitchOn(false);
    Steps(200);
    EXPECT_TRUE(FindObject("ball")->Get<Body3>()->IsAsleep());
    EXPECT_EQ(told._log, "");
    box.SwitchOn(true);
    Steps(1);
    EXPECT_EQ(told._log, "+++++");
}

TEST_F(Deep, ATurnedMazeCarriesItsBalls)
{
    constexpr float half = 5, r = 0.3f, wall = 0.25f;
    Object* game = &Game(PhysicsFamily::Balls, 2 * r).Owner();
    Object& maze = Make("maze", game);
    const auto part = [&](Point3 size, Point3 at) { Box(At("part", at, &maze), size); };
    part({2 * half, 2 * wall, 2 * half}, {0, -wall, 0});
    part({2 * half, 2 * wall, 2 * half}, {0, 4 * r + wall, 0}); // glass
    for (const float side : {-1.0f, 1.0f}) {
        part({2 * wall, 8 * r, 2 * half}, {side * (half + wall), 0, 0});
        part({2 * half, 8 * r, 2 * wall}, {0, 0, side * (half + wall)});
    }
    std::vector<Object*> balls;
    for (int i = 0; i < 5; ++i) {
        balls.push_back(&At("ball", {(i - 2) * 1.5f, r, i % 2 * 2.5f - 3}, &maze));
        Sphere(*balls.back(), r);
        balls.back()->Add<Body3>();
    }
    float angle = 0, way = 1, rolled = 0;
    for (int frame = 0; frame < 600; ++frame) {
        angle += way * 0.5f; // 30 degrees a second
        way = std::fabs(angle) >= 30 ? -way : way;
        maze.SetAngles({angle * 0.7f, 0, angle});
        World::Frame(1 / 60.0);
        for (const Object* ball : balls) {
            const Point3 at = ball->Position(); // in the maze
            ASSERT_TRUE(std::fabs(at._x) < half && std::fabs(at._z) < half && at._y > 0.8f * r && at._y < 3.2f * r);
        }
        rolled = std::max(rolled, std::fabs(balls[2]->Position()._x));
    }
    EXPECT_GT(rolled, 2) << "they roll";
}

TEST_F(Deep, CastsMeetWhatIsInFrontNotWhatTheyBeginIn)
{
    Object &cue = At("cue", {}), &next = At("next", {1, 0, 0}), &zone = At("zone", {2, 0, 0});
    Sphere(cue, 0.0285f);
    Sphere(next, 0.0285f);
    Box(zone, {0.1f, 1, 1}, true);
    const CastHit hit = Physics3::Ray({}, {2, 0, 0});
    EXPECT_EQ(hit._object, &next);
    EXPECT_NEAR(hit._distance, 1 - 0.0285f, 1e-5f);
    EXPECT_NEAR(hit._normal._x, -1, 1e-4f);
    EXPECT_NEAR(Physics3::Sphere({}, 0.0285f, {1, 0, 0})._distance, 1 - 0.057f, 1e-4f);
    EXPECT_EQ(Physics3::RayAll({}, {1, 0, 0}, 5).size(), 2u);
    EXPECT_EQ(Physics3::RayAll({}, {1, 0, 0}, 5, {._triggers = false}).size(), 1u);
    next.SetPosition({0, 0, 1});
    EXPECT_EQ(Physics3::Ray({}, {1, 0, 0})._object, &zone);
    EXPECT_EQ(Physics3::InSphere({0, 0, 0.5f}, 0.48f).size(), 2u);

    // Casts onto a turned and scaled form from many sides. The normal must point against the cast, and the hit point
    // must lie on the form's surface.
    const auto check = [](Collider& collider) {
        collider.Owner().SetPosition({7, 3, -2});
        collider.Owner().SetAngles({20, 50, 10});
        collider.Owner().SetScale({1, 2, 1});
        for (int i = 0; i < 50; ++i) {
            const Point3 way = Direction(Point3{std::sin(i * 1.3f), std::cos(i * 0.7f), std::sin(i * 2.1f + 1)});
            const CastHit ray = Physics3::Ray(Point3{7, 3, -2} - way * 10, way, 20);
            ASSERT_EQ(ray._collider, &collider);
            EXPECT_LT(Dot(ray._normal, way), 0);
            EXPECT_TRUE(collider.Contains(ray._point + way * 1e-3f));
            EXPECT_FALSE(collider.Contains(ray._point - way * 1e-2f));
            const CastHit ball = Physics3::Sphere(Point3{7, 3, -2} - way * 10, 0.3f, way, 20);
            EXPECT_LT(ball._distance, ray._distance);
        }
        collider.Owner().Destroy();
    };
    Object& box = Make("box", nullptr);
    check(Box(box, {1, 0.5f, 2}));
    check(Make("capsule", nullptr).Add<CapsuleCollider3>());
    MeshCollider& mesh = Make("mesh", nullptr).Add<MeshCollider>();
    mesh.SetMesh({{-1, -1, -1}, {1, -1, -1}, {0, -1, 1}, {0, 1, 0}}, {0, 1, 2, 0, 3, 1, 1, 3, 2, 2, 3, 0});
    EXPECT_TRUE(Physics3::Ray({0, 5, 0.1f}, {0, -1, 0}, 9));
    EXPECT_TRUE(Physics3::Sphere({0, 5, 0.1f}, 0.2f, {0, -1, 0}, 9));
}

TEST_F(Deep, MovedSolidsPushAndCarryAndAPileSleeps)
{
    Object& platform = At("platform", {});
    Box(platform, {6, 1, 6});
    std::vector<Body3*> boxes;
    for (int i = 0; i < 12; ++i) {
        Object& box = At("box", {(i % 2) * 1.2f - 0.6f, 1.01f + i / 2 * 1.01f, 0});
        Box(box, {1, 1, 1}).SetFriction(0.8f);
        boxes.push_back(&box.Add<Body3>());
    }
    Steps(200);
    for (const Body3* box : boxes)
        EXPECT_TRUE(box->IsAsleep());
    EXPECT_GT(boxes.back()->Owner().Position()._y, 5.5f);
    for (int i = 0; i < 120; ++i) {
        platform.SetPosition(platform.Position() + Point3{0.5f / 60, 0, 0});
        World::Frame(1 / 60.0);
    }
    EXPECT_NEAR(boxes[0]->Owner().Position()._x, -0.6f + 1, 0.15f);
    platform.Hide();
    Steps(10);
    EXPECT_LT(boxes[0]->Velocity()._y, -1) << "nothing sleeps in the air";
}

TEST_F(Deep, LockedAxesForcesAndMassCentres)
{
    Physics3::Gravity = {};
    Object& box = At("box", {1, 2, 3});
    Box(box, {1, 1, 1}).SetAt({0.5f, 0, 0});
    Body3& body = box.Add<Body3>();
    body.SetDrag(0);
    body.AddForce({500, 0, 0});
    Steps(1);
    EXPECT_NEAR(body.Velocity()._x, 10, 1e-3f);
    body.SetVelocity({0, 1, 0});
    Steps(50);
    EXPECT_NEAR(box.Position()._y, 3, 0.01f);
    body.SetVelocity({});
    body.SetSpin({0, 90, 0});
    body.SetSpinDrag(0);
    const Point3 middle = box.ToWorld({0.5f, 0, 0});
    Steps(50);
    EXPECT_NEAR(box.Angles()._y, 90, 1);
    EXPECT_LT(Distance(box.ToWorld({0.5f, 0, 0}), middle), 0.01f) << "it turns around the middle of its mass";
    body.SetFree({1, 0, 1}, {0, 0, 0});
    body.SetSpin({});
    body.AddImpulse({1, 1, 1});
    Steps(1);
    EXPECT_NEAR(body.Velocity()._x, 1, 1e-3f);
    EXPECT_EQ(body.Velocity()._y, 0);
}

TEST_F(Deep, SurfacesMoveAndChildrenShrinkToNothing)
{
    Object& tube = Make("tube", nullptr);
    tube.Add<Solid>().SetForm(SolidForm::Cylinder, {6, 0.5f, 1});
    tube.Add<MeshCollider>();
    Object& ball = At("ball", {0, 0.76f, 0});
    Sphere(ball, 0.5f).SetFriction(1);
    ball.Add<Body3>();
    Steps(50);
    EXPECT_NEAR(ball.Position()._y, 0.75f, 0.02f);
    for (int i = 0; i < 50; ++i) {
        tube.SetPosition(tube.Position() + Point3{0, 0.02f, 0});
        Steps(1);
    }
    EXPECT_NEAR(ball.Position()._y, 1.75f, 0.05f);

    Object &panel = Make("panel", nullptr), &card = At("card", {0, 9, 0}, &panel);
    Sphere(card, 0.5f);
    for (const float scale : {0.5f, 1e-6f, 0.0f, 2.0f}) {
        panel.SetScale(scale);
        Steps(1);
        const CastHit hit = Physics3::Ray({0, 50, 0}, {0, -1, 0}, 47);
        EXPECT_EQ(bool(hit), scale > 0.1f);
        EXPECT_TRUE(!hit || std::fabs(hit._point._y - 9.5f * scale) < 1e-3f);
    }
}

}
