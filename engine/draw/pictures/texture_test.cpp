#include "atlas.h"
#include "engine/draw/drawn.h"
#include "engine/draw/kept_picture.h"
#include "engine/draw/renderer/flat_list.h"
#include "engine/draw/renderer/texture_body.h"
#include "engine/draw/sprite.h"
#include "engine/scene/workers/stepped_clock.h"
#include "picture_files.h"
#include "resize.h"
#include <random>

namespace engine {
namespace {

TEST(PictureFiles, ASmallFileOfVeryManyPixelsIsRefused)
{
    const std::vector<uint8_t> white(16 * 16 * 4, 255);
    std::string file = WriteJpeg(16, 16, white.data(), 80);
    PixelBox picture;
    ASSERT_TRUE(ReadPicture(file, picture));
    file.replace(file.find("\xFF\xC0") + 5, 4, std::string("\x20\0\x20\0", 4)); // its head now says 8192 x 8192
    EXPECT_FALSE(ReadPicture(file, picture));
    EXPECT_EQ(picture._width, 16);
}

TEST(Shelves, BoxesNeverOverlapAndRoomComesBack)
{
    struct Box {
        int _x, _y, _width, _height;
    };
    std::mt19937 chance(7);
    Shelves shelves(512);
    std::vector<Box> boxes;
    std::vector<char> taken(512 * 512);
    const auto fill = [&](const Box& box, char value) {
        for (int y = box._y; y < box._y + box._height; ++y)
            for (int x = box._x; x < box._x + box._width; ++x) {
                ASSERT_NE(taken[y * 512 + x], value);
                taken[y * 512 + x] = value;
            }
    };
    for (int i = 0; i < 20000; ++i) {
        if (chance() % 5 < 3) {
            Box box{0, 0, int(chance() % 60 + 1), int(chance() % 60 + 1) * (chance() % 9 ? 1 : 4)};
            if (!shelves.Take(box._width, box._height, box._x, box._y))
                continue;
            fill(box, 1);
            boxes.push_back(box);
        } else if (!boxes.empty()) {
            std::swap(boxes[chance() % boxes.size()], boxes.back());
            fill(boxes.back(), 0);
            shelves.GiveBack(boxes.back()._x, boxes.back()._y, boxes.back()._width, boxes.back()._height);
            boxes.pop_back();
        }
    }
    for (const Box& box : boxes)
        shelves.GiveBack(box._x, box._y, box._width, box._height);
    EXPECT_TRUE(shelves.IsEmpty());
}

TEST(Shelves, SmallBoxesThatStayKeepNoLargeOneOut)
{
    Shelves shelves(512);
    int x = 0, y = 0;
    while (shelves.Take(32, 32, x, y)) {}
    for (int i = 0; i < 256; ++i)
        if (i % 16)
            shelves.GiveBack(i % 16 * 32, i / 16 * 32, 32, 32);
    ASSERT_TRUE(shelves.Take(480, 500, x, y));
    EXPECT_FALSE(shelves.Take(32, 32, x, y));
    shelves.GiveBack(32, 0, 480, 500);
    for (int i = 0; i < 256; i += 16)
        shelves.GiveBack(0, i / 16 * 32, 32, 32);
    EXPECT_TRUE(shelves.IsEmpty());
}

TEST(Pictures, FilesBothWays)
{
    std::vector<uint8_t> pixels;
    for (int i = 0; i < 64 * 32; ++i) // clear at the bottom, red above
        pixels.insert(pixels.end(), {200, 0, 0, uint8_t(i < 64 * 16 ? 0 : 255)});
    const Texture made = Texture::FromPixels(64, 32, pixels.data());
    const Texture png = Texture::FromMemory(made.Png());
    ASSERT_TRUE(png);
    EXPECT_EQ(png.Pixels(), pixels);
    const Texture jpeg = Texture::FromMemory(made.Jpeg());
    ASSERT_TRUE(jpeg);
    EXPECT_EQ(jpeg.Width(), 64);
    EXPECT_GT(jpeg.Pixels()[1], 245);                            // white below
    EXPECT_NEAR(jpeg.Pixels()[64 * 31 * 4], 200, 6);             // red above
    for (const std::string& bytes : {made.Png(), made.Jpeg()}) { // cut short, changed, nothing at all
        EXPECT_FALSE(Texture::FromMemory(bytes.substr(0, bytes.size() / 2)));
        EXPECT_FALSE(Texture::FromMemory(bytes.substr(3)));
    }
    EXPECT_FALSE(Texture::FromMemory(""));
    EXPECT_FALSE(Texture::FromFile("/no/such/picture.png"));
}

/// Nobody waits for a decoder: what was there stays until the new picture can be shown.
TEST_F(Drawn, PicturesComeWhenTheyAreDecoded)
{
    const auto fileOf = [](uint8_t shade, const char* name) {
        const std::string path = testing::TempDir() + name;
        EXPECT_TRUE(Texture::FromPixels(20, 20, std::vector<uint8_t>(20 * 20 * 4, shade).data()).Save(path));
        return path;
    };
    const std::string first = fileOf(255, "first.png"), second = fileOf(128, "second.png");
    EXPECT_TRUE(KeptPicture(first) == KeptPicture(first)); // shared by all who show it
    EXPECT_FALSE(KeptPicture(testing::TempDir() + "none.png"));

    Sprite& sprite = Root("Card").Add<Sprite>();
    sprite.SetTexture(KeptPicture(first));
    FlatList list(FlatList::Shows::World);
    const auto shownWidth = [&](bool isLast) {
        list.Update(View::OfScreen({100, 100}, 100), ~0u, isLast);
        return list.Records().empty() ? 0 : list.Records()[0]._halfWidth;
    };
    EXPECT_EQ(shownWidth(false), 0);
    SteppedClock::Wait(0.1);
    const float before = shownWidth(false);
    EXPECT_GT(before, 0);

    sprite.SetTexture(KeptPicture(second));
    sprite.SetSize({500, 500});
    EXPECT_EQ(shownWidth(false), before);
    EXPECT_EQ(shownWidth(true), 250); // a picture that is taken now waits for it
}

TEST_F(Drawn, PicturesMoveTogetherWhenOthersAreGone)
{
    TestCamera();
    constexpr int Side = 700; // four fill a layer
    std::vector<uint8_t> redBelowGreen;
    for (int i = 0; i < Side * Side; ++i)
        redBelowGreen.insert(redBelowGreen.end(),
                             {uint8_t(i < Side * Side / 2 ? 255 : 0), uint8_t(i < Side * Side / 2 ? 0 : 255), 0, 255});
    std::vector<Sprite*> sprites;
    for (int i = 0; i < 6; ++i) {
        sprites.push_back(&Root("Card").Add<Sprite>());
        sprites[i]->SetTexture(Texture::FromPixels(Side, Side, redBelowGreen.data()));
        sprites[i]->SetSize({2, 2});
    }
    EXPECT_EQ(Look().At(640, 380), 'R');
    EXPECT_EQ(TexturesOnCard::_atlas.LayerCount(), 2);
    for (int i = 0; i < 5; ++i)
        sprites[i]->SetTexture({});
    Look();
    Texture::DropUnused();
    EXPECT_EQ(TexturesOnCard::_atlas.LayerCount(), 1);
    const Look look;
    EXPECT_EQ(look.At(640, 330), 'R');
    EXPECT_EQ(look.At(640, 390), 'R');
    EXPECT_EQ(look.At(640, 410), 'G');
    EXPECT_EQ(look.At(640, 470), 'G');
    EXPECT_EQ(look.At(640, 490), 'k');
}

TEST_F(Drawn, PartsOfAPictureChange)
{
    TestCamera();
    std::vector<uint8_t> red, green;
    for (int i = 0; i < 100; ++i) {
        red.insert(red.end(), {255, 0, 0, 255});
        green.insert(green.end(), {0, 255, 0, 255});
    }
    Texture texture = Texture::FromPixels(10, 10, red.data());
    Sprite& sprite = Root("Page").Add<Sprite>();
    sprite.SetTexture(texture);
    sprite.SetSize({4, 4}); // 320 pixels
    EXPECT_EQ(Look().At(500, 260), 'R');
    texture.Change(-5, -5, 10, 10, green.data()); // partly outside
    const Look look;
    EXPECT_EQ(look.At(500, 260), 'G');
    EXPECT_EQ(look.At(700, 260), 'R');
    EXPECT_EQ(look.At(500, 500), 'R');
    texture.Change(5, 0, 5, 5, green.data());
    EXPECT_EQ(Look().At(700, 260), 'G');
    EXPECT_EQ(texture.Pixels()[9 * 4 + 1], 255);
}

TEST_F(Drawn, ALargePictureShownSmallChangesToo)
{
    TestCamera();
    const std::vector<uint8_t> white(2101 * 1001 * 4, 255);
    std::vector<uint8_t> green;
    for (int i = 0; i < 1100 * 1001; ++i)
        green.insert(green.end(), {0, 255, 0, 255});
    Texture texture = Texture::FromPixels(2101, 1001, white.data());
    Sprite& sprite = Root("Page").Add<Sprite>();
    sprite.SetTexture(texture);
    sprite.SetSize({4, 2});
    EXPECT_EQ(Look().At(790, 470), 'W');
    texture.Change(1001, 0, 1100, 1001, green.data());
    const Look look;
    EXPECT_EQ(look.At(790, 470), 'G');
    EXPECT_EQ(look.At(625, 400), 'W');
}

TEST(Resizing, ClearPixelsLeaveNoDarkRim)
{
    const PixelBox half{2, 1, {255, 200, 0, 255, 0, 0, 0, 0}};
    EXPECT_EQ(Resized(half, 1, 1)._rgba, (std::vector<uint8_t>{255, 200, 0, 128}));
    EXPECT_EQ(Resized(half, 2, 1)._rgba, half._rgba);
    const Texture large = Resized(Texture::FromPixels(2, 1, half._rgba.data()), 40, 20);
    EXPECT_EQ(large.Pixels()[20 * 4 + 1], 200);
    EXPECT_EQ(ShrunkToFit(large, 10, 10).Height(), 5);
    EXPECT_TRUE(ShrunkToFit(large, 50, 50) == large);
    EXPECT_FALSE(Resized(Texture(), 4, 4));
}

}
}
