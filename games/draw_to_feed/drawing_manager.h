#pragma once
#include "engine/draw/line.h"
#include "engine/physics/flat/joints.h"
#include "engine/scene/needed.h"
#include "games/strokes/stroke.h"

namespace draw_to_feed {

/// Lets the child draw a stroke with a finger. The stroke can't go through obstacles. Where an obstacle stops it, a
/// line appears as a warning. When the finger lifts, the stroke falls. If it is too short, it becomes a dot.
class DrawingManager final : public Component {
public:
    int PointCount() const { return _pointCount; } // points drawn in the last press; each costs ink

    Event<> _touchMoved, _touchLifted; // raised after the stroke has changed

private:
    void OnFrame() override;
    void OnPhysicsStep() override;
    void OnDisable() override { _blockLine->Hide(); }
    void onTouchDown(Point finger);
    void onTouchMove(const strokes::Points& way); // where the finger has been since the last frame
    void Begin(Point finger);
    void FollowPointer(Point finger);
    void PutPointer(Point at);
    void onTouchUp(Point finger);
    bool CanDrawAt(Point place) const;
    void prepareDraw(Point at);
    void drawing(Point next, Point finger);
    bool canPassWhenDraw(Point begin, Point end) const;
    void makeLinePhysics();
    void makeAPoint(Point at);
    Point Pointer() const { return _mousePointer->Owner().WorldPosition().Flat(); }

    Needed<Object> _path, _pointPrefab;
    Needed<PullJoint> _mousePointer; // the tip of the stroke; the finger pulls it along
    Needed<Line> _blockLine;
    LayerMask _layerMask; // no stroke can begin on objects of these layers

    Ref<strokes::Stroke> _stroke;
    strokes::Points _pointerWay; // where _mousePointer has been since the last frame
    Point _touchDownPosition;
    bool _isPressed = false, _canDraw = false;
    int _pointCount = 0, _cloneNumber = 0;

    DESCRIBE(DrawingManager, Component, _path, _pointPrefab, _mousePointer, _blockLine, _layerMask)
};

}
