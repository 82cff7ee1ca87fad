#pragma once
#include "engine/core.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"

/// Helps a child who doesn't know what to do. Put this component on the same object as a Speaker that gives an
/// instruction, for example on a popup. If the child does nothing for a while, or keeps tapping where nothing happens,
/// the Speaker repeats the instruction, and a picture of a hand shows where to tap.
class SaysAgain final : public Component {
private:
    void OnEnable() override;
    void OnFocus(bool) override { OnEnable(); } // starts the wait again, as the child may have been away
    void OnFrame() override;
    bool IsCovered() const;

    Ref<Object> _there;   // the hand points at this object; never choose a button that deletes the child's work
    float _patience = 10; // seconds; the wait doubles each time
    Ref<Object> _hand;
    EverLater _idle;
    TapsInVain _taps;

    DESCRIBE(SaysAgain, Component, _there, _patience)
};
