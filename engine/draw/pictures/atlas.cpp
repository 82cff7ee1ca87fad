#include "atlas.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>

namespace engine {

// ---- room ----

bool Shelves::Take(int width, int height, int& x, int& y)
{
    size_t best = _shelves.size();
    for (size_t i = 0; i < _shelves.size(); ++i) {
        const Shelf& shelf = _shelves[i];
        const bool fits = shelf._height >= height && (shelf._height <= height + height / 4 + 8 || shelf.IsEmpty(_size));
        if (fits && (best == _shelves.size() || shelf._height < _shelves[best]._height) &&
            std::any_of(shelf._gaps.begin(), shelf._gaps.end(), [&](const Gap& gap) { return gap._width >= width; }))
            best = i;
    }
    if (best == _shelves.size()) {
        const int top = _shelves.empty() ? 0 : _shelves.back()._y + _shelves.back()._height;
        if (top + height > _size || width > _size)
            return false;
        _shelves.push_back({top, height, {{0, _size}}});
    }
    if (const Shelf empty = _shelves[best]; empty.IsEmpty(_size) && empty._height > height + height / 4 + 8) {
        _shelves[best]._height = height;
        _shelves.insert(_shelves.begin() + best + 1, {empty._y + height, empty._height - height, empty._gaps});
    }
    Shelf& shelf = _shelves[best];
    const auto gap =
        std::find_if(shelf._gaps.begin(), shelf._gaps.end(), [&](const Gap& gap) { return gap._width >= width; });
    x = gap->_x;
    y = shelf._y;
    gap->_x += width;
    gap->_width -= width;
    if (!gap->_width)
        shelf._gaps.erase(gap);
    return true;
}

void Shelves::GiveBack(int x, int y, int width)
{
    const auto shelf =
        std::find_if(_shelves.begin(), _shelves.end(), [y](const Shelf& shelf) { return shelf._y == y; });
    auto& gaps = shelf->_gaps;
    auto next = std::find_if(gaps.begin(), gaps.end(), [x](const Gap& gap) { return gap._x > x; });
    next = gaps.insert(next, {x, width});
    if (next + 1 != gaps.end() && next->_x + next->_width == (next + 1)->_x) {
        next->_width += (next + 1)->_width;
        gaps.erase(next + 1);
    }
    if (next != gaps.begin() && (next - 1)->_x + (next - 1)->_width == next->_x) {
        (next - 1)->_width += next->_width;
        gaps.erase(next);
    }
    if (shelf->IsEmpty(_size))
        JoinEmpty(shelf - _shelves.begin());
}

void Shelves::Widen(int size)
{
    for (Shelf& shelf : _shelves)
        if (!shelf._gaps.empty() && shelf._gaps.back()._x + shelf._gaps.back()._width == _size)
            shelf._gaps.back()._width += size - _size;
        else
            shelf._gaps.push_back({_size, size - _size});
    _size = size;
}

void Shelves::JoinEmpty(size_t i)
{
    if (i + 1 < _shelves.size() && _shelves[i + 1].IsEmpty(_size)) {
        _shelves[i]._height += _shelves[i + 1]._height;
        _shelves.erase(_shelves.begin() + i + 1);
    }
    if (i > 0 && _shelves[i - 1].IsEmpty(_size)) {
        _shelves[i - 1]._height += _shelves[i]._height;
        _shelves.erase(_shelves.begin() + i--);
    }
    if (i + 1 == _shelves.size())
        _shelves.pop_back();
}

// ---- pixels ----

// Pictures lie on a grid of 8 with a rim of 4 that repeats their outermost pixels: smaller levels stay clean and
// neighbouring tiles show no seam.
static constexpr int Rim = 4;
static int CellSide(int length) { return (length + 2 * Rim + 7) / 8 * 8; }

Spot Atlas::Put(int width, int height, const std::vector<uint8_t>& cell)
{
    if (!_made)
        Begin();
    const int cellWidth = CellSide(width), cellHeight = CellSide(height);
    int x = 0, y = 0;
    size_t layer = 0;
    while (layer < _layers.size() && !_layers[layer].Take(cellWidth, cellHeight, x, y))
        ++layer;
    if (layer == _layers.size() && _side < Size) {
        Resize(1, Size);
        _layers[0].Widen(Size);
        layer = _layers[0].Take(cellWidth, cellHeight, x, y) ? 0 : 1;
    }
    if (layer == _layers.size()) {
        if (int(layer) == _made)
            Resize(_made < 4 ? _made + 1 : _made + 2, Size);
        _layers.emplace_back(Size).Take(cellWidth, cellHeight, x, y);
    }
    const Spot spot{uint16_t(x + Rim), uint16_t(y + Rim), uint16_t(x + Rim + width), uint16_t(y + Rim + height),
                    int16_t(layer)};
    Upload(spot, cell.data());
    return spot;
}

void Atlas::GiveBack(Spot spot)
{
    if (spot._layer >= 0 && spot._layer < int(_layers.size()))
        _layers[spot._layer].GiveBack(spot._left - Rim, spot._low - Rim, CellSide(spot._right - spot._left));
}

void Halve(const uint8_t* from, int width, int height, uint8_t* to)
{
    const size_t row = size_t(width) * 4;
    for (int y = 0; y < height / 2; ++y, from += row * 2)
        for (int x = 0; x < width / 2; ++x)
            for (int c = 0; c < 4; ++c) {
                const uint8_t* four = from + size_t(x) * 8 + c;
                *to++ = (four[0] + four[4] + four[row] + four[row + 4] + 2) / 4;
            }
}

std::vector<uint8_t> Atlas::Cell(int width, int height, const uint8_t* pixels)
{
    int cellWidth = CellSide(width), cellHeight = CellSide(height);
    size_t size = 0;
    for (int level = 0; level < Levels; ++level)
        size += size_t(cellWidth >> level) * (cellHeight >> level) * 4;
    std::vector<uint8_t> cell(size);
    auto* texels = reinterpret_cast<uint32_t*>(cell.data());
    for (int y = 0; y < cellHeight; ++y) {
        uint32_t* to = texels + size_t(y) * cellWidth;
        const int row = std::clamp(y - Rim, 0, height - 1);
        std::memcpy(to + Rim, pixels + size_t(row) * width * 4, size_t(width) * 4);
        std::fill(to, to + Rim, to[Rim]);
        std::fill(to + Rim + width, to + cellWidth, to[Rim + width - 1]);
    }
    uint8_t* from = cell.data();
    for (int level = 1; level < Levels; ++level, cellWidth /= 2, cellHeight /= 2) {
        uint8_t* to = from + size_t(cellWidth) * cellHeight * 4;
        Halve(from, cellWidth, cellHeight, to);
        from = to;
    }
    return cell;
}

void Atlas::Upload(const Spot& spot, const uint8_t* cell)
{
    int width = CellSide(spot._right - spot._left), height = CellSide(spot._high - spot._low);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    for (int level = 0; level < Levels;
         ++level, width /= 2, height /= 2) { // glGenerateMipmap would renew the whole array
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, (spot._left - Rim) >> level, (spot._low - Rim) >> level,
                        spot._layer, width, height, 1, GL_RGBA, GL_UNSIGNED_BYTE, cell);
        cell += size_t(width) * height * 4;
    }
}

