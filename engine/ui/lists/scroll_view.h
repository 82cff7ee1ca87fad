#pragma once
#include "engine/scene/event.h"
#include "engine/ui/pointer.h"

namespace engine {

class ScrollBar;

enum class ScrollEdge : uint8_t { Free, Elastic, Hard };
DESCRIBE_ENUM(ScrollEdge, Free, Elastic, Hard)

/// Content that follows the finger and glides on. Position 1 is the top or the right end, 0 the bottom or the left.
class ScrollView final : public Component, public HearsDrag, public HearsWheel {
public:
    Point Position() const;
    void SetPosition(Point position);
    float Across() const { return Position()._x; }
    float Upright() const { return Position()._y; }
    void SetAcross(float position) { SetPosition({position, Position()._y}); }
    void SetUpright(float position) { SetPosition({Position()._x, position}); }

    Point Speed() const { return _speed; } // how fast the content moves, in the view's units per second
    void SetSpeed(Point speed) { _speed = speed; }
    void Stop(); // ends all movement at once, also a running CentreOn
    bool IsDragged() const { return _isDragged; }

    void CentreOn(const Object& entry, float seconds = 0); // as far as the ends of the content allow
    void MoveBy(Point way, float seconds = 0);             // as far as the ends of the content allow

    Ref<Object> _content;
    Ref<Object> _view;    // the area in which the content is visible; if null, the content's parent
    bool _across = false; // can it be moved sideways?
    bool _upright = true;
    ScrollEdge _edge = ScrollEdge::Elastic;
    float _elastic = 0.1f; // roughly how many seconds the content needs to come back after it was pulled too far
    bool _glides = true;
    float _slowing = 0.135f; // the part of its speed that is left after a second
    float _wheelStep = 100;
    Ref<ScrollBar> _acrossBar, _uprightBar;
    Event<Point> _moved; // the new position
    Event<> _dragBegan, _dragEnded;

    void HearDragAhead(const PointerEvent& event) override;
    bool WantsDrag(Point way) const override;
    void HearDragBegin(const PointerEvent& event) override;
    void HearDrag(const PointerEvent& event) override;
    void HearDragEnd(const PointerEvent& event) override;
    void HearWheel(const PointerEvent& event) override;

private:
    friend class RecycledList;
    /// Distances between the edges of the view and those of the content. They are positive where there is a gap, and
    /// negative where a part of the content is hidden.
    struct Ends {
        Point _low, _high; // _low: at the left and lower edges; _high: at the right and upper edges
    };
    Ends FindEnds() const;
    Point TooFar() const; // how far it has been pulled beyond an end; positive to the right and upwards
    Point ViewSize() const;
    void Shift(Point way);
    void Glide(float seconds);
    void TellMoved();
    void OnEnable() override;
    void OnLateFrame() override;
    void OnDisable() override;

    Point _speed;
    Point _gripFinger, _gripContent; // where finger and content were when the drag began
    Point _last;                     // the content's place in the last frame
    Point _way;                      // how far CentreOn or MoveBy still has to move the content
    float _wayTime = 0;
    Point _told{-1, -1}, _toldHidden;
    bool _hasTold = false;
    bool _hearsBars = false;
    bool _isDragged = false;

    DESCRIBE(ScrollView, Component, _content, _view, _across, _upright, _edge, _elastic, _glides, _slowing, _wheelStep,
             _acrossBar, _uprightBar, _moved, _dragBegan, _dragEnded, SetPosition, SetAcross, SetUpright, Stop)
};

}
