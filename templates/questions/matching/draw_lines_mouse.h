#pragma once
#include "engine/core.h"
#include "engine/draw/line.h"
#include "engine/scene/needed.h"

namespace matching {

/// A free line that follows the finger from the dot that it has taken, perhaps from beside it.
class DrawLinesMouse final : public Component {
public:
    Line* GetCurrentLine() const;
    void SetCurrentLineColor(Colour colour);
    void SetColor(Colour colour) { _defaultLineColor = colour; } // of the lines to come
    void DestroyCurrentLine();

    bool _canDrawLine = true; // asked at each press
    Point _start;             // of the line that begins then, on the screen

private:
    void OnFrame() override;
    void OnDisable() override;
    void BeginLine();
    void ExtendTo(Point screen);

    Needed<Object> _lineTemplate; // its width, picture and ends
    Colour _defaultLineColor;
    int _maxPoints = 5000;
    float _minPixelMove = 5;
    bool _canStopDestroyingLines = false; // each press begins another line, and the earlier ones stay
    Ref<Line> _line;
    bool _canDraw = false;

    DESCRIBE(DrawLinesMouse, Component, _canDrawLine, _lineTemplate, _defaultLineColor, _maxPoints, _minPixelMove,
             _canStopDestroyingLines)
};

}
