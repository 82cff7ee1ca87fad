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

bool WayOn::CanBeTapped() const
{
    const Button* button = Get<Button>();
    return (!button || button->IsUsable()) && Hand::CanReach(Owner());
}

Ref<WayOn> WayOn::Open()
{
    for (WayOn& way : All<WayOn>())
        if (way.IsOn() && way.CanBeTapped())
            return &way;
    return {};
}
