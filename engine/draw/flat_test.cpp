#include "drawn.h"
#include "engine/draw/kept_picture.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/draw/renderer/flat_list.h"
#include "engine/draw/renderer/stage.h"
#include "engine/draw/renderer/textures_on_card.h"
#include "engine/scene/workers/workers.h"
#include "engine/scene/world.h"
#include "hill.h"
#include "line.h"
#include "shape.h"
#include "sprite.h"
#include <filesystem>
#include <fmt/format.h>
#include <random>
#include <thread>
#include <unistd.h>

namespace engine {
namespace {

class ScreenSheet final : public DrawGroup {
public:
    Sheet DrawnOn() const override { return _sheet; }
    float GroupOpacity() const override { return _opacity; }
    bool HasMask(Mask& mask) const override
    {
        mask = {Owner().LocalRect(), _radius};
        return _isMask;
    }
    Sheet _sheet = Sheet::Screen;
    float _opacity = 1;
    bool _isMask = false;
    float _radius = 0; // of the mask's corners
    DESCRIBE(ScreenSheet, DrawGroup)
};
COMPONENT(ScreenSheet);

class PictureInRect final : public Graphic {
public:
    void Draw(Painter& painter) override
    {
        if (_border > 0)
            painter.Frame(Owner().LocalRect(), _texture, _border, 1);
        else
            painter.Picture(Owner().LocalRect(), _texture);
    }
    Texture _texture;
    float _border = 0; // texels along the edges that aren't stretched
    DESCRIBE(PictureInRect, Graphic)
};
COMPONENT(PictureInRect);

/// Red, green, blue and white quarters: lower left, lower right, upper left, upper right.
Texture Quarters()
{
    constexpr int Size = 100;
    std::vector<uint8_t> pixels;
    for (int i = 0; i < Size * Size; ++i) {
        const bool right = i % Size >= Size / 2, high = i / Size >= Size / 2;
        const uint8_t colours[4][3] = {{255, 0, 0}, {0, 255, 0}, {0, 0, 255}, {255, 255, 255}};
        const uint8_t* c = colours[right + 2 * high];
        pixels.insert(pixels.end(), {c[0], c[1], c[2], 255});
    }
    return Texture::FromPixels(Size, Size, pixels.data());
}

struct Flat : Drawn {
    Shape& Panel(Object& parent, Point at, Point size, Colour colour)
    {
        Object& object = Make("Panel", &parent);
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, at, size});
        Shape& shape = object.Add<Shape>();
        shape.SetColour(colour);
        return shape;
    }
    Sprite& Card(Object* parent, Point3 at, Colour tint = {})
    {
        Object& object = parent ? Make("Card", parent) : Root("Card");
        object.SetPosition(at);
        Sprite& sprite = object.Add<Sprite>();
        sprite.SetTexture(Quarters());
        sprite.SetSize({2, 2});
        sprite.SetTint(tint);
        return sprite;
    }

    static int MegabytesOnCard() { return Look(), int(TexturesOnCard::Bytes() >> 20); }

    static Object& LargePicture(Object& canvas, const RectPlace& rect)
    {
        Object& object = Make("Picture", &canvas);
        object.SetRect(rect);
        const std::vector<uint8_t> white(1000 * 1000 * 4, 255);
        object.Add<PictureInRect>()._texture = Texture::FromMemory(WritePng(1000, 1000, white.data()));
        return object;
    }
};

TEST_F(Flat, PicturesFarFromTheScreenAreNotOnTheCard)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    const auto at = [](float y) { return RectPlace{{0, 0}, {0, 0}, {0.5f, 0.5f}, {1200, y}, {1900, 1900}}; };
    LargePicture(canvas, at(700));
    const int before = MegabytesOnCard();
    LargePicture(canvas, at(9000));
    EXPECT_EQ(MegabytesOnCard(), before);
    canvas.SetPosition({0, -8000, 0}); // a long page is moved
    EXPECT_EQ(MegabytesOnCard(), before + 5);
    EXPECT_EQ(Look().At(640, 520), 'W');
}

