#include "line.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Line);

void Line::SetPoints(std::vector<Point3> points)
{
    _points = std::move(points);
    Redraw();
}
void Line::Add(Point3 point)
{
    _points.push_back(point);
    Redraw();
}
bool Line::Extend(Point3 point, float step)
{
    if (!_points.empty() && Distance(_points.back(), point) < step)
        return false;
    Add(point);
    return true;
}
void Line::SetPoint(size_t index, Point3 point)
{
    if (index >= _points.size())
        return;
    _points[index] = point;
    Redraw();
}
void Line::SetClosed(bool closed)
{
    _isClosed = closed;
    Redraw();
}
void Line::SetWidth(float start, float end)
{
    _width = start;
    _endWidth = end;
    Redraw();
}
void Line::SetColours(Colour start, Colour end)
{
    _colour = start;
    _endColour = end;
    Redraw();
}

float Line::LengthOfAll() const
{
    float length = 0;
    for (size_t i = 1; i < _points.size(); ++i)
        length += Distance(_points[i - 1], _points[i]);
    return length;
}

bool Line::ColoursPixelsOnce() const
{
    return _gap <= 0 && std::min(_colour._a, _endColour._r < 0 ? 1 : _endColour._a) * _tint._a < 0.99f;
}

void Line::Draw(Painter& painter)
{
    if (_points.empty())
        return;
    static std::vector<Painter::Stop> stops;
    stops.clear();
    const Colour end = _endColour._r < 0 ? _colour : _endColour;
    const bool isEven = EndWidth() == _width && _endColour._r < 0;
    const float all = isEven ? 1 : std::max(LengthOfAll(), 1e-6f);
    float done = 0;
    for (size_t i = 0; i < _points.size(); ++i) {
        if (!isEven && i)
            done += Distance(_points[i - 1], _points[i]) / all;
        stops.push_back({_points[i], Lerp(_width, EndWidth(), done), isEven ? _colour : Lerp(_colour, end, done)});
    }
    if (_isClosed && _points.size() > 2)
        stops.push_back(stops[0]);
    const Material* material = GetMaterial();
    const Picture picture = _picture._file == Name() && material ? material->GetPicture() : _picture;
    if (!(picture._file == Name()))
        DrawPictures(painter, stops, Texture::Of(picture));
    else if (_gap > 0)
        DrawBroken(painter, stops);
    else
        painter.Line(stops.data(), stops.size(), _isClosed && _points.size() > 2);
}

// ---- dashes, dots, pictures ----

static Painter::Stop Between(const Painter::Stop& a, const Painter::Stop& b, float part)
{
    return {Lerp(a._at, b._at, part), Lerp(a._width, b._width, part), Lerp(a._colour, b._colour, part)};
}

void Line::DrawBroken(Painter& painter, const std::vector<Painter::Stop>& stops) const
{
    std::vector<Painter::Stop> dash;
    float left = _dash; // of this dash, or of this gap
    bool isDash = true;
    dash.push_back(stops[0]);
    for (size_t i = 1; i < stops.size(); ++i) {
        const float length = Distance(stops[i - 1]._at, stops[i]._at);
        float done = 0;
        while (length - done >= left) {
            done += left;
            const Painter::Stop stop = Between(stops[i - 1], stops[i], length > 0 ? done / length : 1);
            if (isDash) {
                dash.push_back(stop);
                painter.Line(dash.data(), dash.size());
                dash.clear();
            } else
                dash.assign(1, stop);
            isDash = !isDash;
            left = isDash ? _dash : _gap;
        }
        left -= length - done;
        if (isDash)
            dash.push_back(stops[i]);
    }
    if (!dash.empty())
        painter.Line(dash.data(), dash.size());
}

void Line::DrawPictures(Painter& painter, const std::vector<Painter::Stop>& stops, const Texture& texture) const
{
    if (!texture)
        return;
    // Returns the vector from the middle of the line to its edge. It is longer at bends, to keep the line equally wide.
    const auto side = [&](size_t i) {
        const Point before = Direction((stops[i]._at - stops[i ? i - 1 : 0]._at).Flat());
        const Point after = Direction((stops[std::min(i + 1, stops.size() - 1)]._at - stops[i]._at).Flat());
        const Point along = Direction(before + after);
        const float stretch = 1 / std::max(0.5f, std::max(Dot(along, before), Dot(along, after)));
        return Point{-along._y, along._x} * (stops[i]._width / 2 * stretch);
    };
    const float tile = _width * texture.Width() / texture.Height();
    float along = 0; // how much of the present picture is drawn, 0 to 1
    for (size_t i = 0; i + 1 < stops.size(); ++i) {
        const float length = Distance(stops[i]._at, stops[i + 1]._at) / tile;
        const Point from = side(i), to = side(i + 1);
        for (float done = 0; done < length;) {
            const float next = std::min(length, done + 1 - along);
            const auto corner = [&](float at, float sign) {
                const Point3 middle = Lerp(stops[i]._at, stops[i + 1]._at, at / length);
                return middle + Point3(Lerp(from, to, at / length) * sign);
            };
            const float end = along + next - done;
            painter.Corners({corner(done, -1), corner(next, -1), corner(done, 1), corner(next, 1)},
                            {{along, 0}, {end, 0}, {along, 1}, {end, 1}}, texture, stops[i]._colour);
            along = end > 0.9999f ? 0 : end;
            done = next;
        }
    }
}

}
