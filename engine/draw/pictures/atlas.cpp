#include "atlas.h"
#include <GLES3/gl3.h>
#include <algorithm>
#include <cstring>
#include <numeric>

namespace engine {

// ---- room ----

bool Shelves::Take(int width, int height, int& x, int& y)
{
    return TakeFromOne(width, height, x, y) || TakeFromSeveral(width, height, x, y);
}

bool Shelves::TakeFromOne(int width, int height, int& x, int& y)
{
    size_t best = _shelves.size();
    for (size_t i = 0; i < _shelves.size(); ++i) {
        const Shelf& shelf = _shelves[i];
        const bool fits =
            shelf._height >= height && (shelf._height <= height + height / 4 + 8 || shelf.IsEmpty(_width));
        if (fits && (best == _shelves.size() || shelf._height < _shelves[best]._height) &&
            std::any_of(shelf._gaps.begin(), shelf._gaps.end(), [&](const Gap& gap) { return gap._width >= width; }))
            best = i;
    }
    if (best == _shelves.size()) {
        const int top = Top();
        if (top + height > _height || width > _width)
            return false;
        _shelves.push_back({top, height, {{0, _width}}});
    }
    CutEmpty(best, height);
    Shelf& shelf = _shelves[best];
    const auto gap =
        std::find_if(shelf._gaps.begin(), shelf._gaps.end(), [&](const Gap& gap) { return gap._width >= width; });
    x = gap->_x;
    y = shelf._y;
    shelf.Take(x, width);
    return true;
}

void Shelves::CutEmpty(size_t i, int height)
{
    const Shelf empty = _shelves[i];
    if (!empty.IsEmpty(_width) || empty._height <= height + height / 4 + 8)
        return;
    _shelves[i]._height = height;
    _shelves.insert(_shelves.begin() + i + 1, {empty._y + height, empty._height - height, empty._gaps});
}

/// Finds room that spans several shelves. Otherwise a few small pictures that stay would keep out every large one.
bool Shelves::TakeFromSeveral(int width, int height, int& x, int& y)
{
    if (Top() < _height)
        _shelves.push_back({Top(), _height - Top(), {{0, _width}}});
    for (size_t first = 0; first < _shelves.size(); ++first)
        for (const Gap& start : _shelves[first]._gaps) {
            Gap common = start;
            size_t end = first;
            for (int found = 0; found < height && common._width >= width && end < _shelves.size(); ++end) {
                common = _shelves[end].WidestWithin(common);
                found += _shelves[end]._height;
            }
            const int top = end < _shelves.size() ? _shelves[end]._y : _height;
            if (common._width < width || top - _shelves[first]._y < height)
                continue;
            x = common._x;
            y = _shelves[first]._y;
            CutEmpty(end - 1, y + height - _shelves[end - 1]._y);
            for (size_t i = first; i < end; ++i)
                _shelves[i].Take(x, width);
            return true;
        }
    return false;
}

void Shelves::GiveBack(int x, int y, int width, int height)
{
    size_t i = 0;
    while (_shelves[i]._y < y)
        ++i;
    for (; i < _shelves.size() && _shelves[i]._y < y + height; ++i)
        _shelves[i].GiveBack(x, width);
    while (i-- > 0 && _shelves[i]._y >= y)
        if (_shelves[i].IsEmpty(_width)) {
            JoinEmpty(i);
            i = std::min(i, _shelves.size());
        }
}

void Shelves::Shelf::Take(int x, int width)
{
    const auto gap = std::find_if(_gaps.begin(), _gaps.end(), [x](const Gap& gap) { return gap._x + gap._width > x; });
    const Gap after{x + width, gap->_x + gap->_width - x - width};
    gap->_width = x - gap->_x;
    if (after._width && gap->_width)
        _gaps.insert(gap + 1, after);
    else if (after._width)
        *gap = after;
    else if (!gap->_width)
        _gaps.erase(gap);
}

void Shelves::Shelf::GiveBack(int x, int width)
{
    auto next = std::find_if(_gaps.begin(), _gaps.end(), [x](const Gap& gap) { return gap._x > x; });
    next = _gaps.insert(next, {x, width});
    if (next + 1 != _gaps.end() && next->_x + next->_width == (next + 1)->_x) {
        next->_width += (next + 1)->_width;
        _gaps.erase(next + 1);
    }
    if (next != _gaps.begin() && (next - 1)->_x + (next - 1)->_width == next->_x) {
        (next - 1)->_width += next->_width;
        _gaps.erase(next);
    }
}

Shelves::Gap Shelves::Shelf::WidestWithin(Gap room) const
{
    Gap widest{};
    for (const Gap& gap : _gaps) {
        const int left = std::max(gap._x, room._x);
        const int width = std::min(gap._x + gap._width, room._x + room._width) - left;
        if (width > widest._width)
            widest = {left, width};
    }
    return widest;
}

float Shelves::Free() const
{
    int area = (_height - Top()) * _width;
    for (const Shelf& shelf : _shelves)
        for (const Gap& gap : shelf._gaps)
            area += shelf._height * gap._width;
    return float(area) / float(_width * _height);
}

void Shelves::Widen(int width)
{
    for (Shelf& shelf : _shelves)
        if (!shelf._gaps.empty() && shelf._gaps.back()._x + shelf._gaps.back()._width == _width)
            shelf._gaps.back()._width += width - _width;
        else
            shelf._gaps.push_back({_width, width - _width});
    _width = width;
}

void Shelves::JoinEmpty(size_t i)
{
    if (i + 1 < _shelves.size() && _shelves[i + 1].IsEmpty(_width)) {
        _shelves[i]._height += _shelves[i + 1]._height;
        _shelves.erase(_shelves.begin() + i + 1);
    }
    if (i > 0 && _shelves[i - 1].IsEmpty(_width)) {
        _shelves[i - 1]._height += _shelves[i]._height;
        _shelves.erase(_shelves.begin() + i--);
    }
    if (i + 1 == _shelves.size())
        _shelves.pop_back();
}

// ---- pixels ----

// Each picture in the atlas has a rim of 4 texels, which repeats the picture's outermost pixels. Without the rim,
// colours of neighbouring pictures would show at the edges. Picture and rim together fill a cell. The sides of a cell
// are multiples of 8 texels, because the cell is halved three times for the smaller copies (mipmaps).
static constexpr int Rim = 4;
static int CellSide(int length) { return (length + 2 * Rim + 7) / 8 * 8; }

/// Finds room in the first layer that has some.
static bool Take(std::vector<Shelves>& layers, int width, int height, Spot& spot)
{
    int x = 0, y = 0;
    for (size_t layer = 0; layer < layers.size(); ++layer)
        if (layers[layer].Take(CellSide(width), CellSide(height), x, y)) {
            spot = {uint16_t(x + Rim), uint16_t(y + Rim), uint16_t(x + Rim + width), uint16_t(y + Rim + height),
                    int16_t(layer)};
            return true;
        }
    return false;
}

Spot Atlas::Put(int width, int height, const std::vector<uint8_t>& cell)
{
    if (!_made)
        Begin();
    Spot spot;
    if (Take(_layers, width, height, spot))
        Upload(spot, cell.data());
    return spot;
}

void Atlas::Grow()
{
    const uint16_t right = uint16_t(_width - Rim), high = uint16_t(Height - Rim);
    std::vector<Move> layers;
    for (int16_t layer = 0; layer < int(_layers.size()); ++layer) {
        const Spot whole{Rim, Rim, right, high, layer};
        layers.push_back({whole, whole});
    }
    if (_width < Width) {
        Resize(1, Width, layers);
        _layers[0].Widen(Width);
        return;
    }
    if (int(_layers.size()) == _made)
        Resize(_made < 4 ? _made + 1 : _made + 2, Width, layers);
    _layers.emplace_back(Width, Height);
}

void Atlas::GiveBack(Spot spot)
{
    if (spot._layer >= 0 && spot._layer < int(_layers.size()))
        _layers[spot._layer].GiveBack(spot._left - Rim, spot._low - Rim, CellSide(spot._right - spot._left),
                                      CellSide(spot._high - spot._low));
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

std::vector<PicturePart> Atlas::PartsOf(int width, int height, const std::vector<uint8_t>& cell)
{
    const int row = CellSide(width);
    return FindParts(width, height, &cell[(size_t(Rim) * row + Rim) * 4], row);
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

bool Atlas::HasRoom(int width, int height) const
{
    int x = 0, y = 0;
    return _width < Width || std::any_of(
                                 _layers.begin(), _layers.end(),
                                 [&](Shelves layer) { return layer.Take(CellSide(width), CellSide(height), x, y); });
}

float Atlas::Filled() const
{
    const float free = std::accumulate(_layers.begin(), _layers.end(), 0.0f,
                                       [](float free, const Shelves& layer) { return free + layer.Free(); });
    return 1 - free / float(_layers.size());
}

bool Atlas::Pack(std::vector<Spot*> pictures, int mostLayers)
{
    pictures.push_back(&_white);
    std::sort(pictures.begin(), pictures.end(),
              [](const Spot* a, const Spot* b) { return a->_high - a->_low > b->_high - b->_low; });
    std::vector<Shelves> layers;
    std::vector<Move> moves;
    for (const Spot* picture : pictures) {
        Move& move = moves.emplace_back(Move{*picture, {}});
        while (!Take(layers, picture->_right - picture->_left, picture->_high - picture->_low, move._to)) {
            if (int(layers.size()) >= mostLayers)
                return false;
            layers.emplace_back(Width, Height);
        }
    }
    _layers = std::move(layers);
    Resize(_layers.size(), Width, moves);
    for (size_t i = 0; i < moves.size(); ++i)
        *pictures[i] = moves[i]._to;
    return true;
}

size_t Atlas::Bytes() const
{
    size_t bytes = 0;
    for (int level = 0; level < Levels; ++level)
        bytes += size_t(_made) * (_width >> level) * (Height >> level) * 4;
    return bytes;
}

void Atlas::Resize(int layers, int width, const std::vector<Move>& moves)
{
    const uint32_t old = _texture;
    _oldBytes = std::max(_oldBytes, Bytes());
    const int oldLayers = _made;
    _made = layers;
    _width = width;
    glGenTextures(1, &_texture);
    glBindTexture(GL_TEXTURE_2D_ARRAY, _texture);
    glTexStorage3D(GL_TEXTURE_2D_ARRAY, Levels, GL_RGBA8, _width, Height, _made);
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
    for (int layer = 0; layer < oldLayers; ++layer)
        for (int level = 0; level < Levels; ++level) {
            glFramebufferTextureLayer(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, old, level, layer);
            for (const auto& [from, to] : moves)
                if (from._layer == layer)
                    glCopyTexSubImage3D(GL_TEXTURE_2D_ARRAY, level, (to._left - Rim) >> level, (to._low - Rim) >> level,
                                        to._layer, (from._left - Rim) >> level, (from._low - Rim) >> level,
                                        CellSide(from._right - from._left) >> level,
                                        CellSide(from._high - from._low) >> level);
        }
    glBindFramebuffer(GL_READ_FRAMEBUFFER, target);
    glDeleteFramebuffers(1, &frame);
    glDeleteTextures(1, &old);
}

void Atlas::Begin()
{
    Resize(1, Width / 2, {});
    _layers.emplace_back(_width, Height);
    const std::vector<uint8_t> white(8 * 8 * 4, 255);
    _white = Put(8, 8, Cell(8, 8, white.data()));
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
    const auto x = uint16_t(_white._left + 4), y = uint16_t(_white._low + 4); // the middle of the white square
    return {x, y, x, y, _white._layer};
}

void Atlas::CardIsGone()
{
    _layers.clear();
    _texture = 0;
    _made = 0;
}

}
