#include "shape.h"
#include "window.h"
#include <gtest/gtest.h>

namespace {
class ScreenSheet final : public DrawGroup {
public:
    Sheet DrawnOn() const override { return Sheet::Screen; }
    DESCRIBE(ScreenSheet, DrawGroup)
};
COMPONENT(ScreenSheet);

struct Flat : testing::Test {
    Flat()
    {
        if (!Window::IsOpen())
            Window::Open(1280, 800, Window::Visible::No);
        _canvas = &Make("Canvas", nullptr);
        _canvas->Add<ScreenSheet>();
    }
    ~Flat() override { _canvas->Destroy(); }

    Shape& Panel(Point at, Point size)
    {
        Object& object = Make("Panel", _canvas);
        object.SetRect({{0, 0}, {0, 0}, {0.5f, 0.5f}, at, size});
        return object.Add<Shape>();
    }
    static std::string At(const Texture& picture, int x, int y) // "#FF6F61", in units
    {
        const float k = picture.Height() / 1536.0f;
        const auto pixels = picture.Pixels();
        const uint8_t* p = &pixels[(size_t(y * k) * picture.Width() + size_t(x * k)) * 4];
        char text[8];
        std::snprintf(text, sizeof text, "#%02X%02X%02X", p[0], p[1], p[2]);
        return text;
    }
    Object* _canvas;
};
}

TEST_F(Flat, ButtonWithLip)
{
    Shape& shape = Panel({1000, 700}, {600, 200});
    shape._colour = {1, 0, 0};
    shape._radius = 100;
    shape._lip = 20;
    const Texture picture = Window::Picture();
    EXPECT_EQ(At(picture, 1000, 700), "#FF0000");
    EXPECT_EQ(At(picture, 1000, 609), "#D10000"); // the lip
    EXPECT_EQ(At(picture, 705, 795), "#FFFFFF");  // outside of the round corner
}
