#pragma once
#include "engine/core.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Beside a speaker that has said what a popup, a sign or a button is about. Who can't read it, and does nothing or
/// taps in vain, hears it again, and sees where to tap.
class SaysAgain final : public Component {
private:
    void OnEnable() override;
    void OnFocus(bool) override { OnEnable(); } // perhaps the next morning
    void OnFrame() override;
    bool IsCovered() const;

    Ref<Object> _there;   // of several buttons the one by which nothing is lost
    float _patience = 10; // seconds; each time it doubles
    Ref<Object> _hand;
    EverLater _idle;
    TapsInVain _taps;

    DESCRIBE(SaysAgain, Component, _there, _patience)
};
