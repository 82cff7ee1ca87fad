#include "content/feedback/dotted_line.h"
#include "engine/draw/shape.h"
#include "engine/ui/image.h"
#include <algorithm>
#include <cmath>

COMPONENT(QireloraDottedLine);

QireloraDottedLine& QireloraDottedLine::SetDotsCount(float countOfDots)
{
    _countOfDots = countOfDots;
    return *this;
}
QireloraDottedLine& QireloraDottedLine::SetImageSize(Point sizeOfDot)
{
    _sizeOfDot = sizeOfDot;
    return *this;
}
QireloraDottedLine& QireloraDottedLine::SetColor(Colour color)
{
    _color = color;
    return *this;
}
QireloraDottedLine& QireloraDottedLine::SetPoints(Point startPoint, Point endPoint)
{
    _startPoint = startPoint;
    _endPoint = endPoint;
    return *this;
}

void QireloraDottedLine::DrawDottedLine()
{
    const Point way = _endPoint - _startPoint;
    const float length = Length(way);
    constexpr float SmallestDot = 1; // or dots without a size would never reach the end
    _countOfDots = 0.8f * length / std::max(_sizeOfDot._x, SmallestDot);
    Log("_countOfDots : {}", _countOfDots);
    const float angle = std::atan2(way._y, way._x) * 180 / float(M_PI);

    Object& line = Make("DotParent", &Owner());
    _currentLineParent = &line;
    const float distance = length / _countOfDots;
    for (int i = 0; float(i) * distance < length; ++i)
        AddDot(line, _startPoint + way * (float(i) * distance / length), angle);
}

void QireloraDottedLine::AddDot(Object& line, Point place, float angle) const
{
    Object& dot = Make("Dot", &line);
    dot.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    dot.SetSize(_sizeOfDot);
    dot.SetWorldPosition({place._x, place._y, 0});
    dot.SetAngle(angle);
    if (_spriteOfDot.ToText().empty()) {
        auto& circle = dot.Add<Shape>();
        circle._oval = true;
        circle._takesTouches = false;
        circle.SetColour(_color);
    } else {
        auto& picture = dot.Add<Image>();
        picture._takesTouches = false;
        picture.SetPicture(_spriteOfDot);
        picture.SetTint(_color);
    }
}
