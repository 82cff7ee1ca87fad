#include "content/hints/way_on.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"

COMPONENT(WayOn);

void WayOn::SetOpen(const Object& button, bool isOpen)
{
    if (auto way = button.Get<WayOn>())
        way->SwitchOn(isOpen);
}

void WayOn::Say()
{
    const auto own = Get<Speaker>();
    Speaker& speaker = own ? *own : Owner().Add<Speaker>();
    speaker.PlayOnce(_says);
}

Ref<WayOn> WayOn::Open()
{
    for (WayOn& way : All<WayOn>())
        if (const Button* button = way.Get<Button>();
            way.IsOn() && (!button || button->IsUsable()) && Hand::CanReach(way.Owner()))
            return &way;
    return {};
}
