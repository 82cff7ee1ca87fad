#include "games/shoot_theball/pencil.h"
#include "engine/draw/line.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include <utility>

namespace shoot_theball {

COMPONENT(Pencil);

float Pencil::getCurrentInkCapacity() const
{
    return _maxInkCapacity == 0 ? 1 : 1 - _currentLineSize / _maxInkCapacity;
}

void Pencil::changeInkMaterial(Material* material) { _ink->Get<Line>()->SetMaterial(material); }

void Pencil::changeInkColor(Colour colour) { _ink->Get<Line>()->OwnMaterial().SetColour(colour); }

void Pencil::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    const Point at = strokes::FingerInWorld();
    if (!_stroke && finger._wentDown && !Input::IsOverUi())
        createLine(strokes::WayInWorld().front());
    for (const Point place : strokes::WayInWorld())
        if (_stroke && !updateLine(place))
            createNewLine();
    if (_stroke && !finger._isDown)
        createNewLine();
    _brusherObject->SetShown(IsDrawing());
    _brusherObject->SetWorldPosition(at);
}

void Pencil::createLine(Point at)
{
    if (_currentLineSize >= _maxInkCapacity || Physics::At(at))
        return;
    _stroke = &strokes::Stroke::Begin(*_ink, Owner(), at);
    _stroke->Get<Line>()->SetWidth(_width);
    _stroke->Add(at);
}

bool Pencil::updateLine(Point to)
{
    // All of the way is tested: a quick finger would jump over thin things.
    const Point last = _stroke->GetPoints().back();
    if (Physics::At(to) || Physics::Line(last, to))
        return false;
    if (const float step = Distance(last, to); step > _samplingDistance) {
        _currentLineSize += step;
        if (_currentLineSize <= _maxInkCapacity)
            _stroke->Add(to);
    }
    return true;
}

void Pencil::createNewLine()
{
    strokes::Stroke& stroke = *std::exchange(_stroke, {});
    if (stroke.GetPoints().size() < 3)
        return; // a tap leaves only its dot
    stroke.Owner()._name = "line";
    stroke.Harden(_inkDensity * strokes::LengthOf(stroke.GetPoints()), _colliderMode, _surface);
}

}
