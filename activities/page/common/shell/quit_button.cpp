#include "activities/page/common/shell/quit_button.h"
#include "engine/ui/button.h"

COMPONENT(QuitButton);

void QuitButton::OnEnable()
{
    _listening = IsPauseEnabled.Add(this, [this](bool isEnabled) { IsPauseEventInvoked(isEnabled); });
}

void QuitButton::OnDisable() { IsPauseEnabled.Remove(_listening); }

void QuitButton::IsPauseEventInvoked(bool isEnabled) { Get<Button>()->SetUsable(isEnabled); }
