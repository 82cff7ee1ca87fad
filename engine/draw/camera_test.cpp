#include "children_tint.h"
#include "drawn.h"
#include "engine/draw/renderer/solid_list.h"
#include "engine/draw/renderer/stage.h"
#include "engine/scene/game_settings.h"
#include "engine/scene/screen.h"
#include "light.h"
#include "sky.h"
#include "sprite.h"
#include <cmath>

namespace engine {
namespace {

void ExpectNear(Point3 a, Point3 b, const char* where)
{
    EXPECT_NEAR(a._x, b._x, 0.01f) << where;
    EXPECT_NEAR(a._y, b._y, 0.01f) << where;
    EXPECT_NEAR(a._z, b._z, 0.01f) << where;
}

struct Cameras : Drawn {
    Solid& Body(Point3 at, Colour colour, Point3 size = {1, 1, 1})
    {
        Object& object = Root("Body");
        object.SetPosition(at);
        Solid& solid = object.Add<Solid>();
        solid.SetForm(SolidForm::Box, size);
        solid.SetColour(colour);
        return solid;
    }
    void PlainLight()
    {
        Light& light = Root("Light").Add<Light>();
        light._ambient = {1.1f, 1.1f, 1.1f};
        light._strength = 0;
        light._casts = false;
    }
};

TEST_F(Cameras, ToTheScreenAndBack)
{
    Camera& camera = TestCamera();
    ExpectNear(camera.ToScreen({8, 5, 0}), {Screen::Width(), 1536, 10}, "upper right corner");
    camera.Owner().SetAngles({20, -30, 10});
    for (const bool perspective : {false, true})
        for (const float aspect : {0.0f, 1.0f}) {
            camera._hasPerspective = perspective;
            camera._aspect = aspect;
            const Point3 there = camera.ToWorld({500, 900, 7});
            ExpectNear(camera.ToScreen(there), {500, 900, 7}, perspective ? "perspective" : "parallel");
            const Ray ray = camera.Through({500, 900});
            const float along = Dot(there - ray._from, ray._direction);
            ExpectNear(ray.At(along), there, "on the ray");
        }
}

TEST_F(Cameras, BetweenTwoScreensTheLastPictureStays)
{
    const Point pixels{640, 480};
    Ref<Camera> camera = &TestCamera();
    EXPECT_TRUE(Stage::Update(pixels, false));
    camera->Destroy();
    EXPECT_FALSE(Stage::Update(pixels, false));
    Root("Next").Add<Camera>();
    EXPECT_TRUE(Stage::Update(pixels, false));
}

TEST_F(Cameras, FixedAspectLeavesBars)
{
    Camera& camera = TestCamera();
    camera._background = {1, 0, 0};
    camera._aspect = 1;
    const Look look;
    EXPECT_EQ(look.At(640, 400), 'R');
    EXPECT_EQ(look.At(245, 400), 'R');
    EXPECT_EQ(look.At(235, 400), 'k');
}

TEST_F(Cameras, NoneIsSafe)
{
    EXPECT_EQ(Camera::Main(), nullptr);
    EXPECT_EQ(Look().At(1, 1), 'W');
    Camera& camera = TestCamera();
    EXPECT_EQ(Camera::Main(), nullptr);
    camera.Owner().SetTag("MainCamera");
    EXPECT_EQ(Camera::Main(), &camera);
}

TEST_F(Cameras, GamesLeaveTheMainCameraAsItWas)
{
    GameSettings().Note(); // also works without a camera
    Camera& camera = TestCamera();
    camera.Owner().SetTag("MainCamera");
    {
        GameSettings settings;
        settings.Note();
        camera._size = 9;
        camera._aspect = 1;
    }
    EXPECT_EQ(camera._size, 5);
    EXPECT_EQ(camera._aspect, 0);
}

TEST_F(Cameras, LeftHandedWorld)
{
    // When you look along the z axis, the x axis points to the right. A positive turn about the y axis turns the camera
    // to the right.
    Camera& camera = TestCamera();
    camera._hasPerspective = true;
    PlainLight();
    Body({2, 0, 0}, {1, 0, 0});
    Body({0, 2, 0}, {0, 1, 0});
    Body({20, 0, -10}, {0, 0, 1});
    const Look look;
    EXPECT_EQ(look.At(640 + 139, 400), 'R');
    EXPECT_EQ(look.At(640, 400 + 139), 'G');
    camera.Owner().SetAngles({0, 90, 0});
    EXPECT_EQ(Look().At(640, 400), 'B');
}

TEST_F(Cameras, SolidsAmongFlatThings)
{
    TestCamera();
    PlainLight();
    const uint8_t blue[] = {0, 0, 255, 255};
    const auto card = [&](float z) {
        Object& object = Root("Card");
        object.SetPosition({0, 0, z});
        Sprite& sprite = object.Add<Sprite>();
        sprite.SetTexture(Texture::FromPixels(1, 1, blue));
        sprite.SetSize({4, 4});
    };
    Body({0, 0, 0}, {1, 0, 0});
    card(2);
    const Look behind;
    EXPECT_EQ(behind.At(640, 400), 'R');
    EXPECT_EQ(behind.At(540, 400), 'B');
    card(-2);
    EXPECT_EQ(Look().At(640, 400), 'B');
}

TEST_F(Cameras, FlatThingsAreSeenThroughAFadingFigure)
{
    TestCamera();
    PlainLight();
    Object& figure = Root("Figure");
    Solid& body = Body({0, 0, 0}, {1, 0, 0});
    body.Owner().SetParent(&figure, Keep::World);
    const uint8_t blue[] = {0, 0, 255, 255};
    Sprite& card = Root("Card").Add<Sprite>();
    card.SetTexture(Texture::FromPixels(1, 1, blue));
    card.SetSize({4, 4});
    card.Owner().SetPosition({0, 0, 2});
    auto& tint = figure.Add<ChildrenTint>();
    for (const auto& [opacity, seen] : {std::pair{0.9f, 'R'}, {0.5f, '?'}, {0.0f, 'B'}, {0.9f, 'R'}}) {
        tint.SetTint({1, 1, 1, opacity});
        EXPECT_EQ(Look().At(640, 400), seen) << opacity;
    }
    card.Owner().SetPosition({0, 0, -2});
    EXPECT_EQ(Look().At(640, 400), 'B');
}

TEST_F(Cameras, WideGroundIsEvenAndMeltsIntoTheSky)
{
    Camera& camera = TestCamera();
    camera._hasPerspective = true;
    Body({0, -3, 0}, {0.2f, 0.8f, 0.2f}, {900, 1, 900});
    const Look clear;
    for (const int y : {392, 385, 370})
        EXPECT_EQ(clear.Hex(640, y), clear.Hex(640, 100)) << y;
    Sky& sky = camera.Owner().Add<Sky>();
    sky._top = {0, 0, 1};
    sky._horizon = {1, 1, 0};
    sky._hazeFrom = 20;
    sky._hazeUntil = 50;
    const Look hazy;
    EXPECT_EQ(hazy.At(640, 790), 'B');
    EXPECT_EQ(hazy.At(640, 385), 'y');
    EXPECT_EQ(hazy.Hex(640, 100), clear.Hex(640, 100));
}

TEST_F(Cameras, TubeFromInside)
{
    Camera& camera = TestCamera();
    camera._hasPerspective = true;
    PlainLight();
    // A tube around the z axis. Triangles can only be seen from the side from which their corners run clockwise. Here,
    // that is the inside.
    Mesh::Corners corners;
    Mesh::Triangles triangles;
    constexpr uint32_t Around = 12;
    for (uint32_t i = 0; i <= Around; ++i)
        for (const float z : {-10.0f, 40.0f}) {
            const Point at = DirectionOf(i * 360.0f / Around) * 3;
            corners.push_back({{at._x, at._y, z}, {}, {}});
        }
    for (uint32_t i = 0; i < Around * 2; i += 2)
        triangles.insert(triangles.end(), {i, i + 1, i + 2, i + 2, i + 1, i + 3});
    Mesh::FindNormals(corners, triangles);
    EXPECT_LT(Dot(corners[0]._normal, corners[0]._at), 0); // towards the axis
    Solid& tube = Root("Tube").Add<Solid>();
    tube.SetMesh(Mesh(corners, triangles));
    tube.SetColour({0, 1, 0});
    EXPECT_EQ(Look().At(640, 600), 'G');
    camera.Owner().SetPosition({0, 20, 10}); // from outside, only the far wall faces the viewer
    camera.Owner().SetAngles({90, 0, 0});
    Mesh::Hit hit;
    EXPECT_TRUE(tube.HitBy(camera.Through(Screen::Size() / 2), hit));
    EXPECT_NEAR(hit._distance, 20 + 3 * std::cos(3.14159f / 12) - camera._near, 0.2f);
}

TEST_F(Cameras, RayMeetsThePicture)
{
    Camera& camera = TestCamera();
    Solid& page = Body({1, 0, 0}, {});
    page.SetForm(SolidForm::Sheet, {4, 2, 0});
    Mesh::Hit hit;
    const auto at = [&](float x, float y) { return camera.Through(camera.ToScreen({x, y, 0}).Flat()); };
    ASSERT_TRUE(page.HitBy(at(2, 0.5f), hit));
    EXPECT_NEAR(hit._part._x, 0.75f, 0.01f);
    EXPECT_NEAR(hit._part._y, 0.75f, 0.01f);
    EXPECT_NEAR(hit._distance, 10 - camera._near, 0.01f);
    EXPECT_FALSE(page.HitBy(at(4, 0), hit));
}

TEST_F(Cameras, ThousandsOfPiecesAreFewDrawCalls)
{
    TestCamera();
    for (int i = 0; i < 3000; ++i)
        Body({float(i % 60) * 0.2f, float(i / 60) * 0.1f, 0}, {1, 0, 0}, i % 2 ? Point3{1, 1, 1} : Point3{2, 1, 1});
    SolidList list;
    list.Update(View::OfCamera({}, {1280, 800}, 100, -10, 10), ~0u, true);
    EXPECT_EQ(list.Records().size(), 3000u);
    EXPECT_EQ(list.Runs().size(), 2u);
}

TEST_F(Cameras, PictureOfWhatACameraSees)
{
    Camera& camera = TestCamera();
    camera._background = {0, 0, 0, 0};
    camera.Owner().SetLayer("Portrait");
    camera._sees.FromText("Portrait");
    PlainLight();
    Body({0, 0, 0}, {1, 0, 0}).Owner().SetLayer("Portrait");
    Body({2, 0, 0}, {0, 1, 0});
    const std::vector<uint8_t> pixels = camera.Picture(100, 100).Pixels();
    const auto at = [&](int x, int y) {
        return std::vector<int>(&pixels[(y * 100 + x) * 4], &pixels[(y * 100 + x) * 4 + 4]);
    };
    EXPECT_EQ(at(50, 50), (std::vector{255, 0, 0, 255}));
    EXPECT_EQ(at(70, 50), (std::vector{0, 0, 0, 0}));

    camera.SwitchOn(false);
    EXPECT_EQ(camera.Picture(100, 100).Pixels(), pixels);
    camera.SwitchOn(true);

    const Texture live = Texture::FromPixels(100, 100, pixels.data());
    camera.SetTarget(live);
    camera._background = {0, 0, 1};
    EXPECT_EQ(live.Pixels()[2], 255);
}

}
}
