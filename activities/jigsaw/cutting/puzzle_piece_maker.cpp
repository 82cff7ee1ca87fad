#include "activities/jigsaw/cutting/puzzle_piece_maker.h"
#include "core/extensions/collections.h"
#include "engine/draw/pictures/resize.h"
#include <algorithm>
#include <random>

namespace jigsaw {

using enum EJointPosition;

namespace {
constexpr float TabPart = 0.3f;                                  // of a piece's width
constexpr Pixel Outwards[] = {{0, 1}, {-1, 0}, {1, 0}, {0, -1}}; // by EJointPosition

bool IsWhite(const uint8_t* pixel) { return (pixel[0] & pixel[1] & pixel[2] & pixel[3]) == 255; }
}

PuzzlePieceMaker::PuzzlePieceMaker(PixelBox image, std::vector<PixelBox> jointMaskImage, int noOfPiecesInRow,
                                   int noOfPiecesInCol)
    : _jointMask(std::move(jointMaskImage)), _columns(noOfPiecesInRow), _rows(noOfPiecesInCol),
      _original(std::move(image))
{
    const auto isMissing = [](const PixelBox& picture) { return picture._rgba.empty(); };
    if (isMissing(_original))
        LogError("Error creating puzzle piece maker , Image cannot be null");
    else if (_columns < 2 || _rows < 2)
        LogError("Error creating puzzle piece maker , NoOfPiecesInRow or NoOfPiecesInCol cannot be less then 2");
    else if (_columns > _original._width || _rows > _original._height)
        LogError("Error creating puzzle piece maker , the image has fewer pixels than pieces");
    else if (_jointMask.empty() || std::ranges::any_of(_jointMask, isMissing))
        LogError("Error creating puzzle piece maker , a JointMaskImage is missing");
    else if (_jointMask.front()._width != _jointMask.front()._height)
        LogError("JointMaskImage width and height should be same");
    else
        GenerateJigsawPieces();
}

void PuzzlePieceMaker::GenerateJigsawPieces()
{
    _cell = {_original._width / _columns, _original._height / _rows};
    _image = _original;
    _background = Greyed(_original);
    _tabs.fill(ClearPicture(_image._width, _image._height));

    std::vector<Tab> tabs; // intended: if there are several shapes, the last one is never used
    for (size_t i = 0; i < std::max<size_t>(_jointMask.size() - 1, 1); ++i)
        tabs.push_back(Prepare(_jointMask[i]));

    std::mt19937 chance(uint32_t(int64_t(Time::Utc()) % 60));
    const auto drawsTab = [&](float most) { return std::uniform_real_distribution<float>(1, most)(chance) < 10; };
    const auto join = [&](int id, EJointPosition side, bool hasTab) {
        const Tab& tab = InTurn(tabs, chance());
        const EJointType type = hasTab ? EJointType::Male : EJointType::Female;
        _pieces[id].AddJoint({type, side, tab._recordedSize._x, tab._recordedSize._y});
        if (hasTab)
            CutOut(tab._pointing[size_t(side)], id, side);
    };
    for (int id = 0; id < _columns * _rows; ++id) {
        const int column = id % _columns, row = id / _columns;
        _pieces.emplace_back(id);
        if (column < _columns - 1)
            join(id, Right, drawsTab(18));
        if (column > 0)
            join(id, Left, !_pieces[id - 1].HasTab(Right));
        if (row < _rows - 1)
            join(id, Top, drawsTab(17));
        if (row > 0)
            join(id, Bottom, !_pieces[id - _columns].HasTab(Top));
    }
}

Pixel PuzzlePieceMaker::TabSize(const PixelBox& shape) const
{
    const int width = int(float(_cell._x) * TabPart);
    return {width, width * shape._height / shape._width};
}

PuzzlePieceMaker::Tab PuzzlePieceMaker::Prepare(const PixelBox& shape) const
{
    const Pixel size = TabSize(shape);
    Tab tab;
    PixelBox turned = shape;
    for (const EJointPosition side : {Left, Bottom, Right, Top}) {
        tab._pointing[size_t(side)] = Resized(turned, size._x, size._y);
        turned = QuarterTurned(turned);
    }
    tab._recordedSize = SizeOfBlackPatch(tab._pointing[size_t(Left)]);
    return tab;
}

/// Cuts a tab of this piece out of the neighbouring cell. The tab's pixels move from _image to _tabs. If the tab is too
/// long for the neighbouring cell, the rest of the tab is left out.
void PuzzlePieceMaker::CutOut(const PixelBox& tab, int id, EJointPosition side)
{
    const Pixel out = Outwards[size_t(side)];
    const Pixel neighbour = CornerOf(id + out._x + out._y * _columns);
    const auto start = [](int way, int cell, int length) {
        return way > 0 ? 0 : way < 0 ? cell - length : cell / 2 - length / 2;
    };
    const int left = start(out._x, _cell._x, tab._width), bottom = start(out._y, _cell._y, tab._height);

    for (int y = std::max(bottom, 0); y < std::min(bottom + tab._height, _cell._y); ++y)
        for (int x = std::max(left, 0); x < std::min(left + tab._width, _cell._x); ++x) {
            if (IsWhite(At(tab, x - left, y - bottom)))
                continue;
            const int across = neighbour._x + x, up = neighbour._y + y;
            std::copy_n(At(_original, across, up), 4, At(_tabs[size_t(side)], across, up));
            std::fill_n(At(_image, across, up), 4, 0);
        }
}

/// Room around a cell for its tabs, and for a rim that stays empty.
Pixel PuzzlePieceMaker::Margin() const
{
    constexpr int Rim = 2;
    Pixel longest;
    for (const PixelBox& shape : _jointMask) {
        const Pixel tab = TabSize(shape);
        longest = {std::max(longest._x, tab._x), std::max(longest._y, std::min(tab._y, _cell._y))};
    }
    return {longest._x + Rim, longest._y + Rim};
}

/// For each pixel of a part of the picture: 1 if it belongs to the piece.
std::vector<uint8_t> PuzzlePieceMaker::ShapeOf(int id, Pixel corner, Pixel size) const
{
    std::vector<uint8_t> shape(size_t(size._x) * size._y);
    const auto add = [&](const PixelBox& layer, Pixel out) {
        const Pixel cell{CornerOf(id)._x + out._x * _cell._x, CornerOf(id)._y + out._y * _cell._y};
        const int right = std::min({cell._x + _cell._x, corner._x + size._x, layer._width});
        const int top = std::min({cell._y + _cell._y, corner._y + size._y, layer._height});
        for (int y = std::max({cell._y, corner._y, 0}); y < top; ++y)
            for (int x = std::max({cell._x, corner._x, 0}); x < right; ++x)
                shape[(y - corner._y) * size._x + x - corner._x] = At(layer, x, y)[3] > 0;
    };
    add(_image, {});
    for (size_t side = 0; side < _tabs.size(); ++side)
        add(_tabs[side], Outwards[side]);
    return shape;
}

PixelBox PuzzlePieceMaker::PictureOfPiece(int id) const
{
    const Pixel margin = Margin();
    const Pixel corner{CornerOf(id)._x - margin._x, CornerOf(id)._y - margin._y};
    const int width = _cell._x + 2 * margin._x, height = _cell._y + 2 * margin._y;
    const std::vector<uint8_t> shape = ShapeOf(id, corner, {width, height});

    // Draws the piece with a rim of one pixel around it. A pixel of the rim is more opaque if it touches more pixels of
    // the piece. This makes the edge smooth.
    const auto three = [](const uint8_t* middle) { return middle[-1] + middle[0] + middle[1]; };
    PixelBox piece = ClearPicture(width, height);
    for (int y = 1; y < height - 1; ++y)
        for (int x = 1; x < width - 1; ++x) {
            const uint8_t* here = &shape[y * width + x];
            const int thirds = *here ? 3 : std::min(three(here - width) + three(here) + three(here + width), 3);
            if (thirds == 0 || !IsInside(_original, corner._x + x, corner._y + y))
                continue;
            uint8_t* pixel = At(piece, x, y);
            std::copy_n(At(_original, corner._x + x, corner._y + y), 4, pixel);
            pixel[3] = uint8_t(pixel[3] * thirds / 3);
        }
    return piece;
}

}
