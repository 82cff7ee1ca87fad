#pragma once
#include "engine/core.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Sits beside a speaker that has said what a popup, a sign or a button is about. If the child then does nothing or
/// taps in vain, it says that again and shows where to tap.
class SaysAgain final : public Component {
private:
    void OnEnable() override;
    void OnFocus(bool) override { OnEnable(); } // the app may have been away until the next morning
    void OnFrame() override;
    bool IsCovered() const;

    Ref<Object> _there;   // where to tap; if there are several buttons, the one that loses no work
    float _patience = 10; // seconds; each time it doubles
    Ref<Object> _hand;
    EverLater _idle;
    TapsInVain _taps;

    DESCRIBE(SaysAgain, Component, _there, _patience)
};
