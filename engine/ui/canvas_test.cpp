#include "engine/draw/camera.h"
#include "engine/ui/touching.h"

namespace engine {

/// Notes that it was asked, and leaves the back key to the next listener.
class WayOut final : public Component, public HearsBack {
public:
    static inline std::string _asked;
    bool HearBack() override
    {
        _asked += std::string(Owner().NameText()) + " ";
        return false;
    }
    DESCRIBE(WayOut, Component)
};
COMPONENT(WayOut);

struct Canvases : Touching {
    Object& AddCanvas(Name name, CanvasKind kind, int order)
    {
        Object& object = Make(name, nullptr);
        auto& canvas = object.Add<Canvas>();
        canvas._kind = kind;
        canvas.SetOrder(order);
        _roots.push_back(&object);
        return object;
    }
    Object& Cover(Name name, Object& canvas)
    {
        Object& object = Make(name, &canvas);
        object.SetRect({{0.5f, 0.5f}, {0.5f, 0.5f}, {0.5f, 0.5f}, {}, {400, 400}});
        object.Add<Image>();
        return object;
    }
    Camera& AddCamera(bool hasPerspective)
    {
        Object& object = Make("Camera", nullptr);
        object.SetTag("MainCamera");
        object.SetPosition({3, 2, -20});
        object.SetAngles({0, 30, 0});
        auto& camera = object.Add<Camera>();
        camera._hasPerspective = hasPerspective;
        _roots.push_back(&object);
        return camera;
    }
    ~Canvases() override
    {
        for (const Ref<Object>& root : _roots)
            if (root)
                root->DestroyNow();
    }
    std::vector<Ref<Object>> _roots;
};

TEST_F(Canvases, BackIsHeardFromTheInsideOut)
{
    Element("Page", {0, 0, 2048, 1536}).Add<WayOut>();
    Element("Album", {0, 0, 900, 900}).Add<WayOut>();
    Cover("Host", AddCanvas("Frame", CanvasKind::Screen, 100)).Add<WayOut>();
    Object& popups = AddCanvas("Popups", CanvasKind::Screen, 5);
    Element("Question", {0, 0, 2048, 1536}, &popups).Add<WayOut>();
    const struct {
        int _popupOrder; // 0: there is none
        const char* _asked;
    } rows[] = {{0, "Album Page Host "}, {5, "Question Host Album Page "}, {101, "Question Album Page Host "}};
    for (const auto& row : rows) {
        popups.SetShown(row._popupOrder > 0);
        popups.Get<Canvas>()->SetOrder(row._popupOrder);
        Frames(60);
        WayOut::_asked.clear();
        Input::InjectKey(Key::Escape, true);
        Frames();
        Input::InjectKey(Key::Escape, false);
        EXPECT_EQ(WayOut::_asked, row._asked);
    }
}

TEST_F(Canvases, ItsUnitsFollowTheReference)
{
    const struct {
        int _width, _height;
        Point _reference;
        float _blend, _factor;
        Point _size;
    } rows[] = {{2048, 1536, {2048, 1536}, 1, 1, {2048, 1536}},
                {2000, 900, {2048, 1536}, 1, 1, {1536 * 2000 / 900.0f, 1536}},
                {1000, 750, {1024, 1024}, 0, 2, {1024, 768}},
                {1600, 1200, {512, 1536}, 0.5f, 2, {1024, 768}}};
    auto& canvas = *_canvas.Get<Canvas>();
    for (const auto& row : rows) {
        Screen::SetPixels(row._width, row._height);
        canvas._reference = row._reference;
        canvas._blend = row._blend;
        Frames();
        EXPECT_NEAR(canvas.Factor(), row._factor, 1e-3);
        EXPECT_NEAR(Distance(_canvas.Size(), row._size), 0, 0.1) << row._width;
        EXPECT_NEAR(_canvas.WorldPosition()._x, Screen::Width() / 2, 0.01);
    }
}

TEST_F(Canvases, TouchesGoToTheHighestOrder)
{
    const Point middle{1024, 768};
    Object& low = Cover("Low", AddCanvas("One", CanvasKind::Screen, 5));
    Object& high = Cover("High", AddCanvas("Two", CanvasKind::Screen, 7));
    Object& lifted = Cover("Lifted", low);
    Frames();
    EXPECT_EQ(Pointers::TopmostUi(middle), &high);
    lifted.Add<Canvas>().SetOrder(9);
    EXPECT_EQ(Pointers::TopmostUi(middle), &lifted) << "a part with an order of its own";
    lifted.Get<Canvas>()->SetOrder(6);
    EXPECT_EQ(Pointers::TopmostUi(middle), &high);
    high.Get<Image>()->_takesTouches = false;
    EXPECT_EQ(Pointers::TopmostUi(middle), &lifted);
    low.Add<CanvasGroup>()._takesTouches = false;
    EXPECT_EQ(Pointers::TopmostUi(middle), nullptr) << "the group around it holds wherever it is drawn";
}

TEST_F(Canvases, ThroughACamera)
{
    for (const bool hasPerspective : {false, true}) {
        Camera& camera = AddCamera(hasPerspective);
        Object& canvas = AddCanvas("View", CanvasKind::Camera, 0);
        Object& element = Cover("Element", canvas);
        element.SetPosition({500, 300, 0});
        Frames(2);
        EXPECT_NEAR(Distance(camera.ToScreen(element.WorldPosition()).Flat(), Point{1524, 1068}), 0, 0.5)
            << "one unit of the canvas is one of the screen";
        EXPECT_EQ(Pointers::TopmostUi({1600, 1000}), &element);
        EXPECT_EQ(Pointers::TopmostUi({1200, 1068}), nullptr);
        const Point place = Pointers::PlaceOn(element, {1544, 1078});
        EXPECT_NEAR(Distance(place, Point{20, 10}), 0, 0.5);
        canvas.DestroyNow();
        camera.Owner().DestroyNow();
    }
    EXPECT_EQ(Pointers::TopmostUi({1600, 1000}), nullptr) << "without a camera";
}

static Ref<Object> ball;
static float ballDistance;
TEST_F(Canvases, UiInFrontBlocksTheScene)
{
    AddCamera(false);
    ball = &Make("Ball", nullptr);
    _roots.push_back(ball);
    Pointers::AddFinder([](Point, const Object*) { return Pointers::Hit{ball.Get(), {}, ballDistance}; });
    const Point middle{1024, 768};
    EXPECT_EQ(Pointers::Topmost(middle), ball.Get());
    Object& seen = Cover("Seen", AddCanvas("View", CanvasKind::Camera, 0)); // 10 units from the camera
    Frames();
    ballDistance = 5;
    EXPECT_EQ(Pointers::Topmost(middle), ball.Get());
    ballDistance = 15;
    EXPECT_EQ(Pointers::Topmost(middle), &seen);
    ballDistance = 5;
    Object& over = Cover("Over", _canvas);
    EXPECT_EQ(Pointers::Topmost(middle), &over);
    ball->DestroyNow();
}

}
