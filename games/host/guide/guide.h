#pragma once
#include "content/hints/taps_in_vain.h"
#include "content/hints/way_on.h"

/// On a hand, or whatever else shows in play what to do.
class ShowsHow final : public Component {
public:
    enum Kind { Otherwise, TapsThere, TapsThings, TapsAnywhere };
    Kind _kind{}; // what it shows a finger do: taps are in vain, but not these

    DESCRIBE(ShowsHow, Component, _kind)
};
DESCRIBE_ENUM(ShowsHow::Kind, Otherwise, TapsThere, TapsThings, TapsAnywhere)

/// Beside every game. Whoever has tapped three times in vain, or done nothing for a while, hears again what the game is
/// about, and a hand comes to the button that leads on. Where there is none, the game's own hand shows what to do.
class Guide final : public Component {
private:
    void OnStart() override;
    void OnFrame() override;
    void LookForHelp();
    void BeginAnew();
    bool IsInVain() const;
    void Help();

    Ref<WayOn> _way;       // who has pressed it knows it
    Ref<ShowsHow> _lesson; // if there is no such way
    Ref<Object> _hand;     // on the way
    TapsInVain _taps;
    int _timesHelped = 0;
    double _lastSeen = 0, _idleSince = 0, _lostFrom = 0, _pressed = 0; // real time

    DESCRIBE(Guide, Component)
};
