#pragma once
#include "engine/core.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Put this on the object of a Speaker that says what a popup, a sign or a button is about. If the child then does
/// nothing, or taps where nothing happens, the Speaker says its text again, and a picture of a hand shows where to tap.
class SaysAgain final : public Component {
private:
    void OnEnable() override;
    void OnFocus(bool) override { OnEnable(); } // starts the wait again, as the child may have been away
    void OnFrame() override;
    bool IsCovered() const;

    Ref<Object> _there;   // where the hand shows; if there are several buttons, choose one that loses no work
    float _patience = 10; // seconds; the wait doubles each time
    Ref<Object> _hand;
    EverLater _idle;
    TapsInVain _taps;

    DESCRIBE(SaysAgain, Component, _there, _patience)
};
