#include "pointer_events.h"
#include "finger_way.h"

namespace engine {

COMPONENT(PointerEvents);

void PointerEvents::HearDown(const PointerEvent&)
{
    if (_up.HasListener())
        KeepFinger();
    _down.Raise();
}

/// Only if somebody listens to drags: a drag would cost the click.
bool PointerEvents::WantsDrag(Point) const
{
    return _dragBegin.HasListener() || _drag.HasListener() || _dragEnd.HasListener();
}

}
