#pragma once
#include "engine/core.h"
#include "engine/draw/texture.h"

/// Draws straight lines of dots between two points in world coordinates:
///
///     line.SetImageSize({16, 16}).SetColor(colour).SetPoints(from, to).DrawDottedLine();
class QireloraDottedLine final : public Component {
public:
    QireloraDottedLine& SetDotsCount(float countOfDots); // has no effect: DrawDottedLine() counts the dots itself
    QireloraDottedLine& SetImageSize(Point sizeOfDot);
    QireloraDottedLine& SetColor(Colour color);
    QireloraDottedLine& SetPoints(Point startPoint, Point endPoint);
    void DrawDottedLine();
    /// The parent of the dots; destroy it to remove the line.
    Object* GetCurrentLine() const { return _currentLineParent.Get(); }

private:
    void AddDot(Object& line, Point place, float angle) const;

    Picture _spriteOfDot; // the picture of a dot; if there is none, the dots are filled circles
    float _countOfDots = 0;
    Point _sizeOfDot{16, 16};
    Point _startPoint, _endPoint;
    Colour _color{1, 0, 0, 1};
    Ref<Object> _currentLineParent;

    DESCRIBE(QireloraDottedLine, Component, _spriteOfDot, _sizeOfDot, _color, DrawDottedLine)
};