TEST_F(Flat, ALargePictureInASmallPlaceTakesLittleRoomUntilItGrows)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    const auto wide = [](float side) { return RectPlace{{0, 0}, {0, 0}, {0.5f, 0.5f}, {1200, 700}, {side, side}}; };
    Object& picture = LargePicture(canvas, wide(200));
    const int before = MegabytesOnCard();
    EXPECT_EQ(Look().At(625, 435), 'W');
    picture.SetRect(wide(1900));
    EXPECT_EQ(MegabytesOnCard(), before + 5);
    EXPECT_EQ(Look().At(300, 435), 'W');
}

TEST_F(Flat, PicturesComeAlsoWherePackingMakesNoRoom)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    constexpr int Width = 990, Height = 525; // a layer of the atlas has room for only two
    const std::vector<uint8_t> white(Width * Height * 4, 255);
    const std::string file = WritePng(Width, Height, white.data());
    for (int i = 0; i < 9; ++i) {
        Object& object = Make("Picture", &canvas);
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {1200, 700}, {400, 400}});
        object.Add<PictureInRect>()._texture = Texture::FromMemory(file);
    }
    int frames = 0;
    do {
        World::Frame(1 / 60.0);
        Stage::Update({1280, 800}, false);
    } while (Stage::IsWaiting() && ++frames < 100);
    EXPECT_LT(frames, 20);
}

TEST_F(Flat, ALargePictureGrowsWhileTheCardLacksTheRestOfIt)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    const auto wide = [](float side) { return RectPlace{{0, 0}, {0, 0}, {0.5f, 0.5f}, {1200, 700}, {side, side}}; };
    Object& picture = LargePicture(canvas, wide(200));
    const TextureBody& body = *picture.Get<PictureInRect>()->_texture.Body();
    FlatList list(FlatList::Shows::Screen);
    const auto shownWidth = [&](bool isScreenshot) {
        list.Update(View::OfScreen({1280, 800}, 1536), ~0u, isScreenshot);
        return list.Records().at(0)._halfWidth * 2;
    };
    EXPECT_EQ(shownWidth(true), 200);
    EXPECT_GT(body._place._leftOut, 0);
    picture.SetRect(wide(1900));
    EXPECT_EQ(shownWidth(false), 1900);
    EXPECT_TRUE(list.IsWaiting());
    shownWidth(true); // a screenshot is taken meanwhile
    EXPECT_EQ(body._place._leftOut, 0);
    while (Workers::AreBusy())
        std::this_thread::yield();
    World::Frame(1 / 60.0);
    EXPECT_EQ(body._state, TextureBody::State::OnCard); // the helper thread's copy came too late, and is dropped
    shownWidth(false);
    EXPECT_FALSE(list.IsWaiting());
}

TEST_F(Flat, CoveredPicturesAreNotPainted)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    for (int i = 0; i < 10; ++i)
        Panel(canvas, {1228.8f, 768}, {2457.6f, 1536}, {i == 9 ? 1.0f : 0.0f, 0, 1}); // the last one is magenta
    EXPECT_EQ(Look().At(640, 400), 'm');
    EXPECT_LT(Stage::Layers()._all, 1.5);

    // Half of a landscape is empty, the other half hides what lies behind.
    std::vector<uint8_t> hills(1000 * 1000 * 4, 0);
    for (size_t i = 0; i < hills.size() / 2; i += 4)
        hills[i + 1] = hills[i + 3] = 255;
    Object& landscape = Make("Landscape", &canvas);
    landscape.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {1228.8f, 768}, {2457.6f, 1536}});
    landscape.Add<PictureInRect>()._texture = Texture::FromMemory(WritePng(1000, 1000, hills.data()));
    const Look look;
    EXPECT_EQ(look.At(640, 10), 'G');
    EXPECT_EQ(look.At(640, 390), 'G');
    EXPECT_EQ(look.At(640, 410), 'm');
    EXPECT_EQ(look.At(640, 790), 'm');
    EXPECT_LT(Stage::Layers()._all, 1.5);
}

