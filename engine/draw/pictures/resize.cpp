#include "resize.h"
#include <algorithm>
#include <cmath>

namespace engine {

namespace {
/// The old pixels of a row or column that one new pixel is mixed from.
struct Mix {
    int _first;
    std::vector<float> _weights; // they add up to 1
};

std::vector<Mix> MixesFor(int from, int to)
{
    const float step = float(from) / float(to), reach = std::max(step, 1.0f);
    std::vector<Mix> mixes;
    for (int i = 0; i < to; ++i) {
        const float middle = (float(i) + 0.5f) * step - 0.5f;
        Mix mix{std::max(int(std::ceil(middle - reach)), 0), {}};
        float sum = 0;
        for (int old = mix._first; old < from && float(old) < middle + reach; ++old)
            sum += mix._weights.emplace_back(1 - std::abs(float(old) - middle) / reach);
        for (float& weight : mix._weights)
            weight /= sum;
        mixes.push_back(std::move(mix));
    }
    return mixes;
}

/// One new row at the old width, its colours multiplied by their alpha.
void MixRows(const PixelBox& picture, const Mix& rows, std::vector<float>& row)
{
    row.assign(size_t(picture._width) * 4, 0);
    const uint8_t* old = &picture._rgba[rows._first * row.size()];
    for (const float weight : rows._weights)
        for (size_t i = 0; i < row.size(); i += 4, old += 4) {
            const float alpha = old[3] * weight;
            for (int c = 0; c < 3; ++c)
                row[i + c] += old[c] * alpha;
            row[i + 3] += alpha;
        }
}
}

PixelBox Resized(const PixelBox& picture, int width, int height)
{
    if (picture._rgba.empty() || width <= 0 || height <= 0)
        return {};
    PixelBox made{width, height, {}};
    made._rgba.reserve(size_t(width) * height * 4);
    const std::vector<Mix> across = MixesFor(picture._width, width);
    std::vector<float> row;
    for (const Mix& rows : MixesFor(picture._height, height)) {
        MixRows(picture, rows, row);
        for (const Mix& columns : across) {
            float sum[4]{};
            for (size_t i = 0; i < columns._weights.size(); ++i)
                for (int c = 0; c < 4; ++c)
                    sum[c] += row[(columns._first + i) * 4 + c] * columns._weights[i];
            for (int c = 0; c < 3; ++c)
                made._rgba.push_back(sum[3] > 0 ? uint8_t(sum[c] / sum[3] + 0.5f) : 0);
            made._rgba.push_back(uint8_t(sum[3] + 0.5f));
        }
    }
    return made;
}

Texture Resized(const Texture& picture, int width, int height)
{
    const PixelBox made = Resized(PixelBox{picture.Width(), picture.Height(), picture.Pixels()}, width, height);
    return Texture::FromPixels(made._width, made._height, made._rgba.data());
}

Texture ShrunkToFit(const Texture& picture, int width, int height)
{
    if (picture.Width() <= width && picture.Height() <= height)
        return picture;
    const double scale = std::min(double(width) / picture.Width(), double(height) / picture.Height());
    const auto shrunk = [scale](int length) { return std::max(int(std::lround(length * scale)), 1); };
    return Resized(picture, shrunk(picture.Width()), shrunk(picture.Height()));
}

}
