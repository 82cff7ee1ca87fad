#include "atlas.h"
#include "engine/draw/drawn.h"
#include "engine/draw/kept_picture.h"
#include "engine/draw/renderer/flat_list.h"
#include "engine/draw/renderer/textures_on_card.h"
#include "engine/draw/sprite.h"
#include "engine/scene/workers/stepped_clock.h"
#include "picture_files.h"
#include "resize.h"
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <jpeglib.h>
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
    Shelves shelves(512, 512);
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
    Shelves shelves(512, 512);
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
    for (const std::string& bytes : {made.Png(), made.Jpeg()}) { // damaged files are refused
        EXPECT_FALSE(Texture::FromMemory(bytes.substr(0, bytes.size() / 2)));
        EXPECT_FALSE(Texture::FromMemory(bytes.substr(3)));
    }
    EXPECT_FALSE(Texture::FromMemory(""));
    EXPECT_FALSE(Texture::FromFile("/no/such/picture.png"));
}

static size_t MegabytesInUse()
{
    size_t all = 0, resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * 4096 >> 20;
}

/// A page may bring many backdrops, but show only one. Each file has only a few KB, but its pixels would take many MB.
TEST(Pictures, ThoseThatNobodyHasDrawnFitIntoATablet)
{
    const std::vector<uint8_t> white(size_t(2000) * 2000 * 4, 255);
    const std::string file = WritePng(2000, 2000, white.data());
    const size_t before = MegabytesInUse();
    std::vector<Texture> pictures;
    for (int i = 0; i < 40; ++i)
        pictures.push_back(Texture::FromMemory(file));
    EXPECT_LT(MegabytesInUse() - before, 200u);
    EXPECT_EQ(pictures.back().Pixels(), white);
}

/// Frames don't wait for a decoder: the old picture stays until the new one can be shown.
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
    const auto shownWidth = [&](bool isScreenshot) {
        list.Update(View::OfScreen({100, 100}, 100), ~0u, isScreenshot);
        return list.Records().empty() ? 0 : list.Records()[0]._halfWidth;
    };
    EXPECT_EQ(shownWidth(false), 0);
    SteppedClock::Wait(0.1);
    const float before = shownWidth(false);
    EXPECT_GT(before, 0);

    sprite.SetTexture(KeptPicture(second));
    sprite.SetSize({500, 500});
    EXPECT_EQ(shownWidth(false), before);
    EXPECT_EQ(shownWidth(true), 250); // a screenshot waits for the new picture
}

TEST_F(Drawn, APictureGoesToTheCardStepByStepAndQuestionsOnlyAsk)
{
    ASSERT_TRUE(Window::MakeReady());
    using State = TextureBody::State;
    const std::string path = testing::TempDir() + "steps.png";
    ASSERT_TRUE(Texture::FromPixels(20, 20, std::vector<uint8_t>(20 * 20 * 4, 255).data()).Save(path));
    Texture picture = KeptPicture(path);
    TextureBody& body = *picture.Body();
    EXPECT_FALSE(TexturesOnCard::IsReady(body));
    EXPECT_EQ(body._state, State::Away);
    TexturesOnCard::Prepare(picture);
    EXPECT_FALSE(TexturesOnCard::IsReady(body));
    EXPECT_EQ(body._state, State::Decoding);
    SteppedClock::Wait(0.1);
    EXPECT_TRUE(TexturesOnCard::IsReady(body));
    EXPECT_EQ(body._state, State::Decoded);
    TexturesOnCard::Send(body);
    EXPECT_EQ(body._state, State::OnCard);
    TexturesOnCard::Remove(body);
    EXPECT_EQ(body._state, State::Away);

    TexturesOnCard::Prepare(picture);
    picture.Change(0, 0, 1, 1, std::vector<uint8_t>(4, 9).data()); // while it is decoded
    SteppedClock::Wait(0.1);
    EXPECT_EQ(body._state, State::Away);
    TexturesOnCard::Send(body);
    EXPECT_EQ(picture.Pixels()[0], 9);
    EXPECT_NE(body._place._own, 0u);
}