void Atlas::Shrink()
{
    while (_layers.size() > 1 && _layers.back().IsEmpty())
        _layers.pop_back();
    if (int(_layers.size()) < _made)
        Resize(_layers.size(), _side);
}

void Atlas::Resize(int layers, int side)
{
    const uint32_t old = _texture;
    const int copied = std::min(_made, layers), copiedSide = _side;
    _made = layers;
    _side = side;
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, Levels, GL_RGBA8, _side, _side, _made);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MIN_FILTER, GL_LINEAR_MIPMAP_NEAREST); // sharper than trilinear
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_MAG_FILTER, GL_LINEAR);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_S, GL_CLAMP_TO_EDGE);
    glTexParameteri(GL_TEXTURE_2D_ARRAY, GL_TEXTURE_WRAP_T, GL_CLAMP_TO_EDGE);
    if (!old)
        return;
    GLint target = 0;
    glGetIntegerv(GL_READ_FRAMEBUFFER_BINDING, &target);
    GLuint frame = 0;
    glGenFramebuffers(1, &frame);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, frame);
    for (int layer = 0; layer < copied; ++layer)
        for (int level = 0; level < Levels; ++level) {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, old, level, layer);
            glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, 0, 0, layer, 0, 0, copiedSide >> level,
                                copiedSide >> level);
        }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target);
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &old);
}

void Atlas::Begin()
{
    Resize(1, Size / 2);
    _layers.emplace_back(_side);
    const std::vector<uint8_t> white(8 * 8 * 4, 255);
    _white = Put(8, 8, Cell(8, 8, white.data()));
    _white._left = _white._right = _white._left + 4; // its middle, whatever the level
    _white._low = _white._high = _white._low + 4;
}
uint32_t Atlas::Texture()
{
    if (!_made)
        Begin();
    return _texture;
}
Spot Atlas::White()
{
    if (!_made)
        Begin();
    return _white;
}

void Atlas::Forget()
{
    _layers.clear();
    _texture = 0;
    _made = 0;
}

}
