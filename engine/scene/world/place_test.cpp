#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include <cmath>
#include <gtest/gtest.h>

static void ExpectNear(Point3 got, Point3 want, const char* what)
{
    EXPECT_LT(Distance(got, want), 1e-3f) << what << ": " << got._x << " " << got._y << " " << got._z << ", wanted "
                                          << want._x << " " << want._y << " " << want._z;
}

struct Places : testing::Test {
    Object& _root = Make("Places", nullptr);
    ~Places() override
    {
        _root.DestroyNow();
        Screen::SetPixels(2048, 1536);
    }
};

TEST_F(Places, AnglesTurnAboutZThenXThenY)
{
    for (const Point3 angles : {Point3{0, 0, 350}, {30, 0, 0}, {20, 300, 70}, {340, 10, 0}})
        ExpectNear(Turn::ByAngles(angles).Angles(), angles, "angles");
    ExpectNear(Turn::ByAngles({0, 90, 0}) * Point3{0, 0, 1}, {1, 0, 0}, "about y: clockwise seen from above");
    ExpectNear(TurnTo({1, 0, 0}) * Point3{0, 0, 1}, {1, 0, 0}, "looks along");
    ExpectNear(TurnTo({0, -1, 0}) * Point3{0, 0, 1}, {0, -1, 0}, "looks down");
}

TEST_F(Places, WorldAndLocal)
{
    Object& outer = Make("Outer", &_root);
    Object& inner = Make("Inner", &outer);
    outer.SetPosition({10, 0, 0});
    outer.SetAngle(90);
    outer.SetScale({2, 1, 1});
    inner.SetPosition({1, 1, 0});
    ExpectNear(inner.WorldPosition(), {9, 2, 0}, "world");
    ExpectNear(inner.ToLocal(inner.ToWorld({3, 4, 5})), {3, 4, 5}, "there and back");
    const uint32_t version = inner.PlaceVersion();
    EXPECT_EQ(inner.PlaceVersion(), version);
    outer.SetScale(1);
    outer.SetScale(3);
    EXPECT_NE(inner.PlaceVersion(), version);
    inner.SetWorldPosition({0, 0, 0});
    ExpectNear(inner.WorldPosition(), {}, "set in the world");
}

TEST_F(Places, NewParentKeepsTheWorldPlace)
{
    for (const Point3 scale : {Point3{0.65f, 1.5f, 1}, {1.5f, 1, 0}, {-1, 1, 1}}) {
        Object& platform = Make("Platform", &_root);
        platform.SetPosition({5, 5, 0});
        platform.SetScale(scale);
        Object& rider = Make("Rider", &_root);
        rider.SetPosition({7, 6, 0});
        rider.SetScale({2, 3, 1});
        rider.SetParent(&platform, Keep::World);
        ExpectNear(rider.WorldPosition(), {7, 6, 0}, "place");
        EXPECT_NEAR(Length(rider.WorldMatrix()._x), 2, 1e-3);
        EXPECT_NEAR(Length(rider.WorldMatrix()._y), 3, 1e-3);
        EXPECT_TRUE(std::isfinite(rider.Scale()._z));
        rider.SetParent(&_root, Keep::Local);
        EXPECT_NE(rider.WorldPosition()._x, 7);
    }
}

