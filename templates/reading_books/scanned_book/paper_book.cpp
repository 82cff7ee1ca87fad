#include "templates/reading_books/scanned_book/paper_book.h"
#include "engine/draw/painter.h"
#include <algorithm>
#include <cmath>
#include <numbers>

namespace ocr_book {

COMPONENT(PaperBook);

void PaperBook::OnCreate()
{
    constexpr uint8_t Paper[] = {255, 252, 243, 255};
    _blank = Texture::FromPixels(1, 1, Paper);
}

void PaperBook::SetPosition(float position)
{
    _position = _goal = position;
    Redraw();
}

void PaperBook::OnFrame()
{
    if (_position == _goal)
        return;
    const float way = _goal - _position, step = Time::Frame() / _turnTime;
    if (std::abs(way) > 1)
        _position = _goal - std::copysign(1.f, way); // after a long jump, only the last leaf is seen to turn
    else
        _position = std::abs(way) <= step ? _goal : _position + std::copysign(step, way);
    Redraw();
}

void PaperBook::Draw(Painter& painter)
{
    if (!_face)
        return;
    const int spread = int(_position);
    const float turned = _position - float(spread);
    if (!_leftOnly)
        DrawLeaf(painter, 1, {}, _face(spread, Side::Right));
    DrawLeaf(painter, 0, _face(turned > 0 ? spread + 1 : spread, Side::Left), {});
    if (turned > 0)
        DrawLeaf(painter, turned, _face(spread, Side::Left), _face(spread + 1, Side::Right));
}

/// Draws the leaf in upright strips, from the spine outwards. The outer strips are nearer to the reader, and cover the
/// others. `turned` is 0 if the leaf lies on the left, and 1 if it lies on the right.
void PaperBook::DrawLeaf(Painter& painter, float turned, const Texture& front, const Texture& back) const
{
    constexpr int Strips = 96;
    constexpr float Pi = std::numbers::pi_v<float>, Bend = 1.7f, EyeDistance = 6;

    const Point size = Owner().Size() * 0.5f;
    const float lift = std::sin(Pi * turned);
    const auto seen = [&](Point at, float up) { // `at`: x to the right, y towards the reader, in page widths
        const float nearness = EyeDistance / (EyeDistance - at._y);
        return Point3{at._x * size._x * nearness, up * size._y * nearness, 0};
    };

    Point inner;
    for (int strip = 0; strip < Strips; ++strip) {
        const float from = float(strip) / Strips, to = float(strip + 1) / Strips;
        const float angle = std::clamp(Pi * turned + Bend * lift * (from - 0.5f), 0.f, Pi);
        const Point outer = inner + Point{-std::cos(angle), std::sin(angle)} * (1.f / Strips);
        const bool isFront = seen(outer, 0)._x < seen(inner, 0)._x;
        const Texture& face = isFront ? front : back;
        const float u0 = isFront ? 1 - from : from, u1 = isFront ? 1 - to : to;
        const float light = 1 - 0.16f * std::exp(-24 * from) - 0.22f * std::pow(std::sin(angle), 2.f);
        painter.Corners({seen(inner, -1), seen(outer, -1), seen(inner, 1), seen(outer, 1)},
                        {{u0, 0}, {u1, 0}, {u0, 1}, {u1, 1}}, face ? face : _blank, {light, light, light, 1});
        inner = outer;
    }
}

}
