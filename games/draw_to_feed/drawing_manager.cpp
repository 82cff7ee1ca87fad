#include "games/draw_to_feed/drawing_manager.h"
#include "engine/physics/flat/colliders.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "games/draw_to_feed/adjustment.h"
#include <algorithm>

namespace draw_to_feed {

COMPONENT(Adjustment);
COMPONENT(DrawingManager);

constexpr float FirstMove = 0.05f, VerticesDistance = 0.1f; // world units
constexpr int MassCenterPrecision = 100;

void DrawingManager::OnFrame()
{
    const PointerState& pointer = Input::Pointer();
    const Point finger = strokes::FingerInWorld();
    if (pointer._wentDown && !_isPressed && !Input::IsOverUi())
        onTouchDown(finger);
    else if (_isPressed && pointer._isDown)
        onTouchMove(finger);
    else if (_isPressed)
        onTouchUp(finger);
}

bool DrawingManager::CanDrawAt(Point place) const { return !Physics::At(place, {._layers = _layerMask}); }

void DrawingManager::onTouchDown(Point finger)
{
    _isPressed = true;
    _canDraw = CanDrawAt(finger);
    _pointCount = _canDraw ? 1 : 0;
    _touchDownPosition = finger;
}

void DrawingManager::onTouchMove(Point finger)
{
    if (_stroke)
        drawing(finger);
    else {
        _canDraw = CanDrawAt(finger);
        if (_canDraw && Distance(finger, _touchDownPosition) > FirstMove)
            prepareDraw(finger);
    }
    _touchMoved.Raise();
}

void DrawingManager::prepareDraw(Point at)
{
    _mousePointer->Owner().SetWorldPosition(at);
    _mousePointer->Get<Body>()->SetVelocity({});
    _mousePointer->SetTarget(at);
    _stroke = &strokes::Stroke::Begin(*_path, Owner(), at);
    _stroke->Owner()._name = Name("Drawing" + std::to_string(_cloneNumber));
    _stroke->Get<Line>()->SetWidth(Adjustment::instance()->_lineThickness);
    _pointCount = 1;
}

void DrawingManager::drawing(Point finger)
{
    const Point last = _stroke->GetPoints().back(), next = Pointer();
    if (Distance(last, next) <= VerticesDistance)
        return;
    const bool passes = canPassWhenDraw(last, next);
    _blockLine->SetShown(!passes);
    if (!passes)
        return _blockLine->SetPoints({last, finger});
    _stroke->Add(next);
    ++_pointCount;
}

/// Strokes, the food and the pointer block nothing.
bool DrawingManager::canPassWhenDraw(Point begin, Point end) const
{
    const CastHits hits = Physics::LineAll(begin, end, {._triggers = false});
    return std::all_of(hits.begin(), hits.end(),
                       [](const CastHit& hit) { return hit._object->Get<strokes::Stroke>() != nullptr; });
}

void DrawingManager::onTouchUp(Point finger)
{
    _isPressed = false;
    _blockLine->Hide();
    if (_stroke && _stroke->GetPoints().size() > 1)
        makeLinePhysics();
    else if (_stroke) {
        makeAPoint(_stroke->GetPoints().front());
        _stroke->Destroy();
    } else if (_canDraw)
        makeAPoint(finger);
    _stroke = {};
    _touchLifted.Raise();
}

void DrawingManager::makeLinePhysics()
{
    const Adjustment& tuning = *Adjustment::instance();
    const float mass = (1 + _stroke->GetPoints().size()) * tuning._lineMass;
    _stroke->Harden(mass, strokes::ColliderMode::FullMesh, tuning._line)
        .SetMassCentre(strokes::MiddleOf(_stroke->GetPoints(), MassCenterPrecision));
    ++_cloneNumber;
}

void DrawingManager::makeAPoint(Point at)
{
    Object& dot = CopyTo(*_pointPrefab, &Owner(), at);
    CircleCollider& collider = *dot.Get<CircleCollider>();
    Adjustment::instance()->_line.ApplyTo(collider);
    dot.Get<Body>()->SetMass(collider.Area() * Adjustment::instance()->_lineMass);
}

}
