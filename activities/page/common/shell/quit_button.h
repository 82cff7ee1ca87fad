#pragma once
#include "engine/core.h"

/// Beside a button that leaves the activity. It is greyed during the ending, so that no child loses its stars.
class QuitButton final : public Component {
public:
    static inline Event<bool> IsPauseEnabled; // reaches all that show
    void IsPauseEventInvoked(bool isEnabled);

private:
    void OnEnable() override;
    void OnDisable() override;

    uint32_t _listening = 0;

    DESCRIBE(QuitButton, Component)
};
