#include "engine/ui/button.h"

namespace engine {

COMPONENT(Button);

void Button::Click() { _click.Raise(); }

void Button::HearClick(const PointerEvent&)
{
    if (IsUsable())
        Click();
}

}
