#pragma once
#include "engine/core.h"
#include "engine/draw/line.h"
#include "engine/scene/needed.h"

namespace matching {

/// A freehand line that follows the finger. It begins at the dot that was pressed, even if the finger came down beside
/// the dot.
class DrawLinesMouse final : public Component {
public:
    Line* GetCurrentLine() const;
    void SetCurrentLineColor(Colour colour);
    void SetColor(Colour colour) { _defaultLineColor = colour; } // the colour of later lines
    void DestroyCurrentLine();

    bool _canDrawLine = true; // checked at each press
    Point _start;             // where the line of this press begins, on the screen

private:
    void OnFrame() override;
    void OnDisable() override;
    void BeginLine();
    void ExtendTo(Point screen);

    Needed<Object> _lineTemplate; // gives the lines their width, picture and ends
    Colour _defaultLineColor;
    int _maxPoints = 5000;
    float _minPixelMove = 5;
    bool _canStopDestroyingLines = false; // if true, each press begins another line, and the earlier ones stay
    Ref<Line> _line;
    bool _canDraw = false;

    DESCRIBE(DrawLinesMouse, Component, _canDrawLine, _lineTemplate, _defaultLineColor, _maxPoints, _minPixelMove,
             _canStopDestroyingLines)
};

}
