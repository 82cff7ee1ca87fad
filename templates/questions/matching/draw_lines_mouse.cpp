#include "templates/questions/matching/draw_lines_mouse.h"
#include "engine/draw/line.h"
#include "engine/ui/finger_way.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace matching {

COMPONENT(DrawLinesMouse);

void DrawLinesMouse::OnFrame()
{
    const PointerState& pointer = Input::Pointer();
    if (pointer._wentDown && _canDrawLine)
        BeginLine();
    _canDraw = _canDraw && pointer._isDown && _line && int(_line->Count()) < _maxPoints;
    if (!_canDraw)
        return;
    for (const Point at : FingerWay())
        ExtendTo(at);
}

void DrawLinesMouse::BeginLine()
{
    if (!_line || _canStopDestroyingLines)
        _line = Copy(*_lineTemplate, &Owner()).Get<Line>();
    _line->Clear();
    _line->SetColour(_defaultLineColor);
    _canDraw = true;
    ExtendTo(_start);
}

void DrawLinesMouse::ExtendTo(Point screen)
{
    const Point place = Pointers::PlaceOn(_line->Owner(), screen);
    _line->Extend({place._x, place._y, 0}, _minPixelMove);
}

void DrawLinesMouse::OnDisable()
{
    if (_line)
        _line->Clear();
}

Line* DrawLinesMouse::GetCurrentLine() const { return _line.Get(); }

void DrawLinesMouse::SetCurrentLineColor(Colour colour)
{
    if (_line)
        _line->SetColour(colour);
}

void DrawLinesMouse::DestroyCurrentLine()
{
    if (_line)
        _line->Destroy();
}

}
