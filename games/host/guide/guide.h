#pragma once
#include "content/hints/way_on.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"
#include <optional>

/// On a hand, or whatever else shows in play what to do.
class ShowsHow final : public Component {
public:
    enum Kind { Otherwise, TapsThere, TapsThings, TapsAnywhere };
    Kind _kind{}; // what it shows a finger do: taps are in vain, but not these

    DESCRIBE(ShowsHow, Component, _kind)
};
DESCRIBE_ENUM(ShowsHow::Kind, Otherwise, TapsThere, TapsThings, TapsAnywhere)

/// On each hand of a game: nobody sees it while it stands still with the game, nor beside the hand of a popup or the
/// guide.
class ShowsAlone final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    DESCRIBE(ShowsAlone, Component)
};

/// The child plays, but has done nothing for a while, or only taps where it should drag. Not while it touches anything.
bool HasStopped();

/// The same, and from then on until it has made that move: its hand comes back after each try. Ask also before the
/// first move, else one that is made again after a restart counts as still to be made.
bool HasStoppedAt(int move);

/// In every frame in which it is somebody else's turn: the child does nothing, but hasn't stopped.
void ExpectNothing();

/// On what is there while the child plays: the hand of the first steps comes back whenever the child has stopped. One
/// that must first find the next move asks HasStopped() itself.
class ShowsAgain final : public Component {
public:
    Ref<Object> _hand;
    ShowsHow::Kind _kind = ShowsHow::TapsAnywhere; // as above, while no hand shows

private:
    void OnFrame() override;

    bool _isShown = false;

    DESCRIBE(ShowsAgain, Component, _hand, _kind)
};

/// Beside every game. Whoever has tapped three times in vain, or done nothing for a while, hears again what the game is
/// about, and a hand comes to the button that leads on. Where there is none, the game's own hand shows what to do.
class Guide final : public Component {
public:
    bool _hasStopped = false;
    std::optional<int> _stoppedAt; // the move that is shown
    EverLater _idle;
    Ref<Object> _hand; // on the way

private:
    void OnStart() override;
    void OnFrame() override;
    void LookForHelp();
    void BeginAnew(EverLater idle = {});
    bool IsInVain() const;
    void Help();
    Ref<WayOn> FindForgottenWay() const;

    Ref<WayOn> _way;       // who has pressed it knows it
    Ref<ShowsHow> _lesson; // if there is no such way
    TapsInVain _taps;
    double _lastSeen = 0, _pressed = 0; // real time

    DESCRIBE(Guide, Component)
};
