#include "games/draw_to_feed/screen_shot_capture.h"
#include "engine/scene/numbers.h"
#include "engine/scene/workers/on_worker.h"
#include "engine/storage/files.h"
#include "games/draw_to_feed/records.h"
#include <algorithm>
#include <memory>

namespace draw_to_feed {

namespace {

constexpr int Colours = 4; // bytes of a pixel

/// What the helper threads share. Each thread writes only the rows of its own slice.
struct Scaling {
    int _width, _height, _newWidth, _newHeight;
    std::vector<uint8_t> _from, _to;
    int _slicesLeft = 0; // counted on the main thread

    const uint8_t* Source(int x, int y) const
    {
        return &_from[size_t(std::min(y, _height - 1) * _width + std::min(x, _width - 1)) * Colours];
    }
};
using ScaledPixel = void (*)(const Scaling&, int x, int y, uint8_t* to);

void PointScale(const Scaling& scaling, int x, int y, uint8_t* to)
{
    const uint8_t* from =
        scaling.Source(x * scaling._width / scaling._newWidth, y * scaling._height / scaling._newHeight);
    std::copy_n(from, Colours, to);
}

void BilinearScale(const Scaling& scaling, int x, int y, uint8_t* to)
{
    const float atX = float(x * (scaling._width - 1)) / float(scaling._newWidth);
    const float atY = float(y * (scaling._height - 1)) / float(scaling._newHeight);
    const int left = int(atX), low = int(atY);
    const auto across = [&](int row, int colour) {
        return Lerp(float(scaling.Source(left, row)[colour]), float(scaling.Source(left + 1, row)[colour]),
                    atX - float(left));
    };
    for (int colour = 0; colour < Colours; ++colour)
        to[colour] = uint8_t(RoundToWhole(Lerp(across(low, colour), across(low + 1, colour), atY - float(low))));
}

Answer<Texture> ThreadedScale(Texture picture, int width, int height, ScaledPixel scaled)
{
    constexpr int Helpers = 3;
    using Pixels = std::vector<uint8_t>;
    // The pixels are megabytes of data, so a worker thread copies them.
    Pixels pixels = co_await OnWorker<Pixels>([picture] { return picture.Pixels(); });
    const auto scaling = std::make_shared<Scaling>(
        Scaling{picture.Width(), picture.Height(), width, height, std::move(pixels), {}, std::min(Helpers, height)});
    scaling->_to.resize(size_t(width * height * Colours));
    for (int slice = 0, slices = scaling->_slicesLeft; slice < slices; ++slice)
        Workers::Run(
            [scaling, scaled, first = height * slice / slices, end = height * (slice + 1) / slices] {
                for (int y = first; y < end; ++y)
                    for (int x = 0; x < scaling->_newWidth; ++x)
                        scaled(*scaling, x, y, &scaling->_to[size_t(y * scaling->_newWidth + x) * Colours]);
            },
            nullptr, [scaling] { --scaling->_slicesLeft; });
    co_await Until([shared = scaling.get()] { return shared->_slicesLeft == 0; });
    co_return Texture::FromPixels(width, height, scaling->_to.data());
}

}

Answer<Texture> ScreenShotCapture::ScalePoint(Texture picture, int width, int height)
{
    return ThreadedScale(std::move(picture), width, height, &PointScale);
}

Answer<Texture> ScreenShotCapture::ScaleBilinear(Texture picture, int width, int height)
{
    return ThreadedScale(std::move(picture), width, height, &BilinearScale);
}

Routine ScreenShotCapture::zipAndSave(int level, Texture picture)
{
    constexpr int ZipRate = 4;
    const Texture small = co_await ScalePoint(picture, picture.Width() / ZipRate, picture.Height() / ZipRate);
    const std::string path = GameDataManager::ScreenShotPath(level);
    const std::string png = co_await OnWorker<std::string>([small] { return small.Png(); });
    if (!Files::Write(path, png))
        LogError("draw_to_feed: {} can't be written", path);
}

}
