#include "engine/draw/painter.h"
#include "engine/scene/space.h"
#include "record.h"
#include "textures_on_card.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace engine {

Record& Painter::Add(uint32_t kind)
{
    Record& record = _result._records.emplace_back();
    const Spot white = TexturesOnCard::_atlas.White();
    record._what = kind | uint32_t(white._layer) << 8 | (_facing && kind < Record::Line ? Record::Facing : 0);
    record._texels[0] = record._texels[2] = white._left;
    record._texels[1] = record._texels[3] = white._low;
    return record;
}

static void SetBox(Record& record, Point3 middle, Point3 right, Point3 up)
{
    record._a = middle;
    record._b = right;
    record._c = up;
    record._halfWidth = Length(right);
    record._halfHeight = Length(up);
    const bool isFlat = middle._z == 0 && right == Point3{right._x, 0, 0} && up == Point3{0, up._y, 0};
    if (isFlat && !(record._what & Record::Facing))
        record._what |= Record::Upright;
}

void Painter::Shape(const Rectangle& area, const Look& look)
{
    const Point3 right{area._width / 2, 0, 0}, up{0, area._height / 2, 0};
    Shape(Point3{area._x, area._y, 0} + right + up, right, up, look);
}

void Painter::Shape(Point3 middle, Point3 right, Point3 up, const Look& look)
{
    Record& record = Add(look._oval ? Record::Oval : Record::Box);
    SetBox(record, middle, right, up);
    record._high = BytesOf(look._top);
    record._low = BytesOf(look._bottom);
    record._edge = BytesOf(look._edge);
    record._radiusBorder = Halves(look._radius, look._border);
    record._dashSoft = Halves(look._dash, look._softness);
    record._what |= uint32_t(look._square & 15) << 16;
}

/// Returns how many of the picture's largest levels needn't be sent to the card (see CardPlace). If a picture is shown
/// small, the card only uses its smaller copies.
static int UnseenLevels(const Record& record, const Texture& texture, const Rectangle& part, float pixels)
{
    const float across = 2 * record._halfWidth * pixels / std::abs(part._width * float(texture.Width()));
    const float up = 2 * record._halfHeight * pixels / std::abs(part._height * float(texture.Height()));
    constexpr float Next = 0.55f; // from here on the card takes the next level
    int unseen = std::max(int(std::ceil(-std::log2(std::clamp(std::min(across, up), 0.01f, 1.0f)) - Next)), 0);
    // Halving an odd width or height would shift the picture a little.
    while ((texture.Width() | texture.Height()) & ((1 << unseen) - 1))
        --unseen;
    return unseen;
}

void Painter::SetTexture(Record& record, const Texture& texture, const Rectangle& part)
{
    if (_result._isFar) {
        _result._lacksPictures = true;
        return;
    }
    TextureBody& body = *texture.Body();
    int unseen = 0;
    if (body.IsLarge() && body._source._kind != PictureSource::Kind::Drawn && (record._what & 7) == Record::Box)
        unseen = UnseenLevels(record, texture, part, std::max(Pixels(), _result._pixelsInAUnit));
    if (_result._canWait)
        TexturesOnCard::Prepare(texture, unseen);
    if (_result._canWait && !TexturesOnCard::IsReady(body, unseen)) {
        const auto isIt = [&](const ShownTexture& shown) { return shown.Is(texture); };
        if (!_result._before || std::none_of(_result._before->begin(), _result._before->end(), isIt)) {
            _result._isWaiting = true;
            _result._isWaitingForLarge |= body.IsLarge();
            return;
        }
        _result._isStretched = true;
        unseen = body._place._unseen;
    }
    TexturesOnCard::Send(body, unseen);
    const Spot& spot = body._place._spot;
    const float width = spot._right - spot._left, height = spot._high - spot._low;
    record._texels[0] = uint16_t(spot._left + part._x * width + 0.5f);
    record._texels[1] = uint16_t(spot._low + part._y * height + 0.5f);
    record._texels[2] = uint16_t(spot._left + (part._x + part._width) * width + 0.5f);
    record._texels[3] = uint16_t(spot._low + (part._y + part._height) * height + 0.5f);
    record._what = (record._what & ~0xFF00u) | uint32_t(spot._layer) << 8;
    if (body._place._own)
        _result._ownTextures.push_back({uint32_t(_result._records.size() - 1), body._place._own});
    if (_result._textures.empty() || !_result._textures.back().Is(texture))
        _result._textures.emplace_back(texture);
}

