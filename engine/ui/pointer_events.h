#pragma once
#include "engine/scene/event.h"
#include "pointer.h"

namespace engine {

/// Raises an event for what fingers do on its object, so that data files can bind it:
/// "PointerEvents": { "dragBegin": "Card.StartDrag", "dragEnd": "Card.EndDrag" }
class PointerEvents final : public Component,
                            public HearsDown,
                            public HearsUp,
                            public HearsClick,
                            public HearsEnter,
                            public HearsLeave,
                            public HearsDrag {
public:
    Event<> _down, _up, _click, _enter, _leave;
    Event<> _dragBegin, _drag, _dragEnd;

    void HearDown(const PointerEvent&) override;
    void HearUp(const PointerEvent&) override { _up.Raise(); }
    void HearClick(const PointerEvent&) override { _click.Raise(); }
    void HearEnter(const PointerEvent&) override { _enter.Raise(); }
    void HearLeave(const PointerEvent&) override { _leave.Raise(); }
    bool WantsDrag(Point) const override;
    void HearDragBegin(const PointerEvent&) override { _dragBegin.Raise(); }
    void HearDrag(const PointerEvent&) override { _drag.Raise(); }
    void HearDragEnd(const PointerEvent&) override { _dragEnd.Raise(); }

private:
    DESCRIBE(PointerEvents, Component, _down, _up, _click, _enter, _leave, _dragBegin, _drag, _dragEnd)
};

}
