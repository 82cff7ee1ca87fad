#include "games/draw_to_feed/drawing_manager.h"
#include "engine/physics/flat/colliders.h"
#include "engine/physics/physics.h"
#include "engine/ui/input.h"
#include "games/draw_to_feed/adjustment.h"
#include <algorithm>
#include <cmath>

namespace draw_to_feed {

COMPONENT(Adjustment);
COMPONENT(DrawingManager);

constexpr float FirstMove = 0.05f, VerticesDistance = 0.1f; // world units
constexpr int MassCenterPrecision = 100;

void DrawingManager::OnFrame()
{
    const PointerState& finger = Input::Pointer();
    strokes::Points way = strokes::WayInWorld();
    if (finger._wentDown && !_isPressed && !Input::IsOverUi()) {
        onTouchDown(way.front());
        way.erase(way.begin());
    }
    if (_isPressed && finger._isDown && !way.empty())
        onTouchMove(way);
    else if (_isPressed && !finger._isDown)
        onTouchUp(strokes::FingerInWorld());
    _pointerWay.clear();
}

/// Pulls the tip of the stroke along the way that the finger has taken since the last frame. Each physics step moves
/// the target a little further. If the target were at the end of the way at once, the stroke would cut corners on slow
/// devices, which have many physics steps in a frame.
void DrawingManager::OnPhysicsStep()
{
    const strokes::Points way = strokes::WayInWorld();
    const float steps = std::max(std::round(Time::UnscaledFrame() / Time::PhysicsStep), 1.0f);
    const float passed = std::min(float(_pointerWay.size() + 1) / steps, 1.0f);
    _pointerWay.push_back(Pointer());
    _mousePointer->SetTarget(way.empty() ? strokes::FingerInWorld()
                                         : way.at(size_t(std::ceil(passed * float(way.size()))) - 1));
}

bool DrawingManager::CanDrawAt(Point place) const { return !Physics::At(place, {._layers = _layerMask}); }

void DrawingManager::onTouchDown(Point finger)
{
    _isPressed = true;
    _canDraw = CanDrawAt(finger);
    _pointCount = _canDraw ? 1 : 0;
    _touchDownPosition = finger;
}

void DrawingManager::onTouchMove(const strokes::Points& way)
{
    if (_stroke) {
        _pointerWay.push_back(Pointer());
        FollowPointer(way.back());
    } else
        for (const Point finger : way)
            Begin(finger);
    _touchMoved.Raise();
}

/// Begins a stroke once the finger has moved far enough. In the rest of that frame, each call adds the finger's exact
/// place to the stroke. From the next frame on, FollowPointer() draws the stroke.
void DrawingManager::Begin(Point finger)
{
    if (_stroke) {
        PutPointer(finger);
        return drawing(finger, finger);
    }
    _canDraw = CanDrawAt(finger);
    if (_canDraw && Distance(finger, _touchDownPosition) > FirstMove)
        prepareDraw(finger);
}

void DrawingManager::FollowPointer(Point finger)
{
    for (const Point place : _pointerWay)
        drawing(place, finger);
}

void DrawingManager::PutPointer(Point at)
{
    _mousePointer->Owner().SetWorldPosition(at);
    _mousePointer->Get<Body>()->SetVelocity({});
    _mousePointer->SetTarget(at);
}

void DrawingManager::prepareDraw(Point at)
{
    PutPointer(at);
    _stroke = &strokes::Stroke::Begin(*_path, Owner(), at);
    _stroke->Owner()._name = Name("Drawing" + std::to_string(_cloneNumber));
    _stroke->Get<Line>()->SetWidth(Adjustment::instance()->_lineThickness);
    _pointCount = 1;
}

void DrawingManager::drawing(Point next, Point finger)
{
    const Point last = _stroke->GetPoints().back();
    if (Distance(last, next) <= VerticesDistance)
        return;
    const bool passes = canPassWhenDraw(last, next);
    _blockLine->SetShown(!passes);
    if (!passes)
        return _blockLine->SetPoints({last, finger});
    _stroke->Add(next);
    ++_pointCount;
}

/// Returns true if the stroke can go straight from `begin` to `end`. Other strokes don't block it, and neither do
/// triggers, such as the food.
bool DrawingManager::canPassWhenDraw(Point begin, Point end) const
{
    const CastHits hits = Physics::LineAll(begin, end, {._triggers = false});
    return std::all_of(hits.begin(), hits.end(),
                       [](const CastHit& hit) { return hit._object->Get<strokes::Stroke>() != nullptr; });
}

void DrawingManager::onTouchUp(Point finger)
{
    _isPressed = false;
    if (_stroke)
        FollowPointer(finger);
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
