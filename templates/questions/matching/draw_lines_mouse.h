#pragma once
#include "engine/core.h"
#include "engine/draw/line.h"
#include "engine/scene/needed.h"

namespace matching {

/// Draws a line where the finger moves. The line begins at the dot of a card, even if the child touches the screen a
/// little beside this dot.
class DrawLinesMouse final : public Component {
public:
    Line* GetCurrentLine() const;
    void SetCurrentLineColor(Colour colour);
    void SetColor(Colour colour) { _defaultLineColor = colour; } // sets the colour of the next lines
    void DestroyCurrentLine();

    bool _canDrawLine = true; // if false, a press begins no line
    Point _start;             // where the present line begins, on the screen

private:
    void OnFrame() override;
    void OnDisable() override;
    void BeginLine();
    void ExtendTo(Point screen);

    Needed<Object> _lineTemplate; // every line is a copy of this object
    Colour _defaultLineColor;
    int _maxPoints = 5000;
    float _minPixelMove = 5;
    bool _canStopDestroyingLines = false; // true: earlier lines stay when a new line begins
    Ref<Line> _line;
    bool _canDraw = false;

    DESCRIBE(DrawLinesMouse, Component, _canDrawLine, _lineTemplate, _defaultLineColor, _maxPoints, _minPixelMove,
             _canStopDestroyingLines)
};

}