TEST_F(Places, RectanglesAreKnownAtOnce)
{
    Screen::SetPixels(2732, 2048);
    EXPECT_EQ(Screen::Width(), 2049);
    Object* screen = Pack("Test/Screen", R"({ "rect": {}, "children": [
        { "name": "Bar", "rect": { "top": 0, "height": 120 }, "children": [
            { "name": "Row", "children": [{ "name": "Icon" }] },
            { "name": "Close", "rect": { "right": 24, "top": 12, "size": [96, 96] } }] },
        { "name": "Star", "place": [10, 20], "children": [{ "name": "Ray", "rect": [30, 40] }] }] })");
    Object& o = Copy(*screen, &_root);
    EXPECT_EQ(o.Size(), (Point{2049, 1536}));
    EXPECT_EQ(o.Find("Bar/Row/Icon")->Size(), (Point{2049, 120})) << "one without a place fills its parent";
    ExpectNear(o.Find("Bar/Close")->WorldPosition(), {2049 - 24 - 48, 1536 - 12 - 48, 0}, "in the corner");
    ExpectNear(o.Find("Star/Ray")->WorldPosition(), {2049 / 2.f + 10, 768 + 20, 0}, "around what has only a place");

    Screen::SetPixels(1536 * 2, 1536);
    EXPECT_EQ(o.Find("Bar/Row")->Size(), (Point{3072, 120}));
    EXPECT_TRUE(Screen::IsWide());

    Object& close = *o.Find("Bar/Close");
    close.SetPosition(close.Position() + Point{-10, 0});
    EXPECT_EQ(close.Anchored(), (Point{-34 - 48, -12 - 48}));
    const Point3 middle = close.ToWorld({});
    close.SetPivot({0, 1}, Keep::World);
    ExpectNear(close.ToWorld({48, -48, 0}), middle, "another pivot, the same place");
    close.SetAnchors({0, 0}, {1, 1}, Keep::World);
    EXPECT_EQ(close.Size(), (Point{96, 96}));
    ExpectNear(close.ToWorld({48, -48, 0}), middle, "other anchors, the same place");
}

TEST_F(Places, AFingerIsLargerOnAPhoneAndNowhereSmaller)
{
    struct Glass {
        int _width, _height;
        float _millimetres, _finger;
    };
    for (const Glass& glass :
         {Glass{1024, 768, 0, 1}, {1280, 576, 68, 2}, {2732, 2048, 197, 1}, {768, 768, 136, 4 / 3.f}}) {
        Screen::SetPixels(glass._width, glass._height);
        Screen::SetMillimetres(glass._millimetres);
        EXPECT_NEAR(Screen::FingerSize(), glass._finger, 0.01) << glass._width << "x" << glass._height;
    }
    Screen::SetMillimetres(0);
    Screen::SetPixels(2048, 1536);
}

/// On a laptop with 1280x800 pixels, the desktop's own bars leave the app a window with the shape of a phone. The app
/// must not choose its layout for phones there.
TEST_F(Places, ALaptopIsNoPhone)
{
    struct Glass {
        int _width, _height;
        float _millimetres;
        bool _isWide;
    };
    for (const Glass& glass : {Glass{1280, 736, 170, false},
                               {1280, 736, 70, true},
                               {1280, 736, 0, true},
                               {1366, 768, 170, true},
                               {1280, 800, 70, false}}) {
        Screen::SetMillimetres(glass._millimetres);
        Screen::SetPixels(glass._width, glass._height);
        EXPECT_EQ(Screen::IsWide(), glass._isWide) << glass._width << "x" << glass._height;
    }
    Screen::SetMillimetres(0);
    Screen::SetPixels(2048, 1536);
}

TEST_F(Places, OrderOfChildren)
{
    for (const char* name : {"A", "B", "C", "D"})
        Make(name, &_root);
    const auto order = [this] {
        std::string names;
        for (size_t i = 0; i < _root.ChildCount(); ++i)
            names += _root.Child(i).NameText();
        return names;
    };
    _root.Find("A")->SetIndex(2);
    EXPECT_EQ(order(), "BCAD");
    _root.Find("D")->MoveFirst();
    _root.Find("B")->MoveLast();
    EXPECT_EQ(order(), "DCAB");
    EXPECT_EQ(_root.Find("A")->Index(), 2);
    EXPECT_LT(_root.Find("D")->TreeOrder(), _root.Find("C")->TreeOrder());
}

TEST(Turns, AboutZAreExactAtEveryAngle)
{
    for (float degrees = -2000; degrees < 2000; degrees += 0.37f) {
        const engine::Turn turn = engine::Turn::ByAngles({0, 0, degrees});
        ASSERT_NEAR(turn._z, std::sin(degrees * M_PI / 360), 2e-7) << degrees;
        ASSERT_NEAR(turn._w, std::cos(degrees * M_PI / 360), 2e-7) << degrees;
    }
}