TEST(PictureParts, TellWhatIsClearAndWhatIsOpaque)
{
    constexpr int Width = 900, Height = 620;
    std::mt19937 chance(3);
    for (int i = 0; i < 20; ++i) {
        std::vector<uint8_t> rgba(Width * Height * 4, i % 2 ? 255 : 0);
        for (int disc = 0; disc < 1 + i / 4; ++disc) {
            const int x0 = chance() % Width, y0 = chance() % Height, radius = chance() % 300;
            const uint8_t alpha = i % 2 ? 0 : disc % 3 ? 255 : 90;
            for (int y = 0; y < Height; ++y)
                for (int x = 0; x < Width; ++x)
                    if ((x - x0) * (x - x0) + (y - y0) * (y - y0) < radius * radius)
                        rgba[(y * Width + x) * 4 + 3] = alpha;
        }
        std::vector<int> painted(Width * Height);
        for (const PicturePart& part : FindParts(Width, Height, rgba.data(), Width))
            for (int y = part._low; y < part._high; ++y)
                for (int x = part._left; x < part._right; ++x)
                    painted[y * Width + x] += part._isOpaque ? 1001 : 1;
        int missing = 0, twice = 0, wronglyOpaque = 0;
        for (int at = 0; at < Width * Height; ++at) {
            missing += rgba[at * 4 + 3] && !painted[at];
            twice += painted[at] % 1000 > 1;
            wronglyOpaque += painted[at] > 1000 && rgba[at * 4 + 3] < 255;
        }
        EXPECT_EQ(missing + twice + wronglyOpaque, 0) << i;
    }
}

TEST(KeptPictures, AnotherPictureInTheSameFileIsNotTakenForIt)
{
    const std::string path = testing::TempDir() + "rewritten.png";
    const std::vector<uint8_t> white(100 * 100 * 4, 255);
    const auto write = [&](int side) { std::ofstream(path, std::ios::binary) << WritePng(side, side, white.data()); };
    write(100);
    const Texture shown = KeptPicture(path);
    write(10);
    // The file now has a picture of another size. This isn't used, so the old picture becomes transparent.
    EXPECT_EQ(shown.Pixels(), std::vector<uint8_t>(100 * 100 * 4));
}

