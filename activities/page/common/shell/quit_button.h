#pragma once
#include "engine/core.h"

/// For a button with which the child leaves the activity. Once the activity has been won, the button is grey, so that
/// no child leaves before getting the stars. Put this component on the button's object.
class QuitButton final : public Component {
public:
    /// All visible quit buttons listen to this event. IsPauseEnabled.Raise(false) greys them out, and Raise(true)
    /// enables them again.
    static inline Event<bool> IsPauseEnabled;
    void IsPauseEventInvoked(bool isEnabled);

private:
    void OnEnable() override;
    void OnDisable() override;

    uint32_t _listening = 0;

    DESCRIBE(QuitButton, Component)
};
