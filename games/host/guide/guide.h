#pragma once
#include "content/hints/way_on.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"
#include <optional>

/// Marks the hand, or anything else, that shows the child during play what to do.
class ShowsHow final : public Component {
public:
    /// Which taps do what the hand shows: none, those near the hand, those on things that take touches, or all.
    enum Kind { Otherwise, TapsThere, TapsThings, TapsAnywhere };
    Kind _kind{}; // all other taps are in vain

    DESCRIBE(ShowsHow, Component, _kind)
};
DESCRIBE_ENUM(ShowsHow::Kind, Otherwise, TapsThere, TapsThings, TapsAnywhere)

/// Hides its hand while the game stands still, a popup is open, or the Guide (see below) shows a hand of its own. Put
/// it on each hand of a game.
class ShowsAlone final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    DESCRIBE(ShowsAlone, Component)
};

/// True if the child has done nothing for a while during play, or only taps where it should drag. False while it
/// touches anything.
bool HasStopped();

/// Like HasStopped(), but stays true until the child has made its move, so that the hand comes back after each failed
/// try. Pass a number that changes with each move, such as the moves made so far or the score. Call it from the first
/// move of a round on. Otherwise it may still remember the same number from the round before.
bool HasStoppedAt(int move);

/// Call it in every frame in which it isn't the child's turn, so that waiting doesn't count as having stopped.
void ExpectNothing();

/// Shows the tutorial's hand again whenever the child has stopped playing. Put it on something that is there during
/// play. A hand that must first find the next move asks HasStopped() itself.
class ShowsAgain final : public Component {
public:
    Ref<Object> _hand;
    ShowsHow::Kind _kind = ShowsHow::TapsAnywhere; // which taps aren't in vain while no hand is shown

private:
    void OnFrame() override;

    bool _isShown = false;

    DESCRIBE(ShowsAgain, Component, _hand, _kind)
};

/// Part of every game. A child who has tapped three times in vain, or done nothing for a while, hears again what the
/// game is about, and a hand comes to the button that leads on. If there is no such button, the game's own hand shows
/// what to do.
class Guide final : public Component {
public:
    bool _hasStopped = false;
    std::optional<int> _stoppedAt; // the move that the hand shows
    EverLater _idle;
    Ref<Object> _hand; // points at the button that leads on

private:
    void OnStart() override;
    void OnFrame() override;
    void LookForHelp();
    void BeginAnew(EverLater idle = {});
    bool IsInVain() const;
    void Help();
    Ref<WayOn> FindForgottenWay() const;

    Ref<WayOn> _way;       // the button that leads on, until the child has pressed it
    Ref<ShowsHow> _lesson; // the game's own hand, if there is no such button
    TapsInVain _taps;
    double _lastSeen = 0, _pressed = 0; // real time

    DESCRIBE(Guide, Component)
};