/// Draws the same scene twice. The second time, everything is slightly translucent, so nothing is left out. Both
/// pictures must look the same.
TEST_F(Flat, OnlyWhatCantBeSeenIsLeftOut)
{
    Object& sky = Root("Sky"); // seen by a camera, behind the things on the screen itself
    TestCamera();
    Sprite& backdrop = sky.Add<Sprite>();
    backdrop.SetTexture(Quarters());
    backdrop.SetSize({16, 10});
    Object& canvas = Root("Canvas");
    ScreenSheet& sheet = canvas.Add<ScreenSheet>();
    std::vector<uint8_t> pixels(800 * 700 * 4, 0); // a frame round nothing, with a hole in its right side
    for (int y = 0; y < 700; ++y)
        for (int x = 0; x < 800; ++x)
            if ((x < 200 || x >= 600 || y < 150 || y >= 500) && !(x > 640 && x < 760 && y > 300 && y < 420))
                pixels[(y * 800 + x) * 4 + x % 3] = pixels[(y * 800 + x) * 4 + 3] = 255;
    const Texture frame = Texture::FromMemory(WritePng(800, 700, pixels.data()));
    std::mt19937 chance(5);
    const auto random = [&](float from, float to) { return from + (to - from) * float(chance() % 1000) / 1000; };
    for (int i = 0; i < 120; ++i) {
        ScreenSheet* mask = nullptr;
        if (i % 5 == 0) {
            Object& masked = Make("Mask", &canvas);
            masked.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {random(0, 2400), random(0, 1500)}, {500, 400}});
            mask = &masked.Add<ScreenSheet>();
            mask->_isMask = true;
            mask->_radius = random(0, 200);
        }
        Object& object = Make("Thing", mask ? &mask->Owner() : &canvas);
        const Point at = mask ? Point{random(0, 500), random(0, 400)} : Point{random(0, 2400), random(0, 1500)};
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, at, {random(20, 500), random(20, 500)}});
        if (i % 3 == 0)
            object.SetAngles({0, 0, random(0, 360)});
        if (i % 4 == 0) {
            object.Add<PictureInRect>()._texture = frame;
            continue;
        }
        if (i % 5 == 2 || i % 10 == 5) {
            object.Add<Hill>();
            continue;
        }
        Shape& shape = object.Add<Shape>();
        shape.SetColour({random(0, 1), random(0, 1), random(0, 1), i % 7 == 0 ? 0.0f : 1.0f});
        shape._oval = i % 6 == 1;
        shape._radius = random(0, 200);
        shape._border = i % 2 ? random(0, 40) : 0;
        shape._edge = {random(0, 1), random(0, 1), random(0, 1), i % 4 == 1 ? 0.5f : 1.0f};
    }
    const Look covered;
    const double layers = Stage::Layers()._all;
    sheet._opacity = 0.997f;
    sheet.Changed();
    const Look all;
    EXPECT_LT(layers, Stage::Layers()._all * 0.6);
    int different = 0;
    for (size_t i = 0; i < all._pixels.size(); ++i)
        different += std::abs(all._pixels[i] - covered._pixels[i]) > 12;
    EXPECT_EQ(different, 0);
}

TEST_F(Flat, AFrameMayStretchTheLineBetweenTwoPartsOfItsPicture)
{
    constexpr int Side = 512;
    std::vector<uint8_t> pixels(Side * Side * 4, 0);
    for (int i = 0; i < Side * Side; ++i)
        if (i % Side >= Side / 2 - 16)
            pixels[i * 4] = pixels[i * 4 + 3] = 255;
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    canvas.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {1228, 768}, {1800, 1000}});
    auto& frame = canvas.Add<PictureInRect>();
    frame._texture = Texture::FromMemory(WritePng(Side, Side, pixels.data()));
    frame._border = Side / 2;
    const Look look;
    EXPECT_EQ(look.Hex(100, 400), "#FFFFFF"); // beside it
    EXPECT_EQ(look.Hex(200, 400), "#FFFFFF"); // where the picture is transparent
    EXPECT_EQ(look.Hex(640, 400), "#FF0000");
}

