#include "engine/core.h"
#include "engine/draw/renderer/flat_list.h"
#include "engine/draw/window.h"
#include "ink.h"
#include "text.h"
#include <gtest/gtest.h>

namespace {

class ScreenSheet final : public DrawGroup {
public:
    Sheet DrawnOn() const override { return Sheet::Screen; }
    DESCRIBE(ScreenSheet, DrawGroup)
};
COMPONENT(ScreenSheet);

struct Texts : testing::Test {
    Texts() { _canvas = &Make("Canvas", nullptr), _canvas->Add<ScreenSheet>(); }
    ~Texts() override { _canvas->Destroy(); }

    Text& Write(std::string_view text, Point at, float size)
    {
        Object& object = Make("Text", _canvas);
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, at, {900, 300}});
        Text& made = object.Add<Text>();
        made.SetTint({0, 0, 0});
        made.SetSize(size);
        made.SetText(text);
        return made;
    }
    static void OpenWindow(int width, int height)
    {
        if (Window::IsOpen())
            Window::Resize(width, height);
        else
            Window::Open(width, height, Window::Visible::No);
    }
    Object* _canvas;
};

}

TEST_F(Texts, StandOnWholePixelsWhereverTheyAre)
{
    for (const int rows : {1536, 1200, 800}) {
        OpenWindow(rows * 8 / 5, rows);
        const float pixels = float(rows) / 1536;
        for (const Point at : {Point{700.3f, 800.7f}, Point{1001.77f, 633.1f}}) {
            Text& text = Write("Illi", at, 61);
            const TextLayout& layout = text.Layout();
            const Ink ink = DrawLetters(*Typeface::Of(LessonFont), layout._quads.data(), layout._quads.data() + 4,
                                        layout._quads[0]._pen, 61, pixels);
            const Texture picture = Window::Picture();
            const std::vector<uint8_t> seen = picture.Pixels();
            const int width = picture.Width();

            // The picture must have the same grey levels, row by row, exactly where the text is.
            const Point pen{at._x + layout._quads[0]._pen._x, at._y + layout._quads[0]._pen._y};
            int best = INT_MAX;
            for (int dy = -1; dy <= 1; ++dy)
                for (int dx = -1; dx <= 1; ++dx) {
                    int difference = 0;
                    for (int y = 0; y < ink._height; ++y)
                        for (int x = 0; x < ink._width; ++x) {
                            const int column = int(pen._x * pixels) + ink._left + x + dx;
                            const int row = int(pen._y * pixels) + ink._bottom + y + dy;
                            const int grey = 255 - seen[(size_t(row) * width + size_t(column)) * 4];
                            difference =
                                std::max(difference, std::abs(grey - ink._coverage[size_t(y) * ink._width + x]));
                        }
                    best = std::min(best, difference);
                }
            EXPECT_LE(best, 2) << rows << " rows, at " << at._x;
            text.Owner().DestroyNow();
        }
    }
}

TEST_F(Texts, ALongLineIsDrawnAsWellAsItsLetters)
{
    std::string words;
    for (int i = 0; i < 60; ++i)
        words += "\u00A9\u0634 Rg@8 ";
    TextStyle style;
    style._wrap = false, style._size = 12;
    const TextLayout layout = LayOut(Utf16(words), style, {0, 0, 1800, 100});
    const TextQuad* const first = layout._quads.data();
    Typeface& face = *Typeface::Of(LessonFont);
    const Ink all = DrawLetters(face, first, first + layout._quads.size(), first->_pen, 12, 1);
    int missing = 0;
    for (const TextQuad& letter : layout._quads) {
        const Ink one = DrawLetters(face, &letter, &letter + 1, first->_pen, 12, 1);
        for (int y = 0; y < one._height; ++y)
            for (int x = 0; x < one._width; ++x) {
                const int column = one._left + x - all._left, row = one._bottom + y - all._bottom;
                missing +=
                    one._coverage[size_t(y * one._width + x)] > all._coverage[size_t(row * all._width + column)] + 8;
            }
    }
    EXPECT_EQ(missing, 0);
}

TEST_F(Texts, ThousandsOfOthersDontDisturbThem)
{
    OpenWindow(1280, 800);
    Write("Hello", {1000, 800}, 100);
    const std::vector<uint8_t> before = Window::Picture().Pixels();
    for (int i = 0; i < 3000; ++i) {
        Text& other = Write("Number " + std::to_string(i), {500, 500}, 40);
        if (i % 100 == 99)
            Window::Picture();
        other.Owner().Hide();
    }
    EXPECT_TRUE(Window::Picture().Pixels() == before);
}

/// When a text is scaled, the next frame must look different. A few frames later, nothing may change any more:
/// otherwise the window would be drawn again and again.
TEST_F(Texts, ASumThatPopsUpIsThereAndThenRests)
{
    OpenWindow(1280, 800);
    Window::Picture();
    Object& sum = Write("10", {1000, 800}, 100).Owner();
    FlatList list(FlatList::Shows::Screen);
    const auto draw = [&] { return list.Update(View::OfScreen({1280, 800}, 1536), ~0u, false); };
    const auto rests = [&] {
        for (int frames = 0; frames < 3; ++frames)
            draw();
        return !draw();
    };
    for (const float size : {0.0f, 0.01f, 0.5f, 1.0f, 0.0f, 1.0005f}) {
        sum.SetScale({size, size, 1});
        EXPECT_TRUE(draw()) << size;
        EXPECT_TRUE(rests()) << size;
        EXPECT_TRUE(size == 0 || !list.Records().empty()) << size;
    }
}
