#pragma once
#include "content/hints/hint.h"
#include "engine/draw/graphic.h"
#include "engine/scene/must_be_on.h"
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"

namespace tracing {

/// The colours of a dot: `_initial` before the child can touch the dot, `_enabled` while the child can touch it, and
/// `_final` once the child has touched it.
struct DotColours {
    Colour _initial, _enabled, _final;
};

/// One dot of a path. After SetEnableTouch(true), it calls `onTouched` for each finger that comes down on it or slides
/// onto it, until you call Touched().
class TracingToucher final : public Component,
                             public HearsDown,
                             public HearsEnter,
                             public HearsLeave,
                             public KnowsItsStep,
                             public MustBeOn {
public:
    using Listener = Function<void(TracingToucher&, const PointerEvent&)>;
    void Populate(int index, int pathIndex, DotColours colours, Listener onTouched);

    void SetEnableTouch(bool enable);
    bool EnableTouch() const { return _enableTouch; }
    void Touched();
    void UnTouch();
    void StandAlone() { _isAlone = true; }
    /// Returns a hint to tap this dot if its path has no other dots. Otherwise, returns an empty hint, because the
    /// child has to draw a line.
    Hint Step() const override { return _isAlone ? Hint::FromComponent(Owner()) : Hint(); }
    void SetColor(Colour colour) { _childImage->SetTint(colour); }

    int Index() const { return _index; }
    int PathIndex() const { return _pathIndex; }
    bool IsTouched() const { return _isTouched; }
    bool IsCursorOn() const { return _isCursorOn; }

    void HearDown(const PointerEvent& event) override { HearEnter(event); }
    void HearEnter(const PointerEvent&) override;
    void HearLeave(const PointerEvent&) override { _isCursorOn = false; }

private:
    Needed<Graphic> _parentImage, _childImage;
    float _touchedScale = 1; // touched dots grow to this scale, so that together they look like a line

    int _index = 0, _pathIndex = 0;
    DotColours _colours;
    Listener _onTouched;
    bool _enableTouch = false, _isTouched = false, _isCursorOn = false, _isAlone = false;

    DESCRIBE(TracingToucher, Component, _parentImage, _childImage, _touchedScale)
};

}