TEST_F(Flat, ANewScreenComesWithItsPictures)
{
    const std::string file = std::filesystem::temp_directory_path() / fmt::format("flat_test_{}.png", getpid());
    const Point pixels{1280, 800};
    const auto show = [&](float opacity) {
        ASSERT_TRUE(Quarters().Save(file));
        Object& canvas = Root("Canvas");
        canvas.Add<ScreenSheet>();
        Panel(canvas, {1228.8f, 768}, {2457.6f, 1536}, {0, 0, 1, opacity});
        Object& owl = Make("Owl", &canvas);
        owl.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {1000, 700}, {400, 400}});
        owl.Add<PictureInRect>()._texture = KeptPicture(file);
    };
    const auto isShown = [&] { return Stage::Update(pixels, false); };
    show(1);
    EXPECT_FALSE(isShown());
    while (Workers::AreBusy())
        std::this_thread::yield();
    World::Frame(1 / 60.0);
    EXPECT_TRUE(isShown());
    show(0.5f); // a popup doesn't wait for its pictures, as the screen behind it must go on moving
    EXPECT_TRUE(isShown());
    std::filesystem::remove(file);
}

TEST_F(Flat, NobodyWaitsWithAPictureThatMayLieElsewhere)
{
    const std::string file = std::filesystem::temp_directory_path() / fmt::format("flat_test_{}.png", getpid());
    ASSERT_TRUE(Quarters().Save(file));
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    canvas.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {1000, 700}, {400, 400}});
    auto& picture = canvas.Add<PictureInRect>();
    picture._texture = Quarters();
    const auto waits = [] { return Stage::Update({1280, 800}, false), Stage::IsWaiting(); };
    EXPECT_FALSE(waits());
    picture._texture = KeptPicture(file);
    picture.Redraw();
    EXPECT_TRUE(waits());
    ++TexturesOnCard::_moved;
    EXPECT_FALSE(waits());
    std::filesystem::remove(file);
}

TEST_F(Flat, ButtonWithLip)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    Shape& shape = Panel(canvas, {1000, 700}, {600, 200}, {1, 0, 0});
    shape._radius = 100;
    shape._lip = 20;
    const float unit = 800.0f / 1536;
    const auto at = [&](const Look& look, float x, float y) { return look.Hex(int(x * unit), int(y * unit)); };
    const Look look;
    EXPECT_EQ(at(look, 1000, 700), "#FF0000");
    EXPECT_EQ(at(look, 1000, 609), "#D10000"); // the lip
    EXPECT_EQ(at(look, 705, 795), "#FFFFFF");  // outside of the round corner
    shape.SetSunk(20);
    const Look pressed;
    EXPECT_EQ(at(pressed, 1000, 609), "#FF0000");
    EXPECT_EQ(at(pressed, 1000, 790), "#FFFFFF");
}

