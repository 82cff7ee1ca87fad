#include "content/hints/way_on.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"

COMPONENT(WayOn);

Ref<WayOn> WayOn::Open()
{
    for (WayOn& way : All<WayOn>())
        if (const Button* button = way.Get<Button>();
            way.IsOn() && (!button || button->IsUsable()) && Hand::CanReach(way.Owner()))
            return &way;
    return {};
}
