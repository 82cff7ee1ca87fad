#include "pointer_events.h"

namespace engine {

COMPONENT(PointerEvents);

/// A drag would cost the click.
bool PointerEvents::WantsDrag(Point) const
{
    return _dragBegin.HasListener() || _drag.HasListener() || _dragEnd.HasListener();
}

}