TEST_F(Flat, SpritesUnderAnyScaleAndTurn)
{
    struct Case {
        const char* _name;
        Point3 _scale, _angles, _parentScale, _parentAngles;
        const char* _corners; // lower left, lower right, upper left, upper right
    };
    const Case cases[] = {
        {"plain", {1, 1, 1}, {}, {1, 1, 1}, {}, "RGBW"},
        {"mirrored", {-1, 1, 1}, {}, {1, 1, 1}, {}, "GRWB"},
        {"upside down", {1, -1, 1}, {}, {1, 1, 1}, {}, "BWRG"},
        {"turned left", {1, 1, 1}, {0, 0, 90}, {1, 1, 1}, {}, "BRWG"},
        {"seen from behind", {1, 1, 1}, {0, 180, 0}, {1, 1, 1}, {}, "GRWB"},
        {"flat", {0, 1, 1}, {}, {1, 1, 1}, {}, "kkkk"},
        {"nothing", {0, 0, 0}, {}, {1, 1, 1}, {}, "kkkk"},
        {"parent mirrored", {1, 1, 1}, {0, 0, 90}, {-1, 1, 1}, {}, "RBGW"},
        {"parent turned", {1, 1, 1}, {0, 0, 90}, {1, 1, 1}, {0, 0, 90}, "WBGR"},
        {"parent on its side", {1, 1, 1}, {}, {1, 1, 1}, {0, 90, 0}, "kkkk"},
    };
    TestCamera();
    Object& parent = Root("Parent");
    Object& object = Card(&parent, {}).Owner();
    for (const Case& test : cases) {
        object.SetScale(test._scale);
        object.SetAngles(test._angles);
        parent.SetScale(test._parentScale);
        parent.SetAngles(test._parentAngles);
        const Look look; // 80 pixels a unit
        const std::string seen{look.At(600, 360), look.At(680, 360), look.At(600, 440), look.At(680, 440)};
        EXPECT_EQ(seen, test._corners) << test._name;
    }
}

TEST_F(Flat, OrderOfTheWorld)
{
    TestCamera();
    // All on one spot; the last of these lies in front.
    struct Case {
        Name _layer;
        int _order;
        float _z;
    };
    const Case cases[] = {{"Background", 9, -5}, {{}, -1, 0}, {{}, 0, 3}, {{}, 0, 1}, {{}, 0, 1}, {{}, 2, 8},
                          {"Top", -5, 9}};
    std::vector<Sprite*> cards;
    for (const Case& test : cases) {
        Sprite& card = Card(nullptr, {0, 0, test._z});
        card.SetDrawLayer(test._layer);
        card.Owner().SetOrder(test._order);
        cards.push_back(&card);
    }
    while (!cards.empty()) {
        cards.back()->SetTint({1, 0, 0});
        EXPECT_EQ(Look().At(680, 440), 'R') << cards.size();
        cards.back()->Owner().Hide();
        cards.pop_back();
    }
    EXPECT_EQ(Look().At(680, 440), 'k');
}

TEST_F(Flat, CanvasesLieInOrder)
{
    Object& first = Root("First");
    Object& second = Root("Second");
    for (Object* canvas : {&first, &second})
        canvas->Add<ScreenSheet>();
    Panel(first, {500, 500}, {200, 200}, {1, 0, 0});
    Panel(second, {500, 500}, {200, 200}, {0, 1, 0});
    EXPECT_EQ(Look().At(260, 260), 'G');
    first.SetOrder(1);
    EXPECT_EQ(Look().At(260, 260), 'R');
    // A child object of the second canvas can have an order of its own, and so lie in front of the first canvas.
    Object& lifted = Make("Lifted", &second);
    lifted.Add<ScreenSheet>()._sheet = DrawGroup::Sheet::Own;
    Panel(lifted, {500, 500}, {100, 100}, {0, 0, 1});
    EXPECT_EQ(Look().At(260, 260), 'R');
    lifted.SetOrder(2);
    EXPECT_EQ(Look().At(260, 260), 'B');
    EXPECT_EQ(GraphicsOnScreen().back()->Owner().Parent(), &lifted);
}