TEST_F(Drawn, PicturesMoveTogetherWhenOthersAreGone)
{
    TestCamera();
    constexpr int Side = 700; // two fill a layer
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
    EXPECT_EQ(TexturesOnCard::_atlas.LayerCount(), 3);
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

/// Frames are also timed in an invisible window, which has no card yet.
TEST_F(Drawn, PicturesComeAndGoWithoutACard)
{
    Window::Close();
    Window::Open(1280, 800, Window::Visible::No); // its card is made when somebody looks
    const std::vector<uint8_t> white(1500 * 1000 * 4, 255);
    const auto sent = [&](int width, int height) {
        const Texture picture = Texture::FromPixels(width, height, white.data());
        TexturesOnCard::Send(*picture.Body());
        return picture;
    };
    const Texture first = sent(20, 20);
    sent(1500, 1000); // a large one, which is gone at once
    const Texture second = sent(20, 20);
    const Spot &a = first.Body()->_place._spot, &b = second.Body()->_place._spot;
    EXPECT_TRUE(a._right < b._left || b._right < a._left || a._high < b._low || b._high < a._low);
    EXPECT_GT(b._left, 0);
}

TEST_F(Drawn, APictureThatMakesTheAtlasGrowIsSentOnce)
{
    TestCamera();
    constexpr int Side = 700; // two fill a layer
    const std::vector<uint8_t> white(Side * Side * 4, 255);
    const std::string file = WritePng(Side, Side, white.data());
    std::vector<Sprite*> sprites;
    for (int i = 0; i < 6; ++i) {
        sprites.push_back(&Root("Card").Add<Sprite>());
        sprites[i]->SetTexture(Texture::FromMemory(file));
    }
    Look();
    const int layers = TexturesOnCard::_atlas.LayerCount();
    for (Sprite* sprite : sprites)
        sprite->Redraw();
    Look();
    EXPECT_EQ(TexturesOnCard::_atlas.LayerCount(), layers);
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

/// More than a tablet can hold: the later ones are sent smaller, which nobody sees.
TEST_F(Drawn, VeryManyLargePicturesAreShownAllTheSame)
{
    TestCamera();
    constexpr int Width = 3000, Height = 1700, Count = 24;
    const std::vector<uint8_t> white(Width * Height * 4, 255), green = [] {
        std::vector<uint8_t> pixels;
        for (int i = 0; i < Width / 2 * Height; ++i)
            pixels.insert(pixels.end(), {0, 255, 0, 255});
        return pixels;
    }();
    const std::string file = Texture::FromPixels(Width, Height, white.data()).Png();
    std::vector<Texture> pictures;
    for (int i = 0; i < Count; ++i) {
        pictures.push_back(Texture::FromMemory(file));
        Sprite& sprite = Root("Page").Add<Sprite>();
        sprite.SetTexture(pictures[size_t(i)]);
        sprite.SetSize({40, 20});
    }
    EXPECT_EQ(Look().At(790, 470), 'W');
    EXPECT_EQ(pictures.front().Body()->_place._leftOut, 0);
    EXPECT_GT(pictures.back().Body()->_place._leftOut, 0);
    pictures.back().Change(Width / 2, 0, Width / 2, Height, green.data());
    const Look look;
    EXPECT_EQ(look.At(790, 470), 'G');
    EXPECT_EQ(look.At(625, 400), 'W');
}

/// Photos as cameras and phones really store them. If you meet a new oddity, add a line.
TEST(PictureFiles, OrdinaryPhotosStandUprightInTheirColours)
{
    // Red, green, blue and white from the upper left to the lower right.
    constexpr int Width = 48, Height = 32;
    std::vector<uint8_t> pixels;
    for (int y = 0; y < Height; ++y)
        for (int x = 0; x < Width; ++x) {
            const bool isRight = x >= Width / 2, isUpper = y >= Height / 2;
            pixels.insert(pixels.end(), {uint8_t(isRight == isUpper ? 0 : 255), uint8_t(isRight ? 255 : 0),
                                         uint8_t(isUpper ? 0 : 255), 255});
        }
    const std::string plain = WriteJpeg(Width, Height, pixels.data(), 95);
    const struct {
        const char* _held; // the number in the file that tells how the camera was held
        const char* _corners;
    } cases[] = {{"\1", "RGBW"}, {"\2", "GRWB"}, {"\3", "WBGR"},  {"\4", "BWRG"}, {"\5", "RBGW"},
                 {"\6", "BRWG"}, {"\7", "WGBR"}, {"\x8", "GWRB"}, {"\x9", "RGBW"}};
    for (const auto& [held, corners] : cases) {
        std::string notes("Exif\0\0MM\0\x2A\0\0\0\x8\0\1\x1\x12\0\3\0\0\0\1\0", 25);
        notes += held + std::string(6, '\0');
        std::string photo = plain;
        photo.insert(2, "\xFF\xE1" + std::string(1, '\0') + char(notes.size() + 2) + notes);
        PixelBox picture;
        int width = 0, height = 0;
        ASSERT_TRUE(ReadPicture(photo, picture) && ReadPictureSize(photo, width, height));
        EXPECT_EQ(width, picture._width);
        EXPECT_EQ(height, picture._height);
        std::string seen;
        for (const int y : {height - 4, 3})
            for (const int x : {3, width - 4}) {
                const uint8_t* p = &picture._rgba[size_t(y * width + x) * 4];
                seen += p[0] > 128 ? (p[1] > 128 ? 'W' : 'R') : (p[1] > 128 ? 'G' : 'B');
            }
        EXPECT_EQ(seen, corners) << int(held[0]);
    }
}

TEST(PictureFiles, PicturesForPrintHaveTheirColours)
{
    uint8_t* bytes = nullptr;
    unsigned long size = 0;
    jpeg_compress_struct jpeg;
    jpeg_error_mgr errors;
    jpeg.err = jpeg_std_error(&errors);
    jpeg_create_compress(&jpeg);
    jpeg_mem_dest(&jpeg, &bytes, &size);
    jpeg.image_width = jpeg.image_height = 16;
    jpeg.input_components = 4;
    jpeg.in_color_space = JCS_CMYK;
    jpeg_set_defaults(&jpeg);
    jpeg_start_compress(&jpeg, TRUE);
    std::vector<uint8_t> row;
    for (int x = 0; x < 16; ++x)
        row.insert(row.end(), {255, 51, 0, 204}); // cyan, magenta, yellow, black; 255 means no ink
    for (uint8_t* rows = row.data(); jpeg.next_scanline < jpeg.image_height;)
        jpeg_write_scanlines(&jpeg, &rows, 1);
    jpeg_finish_compress(&jpeg);
    jpeg_destroy_compress(&jpeg);
    PixelBox picture;
    ASSERT_TRUE(ReadPicture({reinterpret_cast<char*>(bytes), size}, picture));
    std::free(bytes);
    EXPECT_NEAR(picture._rgba[0], 204, 4);
    EXPECT_NEAR(picture._rgba[1], 41, 4);
    EXPECT_NEAR(picture._rgba[2], 0, 4);
    EXPECT_EQ(picture._rgba[3], 255);
}

TEST(PictureFiles, AScanWithFineColoursIsntPale)
{
    const std::string png( // 200, 30, 30 in 16 bits
        "\x89\x50\x4E\x47\x0D\x0A\x1A\x0A\x00\x00\x00\x0D\x49\x48\x44\x52\x00\x00\x00\x01\x00\x00\x00\x01"
        "\x10\x02\x00\x00\x00\xC0\xE7\x8F\x9D\x00\x00\x00\x0D\x49\x44\x41\x54\x78\xDA\x63\x38\x71\x42\x0E"
        "\x08\x00\x09\xCB\x02\x09\x3D\x8D\x09\x50\x00\x00\x00\x00\x49\x45\x4E\x44\xAE\x42\x60\x82",
        70);
    PixelBox picture;
    ASSERT_TRUE(ReadPicture(png, picture));
    EXPECT_EQ(picture._rgba, (std::vector<uint8_t>{200, 30, 30, 255}));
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
