#include "shell/header/back_key.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"

COMPONENT(BackKey);

bool BackKey::HearBack()
{
    auto button = Get<Button>();
    const bool canBePressed = button->IsUsable() && Hand::CanReach(Owner());
    if (canBePressed)
        button->Click();
    return canBePressed;
}
