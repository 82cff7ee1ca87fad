#include "picture_sheet.h"
#include "engine/draw/window.h"
#include "engine/scene/screen.h"
#include <algorithm>
#include <cmath>
#include <filesystem>

namespace engine {

void PictureSheet::Add(Texture picture)
{
    if (picture)
        _pictures.push_back(std::move(picture));
}

void PictureSheet::AddScreen()
{
    if (!Window::IsOpen())
        Window::Open(int(Screen::Width() / 2), int(Screen::Height() / 2), Window::Visible::No);
    Add(Window::Picture());
}

/// Shrinks the picture: each new pixel is the mean of a square of old ones.
static void CopySmaller(const Texture& picture, int shrink, uint8_t* to, int widthOfSheet)
{
    const std::vector<uint8_t> pixels = picture.Pixels();
    const int width = picture.Width();
    for (int y = 0; y < picture.Height() / shrink; ++y)
        for (int x = 0; x < width / shrink; ++x)
            for (int colour = 0; colour < 3; ++colour) {
                int sum = 0;
                for (int i = 0; i < shrink * shrink; ++i)
                    sum += pixels[(size_t(y * shrink + i / shrink) * width + x * shrink + i % shrink) * 4 + colour];
                to[(size_t(y) * widthOfSheet + x) * 4 + colour] = uint8_t(sum / (shrink * shrink));
            }
}

Texture PictureSheet::Whole() const
{
    constexpr int Gap = 8, Widest = 2100;
    if (_pictures.size() < 2)
        return IsEmpty() ? Texture() : _pictures.front();
    int widest = 0, highest = 0;
    for (const Texture& picture : _pictures) {
        widest = std::max(widest, picture.Width());
        highest = std::max(highest, picture.Height());
    }
    const int count = int(_pictures.size()), columns = int(std::ceil(std::sqrt(count)));
    const int rows = (count + columns - 1) / columns, shrink = (columns * widest + Widest - 1) / Widest;
    const int across = widest / shrink + Gap, down = highest / shrink + Gap;
    const int width = columns * across - Gap, height = rows * down - Gap;

    std::vector<uint8_t> sheet(size_t(width) * height * 4, 40);
    for (size_t alpha = 3; alpha < sheet.size(); alpha += 4)
        sheet[alpha] = 255;
    for (int i = 0; i < count; ++i) {
        const size_t corner = size_t(rows - 1 - i / columns) * down * width + i % columns * across;
        CopySmaller(_pictures[i], shrink, &sheet[corner * 4], width);
    }
    return Texture::FromPixels(width, height, sheet.data());
}

bool PictureSheet::Save(const std::string& path) const
{
    std::error_code ignored; // saving fails then
    std::filesystem::create_directories(std::filesystem::path(path).parent_path(), ignored);
    return !IsEmpty() && Whole().Save(path);
}

}
