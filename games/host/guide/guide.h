#pragma once
#include "content/hints/way_on.h"
#include "engine/ui/ever_later.h"
#include "engine/ui/taps_in_vain.h"
#include <optional>

/// Put this on an object that shows the child during play what to do. Usually, the object is an animated hand.
class ShowsHow final : public Component {
public:
    /// A tap is right if it does what the hand shows. For each kind of hand, these taps are right:
    /// - Otherwise: none, because the hand shows another movement, such as a drag
    /// - TapsThere: taps near the hand
    /// - TapsThings: taps on objects that react to touches
    /// - TapsAnywhere: all taps
    enum Kind { Otherwise, TapsThere, TapsThings, TapsAnywhere };
    Kind _kind{}; // which taps are right; after three other taps, the class Guide helps the child

    DESCRIBE(ShowsHow, Component, _kind)
};
DESCRIBE_ENUM(ShowsHow::Kind, Otherwise, TapsThere, TapsThings, TapsAnywhere)

/// Put this on each hand of a game. It hides the hand while the game stands still, while a popup is open, and while the
/// Guide (the class that helps lost children) shows a hand of its own.
class ShowsAlone final : public Component {
    void OnCreate() override;
    void OnFrame() override;
    DESCRIBE(ShowsAlone, Component)
};

/// Returns true if the child has stopped playing: it has done nothing for a while, or its last three taps had no
/// effect. Returns false while the child is doing something with a finger or a key.
bool HasStopped();

/// Returns true as soon as HasStopped() does, and then until the child has made its next move. Use this for a hand
/// that must still help after a failed try, which doesn't count as a move. For `move`, pass a number that changes with
/// each move, such as the score.
///
/// Call this function in every frame in which the child can make a move. Otherwise the function may miss a change of
/// `move`.
bool HasStoppedAt(int move);

/// Call this in every frame in which it isn't the child's turn. Otherwise the time in which the child waits would count
/// as having stopped.
void ExpectNothing();

/// Shows the tutorial's hand again whenever the child has stopped playing. Put it on an object that is shown during
/// play. If your code has to find the next move before the hand can show it, don't use this component, but call
/// HasStoppedAt().
class ShowsAgain final : public Component {
public:
    Ref<Object> _hand;
    /// Which taps are right while no hand is shown. After three other taps, the Guide helps the child.
    ShowsHow::Kind _kind = ShowsHow::TapsAnywhere;

private:
    void OnFrame() override;

    bool _isShown = false;

    DESCRIBE(ShowsAgain, Component, _hand, _kind)
};

/// Helps the child in every game. If the child has tapped three times in vain, or done nothing for a while, the Guide
/// says again what the game is about. If there is a button that leads on, a hand points at it. Otherwise the game's own
/// hand shows what to do.
class Guide final : public Component {
public:
    bool _hasStopped = false;
    std::optional<int> _stoppedAt; // the `move` at which HasStoppedAt() has found that the child stopped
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
    // _lastSeen: when a hand or a button that leads on was last shown. _pressed: when a finger last came down. Both are
    // in real time, which goes on when the game is paused.
    double _lastSeen = 0, _pressed = 0;

    DESCRIBE(Guide, Component)
};
