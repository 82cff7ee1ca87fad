#pragma once
#include "engine/scene/event.h"
#include "engine/ui/pointer.h"

namespace engine {

class ScrollBar;

enum class ScrollEdge : uint8_t { Free, Elastic, Hard };
DESCRIBE_ENUM(ScrollEdge, Free, Elastic, Hard)

/// Its content is moved by the finger and glides on. Position 1 is the top (or the right end), 0 the bottom (left).
class ScrollView final : public Component, public HearsDown, public HearsDrag, public HearsWheel {
public:
    Point Position() const;
    void SetPosition(Point position);
    float Across() const { return Position()._x; }
    float Upright() const { return Position()._y; }
    void SetAcross(float position);
    void SetUpright(float position);

    Point Speed() const { return _speed; } // units a second
    void SetSpeed(Point speed) { _speed = speed; }
    void Stop(); // stands still at once

    void CentreOn(const Object& entry, float seconds = 0); // as far as the ends allow
    bool IsDragged() const { return _isDragged; }

    Ref<Object> _content;
    Ref<Object> _view; // the part that is seen; none: this object
    bool _across = false;
    bool _upright = true;
    ScrollEdge _edge = ScrollEdge::Elastic;
    float _elastic = 0.1f; // seconds to come back from beyond the end
    bool _glides = true;
    float _slowing = 0.135f; // part of the speed that is left after a second
    float _wheelStep = 100;
    Ref<ScrollBar> _acrossBar;
    Ref<ScrollBar> _uprightBar;
    Event<Point> _moved; // the new position

    void HearDown(const PointerEvent& event) override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;
    void HearWheel(const PointerEvent& event) override;

private:
    void OnEnable() override;
    void OnStart() override;
    void OnLateFrame() override;
    void OnDisable() override;
    Point _speed;
    Point _grip, _gripContent;
    Point _last;
    Point _target;
    float _gliding = 0;
    bool _isDragged = false;

    DESCRIBE(ScrollView, Component, _content, _view, _across, _upright, _edge, _elastic, _glides, _slowing, _wheelStep,
             _acrossBar, _uprightBar, _moved, SetPosition, SetAcross, SetUpright, Stop)
};

}