/// Cuts the last record into the picture's parts: leaves out what is clear, and marks what hides all behind it.
static void CutToParts(Painter::Result& result, const TextureBody& body, const Rectangle& shown)
{
    const bool isLine = shown._width == 0 || shown._height == 0; // Frame() may stretch a single line of texels
    if (result._isWaiting || result._isFar || isLine)
        return;
    const Record whole = result._records.back();
    bool isFirst = true;
    for (const PicturePart& part : body._place._parts) {
        const auto ends = [](int from, int to, int texels, float start, float size) {
            const auto end = [=](int at) {
                return std::clamp((float(at) / texels - start) / size, 0.0f, 1.0f) * 2 - 1;
            };
            return std::minmax({end(from), end(to)}); // a mirrored picture has its ends swapped
        };
        const auto [left, right] = ends(part._left, part._right, body._width, shown._x, shown._width);
        const auto [low, high] = ends(part._low, part._high, body._height, shown._y, shown._height);
        if (left == right || low == high)
            continue;
        if (!std::exchange(isFirst, false)) {
            result._records.emplace_back(whole)._what |= Record::Further;
            if (body._place._own)
                result._ownTextures.push_back({uint32_t(result._records.size() - 1), body._place._own});
        }
        Record& record = result._records.back();
        record._radiusBorder = Halves(left, right);
        record._dashSoft = Halves(low, high);
        record._what |= part._isOpaque ? Record::Opaque : 0;
    }
}

void Painter::Picture(const Rectangle& area, const Texture& texture, Colour colour, Rectangle part)
{
    const Point3 right{area._width / 2, 0, 0}, up{0, area._height / 2, 0};
    Picture(Point3{area._x, area._y, 0} + right + up, right, up, texture, colour, part);
}

void Painter::Picture(Point3 middle, Point3 right, Point3 up, const Texture& texture, Colour colour, Rectangle part)
{
    if (!texture)
        return;
    Record& record = Add(Record::Box);
    SetBox(record, middle, right, up);
    record._what |= Record::Picture;
    record._edge = 0;
    record._radiusBorder = record._dashSoft = Halves(-1, 1);
    record._low = record._high = BytesOf(colour);
    // Parts of a picture don't get smooth edges, because these would leave seams between neighbouring parts.
    if (part._width == 1 && part._height == 1)
        record._what |= Record::Whole;
    SetTexture(record, texture, part);
    CutToParts(_result, *texture.Body(), part);
}

void Painter::Tiles(const Rectangle& area, const Texture& texture, Point repeat, Point offset, Colour colour)
{
    if (repeat == Point{1, 1} && offset == Point{})
        return Picture(area, texture, colour);
    // Cut where a picture ends and the next one begins.
    const auto cuts = [](float repeat, float offset) {
        std::vector<float> cuts{0};
        for (float at = std::ceil(offset + 1e-4f) - offset; at < repeat - 1e-4f && cuts.size() < 200; ++at)
            cuts.push_back(at);
        cuts.push_back(repeat);
        return cuts;
    };
    const std::vector<float> xs = cuts(repeat._x, offset._x), ys = cuts(repeat._y, offset._y);
    const auto start = [](float at, float offset) { return at + offset - std::floor(at + offset + 1e-4f); };
    for (size_t j = 0; j + 1 < ys.size(); ++j)
        for (size_t i = 0; i + 1 < xs.size(); ++i) {
            const float width = xs[i + 1] - xs[i], height = ys[j + 1] - ys[j];
            Picture({area._x + xs[i] / repeat._x * area._width, area._y + ys[j] / repeat._y * area._height,
                     width / repeat._x * area._width, height / repeat._y * area._height},
                    texture, colour, {start(xs[i], offset._x), start(ys[j], offset._y), width, height});
        }
}

