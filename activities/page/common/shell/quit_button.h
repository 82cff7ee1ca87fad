#pragma once
#include "engine/core.h"

/// Belongs on the object of a button that leaves the activity. Greys the button out during the ending, so that no child
/// leaves before it has its stars.
class QuitButton final : public Component {
public:
    static inline Event<bool> IsPauseEnabled; // raise it with false to grey out all quit buttons that are shown
    void IsPauseEventInvoked(bool isEnabled);

private:
    void OnEnable() override;
    void OnDisable() override;

    uint32_t _listening = 0;

    DESCRIBE(QuitButton, Component)
};