TEST_F(Flat, GroupsFadeAndMask)
{
    Object& canvas = Root("Canvas");
    canvas.Add<ScreenSheet>();
    Panel(canvas, {500, 500}, {900, 900}, {0, 0, 0});
    Object& outer = Make("Outer", &canvas);
    outer.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, {500, 500}, {400, 400}});
    ScreenSheet& group = outer.Add<ScreenSheet>();
    group._sheet = DrawGroup::Sheet::None;
    group._isMask = true;
    outer.SetAngle(45);
    Object& panel = Panel(outer, {200, 200}, {900, 900}, {1, 0, 0}).Owner();
    panel.SetAngle(-45);
    const Look look; // a diamond
    EXPECT_EQ(look.At(260, 260), 'R');
    EXPECT_EQ(look.At(260, 260 + 130), 'R');
    EXPECT_EQ(look.At(260 + 90, 260 + 90), 'k');
    group._opacity = 0.5f;
    group.Changed();
    EXPECT_EQ(Look().Hex(260, 260), "#800000");
}

TEST_F(Flat, OneUserOfAMaterialGetsItsOwn)
{
    TestCamera();
    Material& shared = Root("Material").Add<Material>();
    std::vector<Sprite*> cards;
    for (int i = 0; i < 3; ++i) {
        cards.push_back(&Card(nullptr, {i * 3.0f - 3, 0, 0}));
        cards.back()->SetMaterial(&shared);
    }
    const auto colours = [] {
        const Look look;
        return std::string{look.At(440, 440), look.At(680, 440), look.At(920, 440)};
    };
    EXPECT_EQ(colours(), "WWW");
    shared.SetColour({1, 0, 0});
    EXPECT_EQ(colours(), "RRR");
    cards[1]->OwnMaterial().SetColour({0, 1, 0});
    EXPECT_EQ(colours(), "RGR");
    shared.SetColour({0, 0, 1});
    EXPECT_EQ(colours(), "BGB");
}

TEST_F(Flat, TranslucentLineColoursEachPixelOnce)
{
    TestCamera();
    Line& line = Root("Line").Add<Line>();
    line.SetWidth(1);
    line.SetColour({1, 0, 0, 0.5f});
    line.SetPoints({{-3, 0, 0}, {3, 0, 0}, {3, 0.1f, 0}, {-3, 0.1f, 0}}); // there and back
    line.Add({-3, 2, 0});
    const Look look;
    EXPECT_EQ(look.Hex(640, 404), "#800000");
    EXPECT_EQ(look.Hex(400, 500), "#800000");
    EXPECT_EQ(look.Hex(640, 500), "#000000");
}

TEST_F(Flat, NothingChangedNothingDrawn)
{
    TestCamera();
    Sprite& card = Card(nullptr, {});
    Look();
    const View view = View::OfScreen({1280, 800}, 1536);
    FlatList list(FlatList::Shows::World);
    EXPECT_TRUE(list.Update(view, ~0u, false));
    EXPECT_FALSE(list.Update(view, ~0u, false));
    card.SetOpacity(0.5f);
    EXPECT_TRUE(list.Update(view, ~0u, false));
    EXPECT_FALSE(list.Update(view, ~0u, false));
    card.SetOpacity(0.5001f); // by less than can be seen
    EXPECT_FALSE(list.Update(view, ~0u, false));
    ++TexturesOnCard::_moved; // another picture may lie where this one did
    EXPECT_TRUE(list.Update(view, ~0u, false));
    card.Owner().SetPosition({1, 0, 0});
    EXPECT_TRUE(list.Update(view, ~0u, false));
    card.SwitchOn(false);
    EXPECT_TRUE(list.Update(view, ~0u, false));
    EXPECT_TRUE(list.Records().empty());

    ScreenSheet& sheet = Root("Canvas").Add<ScreenSheet>();
    sheet._isMask = true;
    Panel(sheet.Owner(), {100, 100}, {50, 50}, {});
    Object& unseen = Make("Unseen", &sheet.Owner());
    FlatList screen(FlatList::Shows::Screen);
    EXPECT_TRUE(screen.Update(view, ~0u, false));
    unseen.SetPosition({1, 0, 0});
    EXPECT_FALSE(screen.Update(view, ~0u, false));
    sheet.Owner().SetSize({90, 90});
    EXPECT_TRUE(screen.Update(view, ~0u, false));
}

}
}