void Painter::Frame(const Rectangle& area, const Texture& texture, float border, float unit, Colour colour)
{
    if (!texture)
        return;
    const float edge = std::min({border * unit, area._width / 2, area._height / 2});
    const float xs[4] = {0, edge, area._width - edge, area._width},
                ys[4] = {0, edge, area._height - edge, area._height};
    const float partX = std::min(border / texture.Width(), 0.5f), partY = std::min(border / texture.Height(), 0.5f);
    const float us[4] = {0, partX, 1 - partX, 1}, vs[4] = {0, partY, 1 - partY, 1};
    for (int j = 0; j < 3; ++j)
        for (int i = 0; i < 3; ++i)
            if (xs[i + 1] > xs[i] && ys[j + 1] > ys[j])
                Picture({area._x + xs[i], area._y + ys[j], xs[i + 1] - xs[i], ys[j + 1] - ys[j]}, texture, colour,
                        {us[i], vs[j], us[i + 1] - us[i], vs[j + 1] - vs[j]});
}

void Painter::Sharp(const Rectangle& area, const Texture& texture, Colour colour, bool ownColour)
{
    if (!texture)
        return;
    Picture(area, texture, colour);
    _result._records.back()._what |= Record::Sharp | (ownColour ? Record::OwnColour : 0);
}

void Painter::Corners(const Point3 (&corners)[4], const Point (&parts)[4], const Texture& texture, Colour colour)
{
    if (!texture)
        return;
    Record& record = Add(Record::Corners);
    record._a = corners[0];
    record._b = corners[1];
    record._c = corners[2];
    record._d = corners[3];
    record._low = record._high = BytesOf(colour);
    SetTexture(record, texture, {0, 0, 1, 1});
    const float left = record._texels[0], low = record._texels[1];
    const float width = record._texels[2] - left, height = record._texels[3] - low;
    for (int i = 0; i < 4; ++i) {
        record._cornerTexels[i * 2] = uint16_t(left + parts[i]._x * width + 0.5f);
        record._cornerTexels[i * 2 + 1] = uint16_t(low + parts[i]._y * height + 0.5f);
    }
}

void Painter::Sector(const Rectangle& area, const Texture& texture, float from, float degrees, Colour colour)
{
    if (std::abs(degrees) >= 360)
        return Picture(area, texture, colour);
    // Where a ray from the middle leaves the unit square.
    const auto edge = [](float angle) {
        const float x = std::cos(angle * 0.01745329252f), y = std::sin(angle * 0.01745329252f);
        const float reach = 0.5f / std::max(std::abs(x), std::abs(y));
        return Point{0.5f + x * reach, 0.5f + y * reach};
    };
    const float start = std::min(from, from + degrees), end = std::max(from, from + degrees);
    for (float angle = start; angle < end;) { // triangles up to the next corner
        const float next = std::min(end, std::floor((angle + 45) / 90 + 1.0001f) * 90 - 45);
        const Point parts[4] = {{0.5f, 0.5f}, edge(angle), {0.5f, 0.5f}, edge(next)};
        Point3 corners[4];
        for (int i = 0; i < 4; ++i)
            corners[i] = {area._x + parts[i]._x * area._width, area._y + parts[i]._y * area._height, 0};
        Corners(corners, parts, texture, colour);
        angle = next;
    }
}

void Painter::Line(const Stop* stops, size_t count, bool isClosed)
{
    static std::vector<const Stop*> corners;
    corners.clear();
    for (size_t i = 0; i < count; ++i)
        if (corners.empty() || !(corners.back()->_at == stops[i]._at)) // equal points have no direction
            corners.push_back(&stops[i]);
    if (corners.size() == 1)
        corners.push_back(corners[0]); // a dot
    for (size_t i = 0; i + 1 < corners.size(); ++i) {
        const Stop &from = *corners[i], &to = *corners[i + 1];
        Record& record = Add(Record::Line);
        record._a = from._at;
        record._b = to._at;
        const size_t last = corners.size() - 1;
        record._c = corners[i ? i - 1 : isClosed ? last - 1 : 0]->_at;
        record._d = corners[i + 2 <= last ? i + 2 : isClosed ? 1 : last]->_at;
        record._radiusBorder = Halves(from._width / 2, to._width / 2);
        record._low = BytesOf(from._colour);
        record._high = BytesOf(to._colour);
    }
}

void Painter::Hill(const Point* line, size_t count, float base, Colour top, Colour bottom)
{
    for (size_t i = 0; i + 1 < count; ++i) {
        Record& record = Add(Record::Hill);
        record._a = line[i];
        record._b = line[i + 1];
        record._c = {line[i]._x, base, 0};
        record._d = {line[i + 1]._x, base, 0};
        record._high = BytesOf(top);
        record._low = BytesOf(bottom);
    }
}

}
