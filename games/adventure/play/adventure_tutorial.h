#pragma once
#include "engine/ui/ever_later.h"
#include "games/adventure/base/contract.h"
#include "games/adventure/play/way_ahead.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include <array>

namespace adventure {

/// Helps a child who makes no progress: pictures of hands press the buttons on the screen that the hero needs at this
/// place. In the first layout (level), the hands begin by showing one button after the other.
class AdventureTutorial final : public MiniGameTutorialManager, public IListener {
public:
    /// While IsDone is false, the child can't play or open the settings. This tutorial helps during play, so IsDone is
    /// true from the start.
    AdventureTutorial() { IsDone = true; }

    using enum adventure::Step;
    static void Did(Step step); // call it when the hero has done a step; ignored unless the hands are showing that step
    static void NoteWell();     // call it while the hero is at a well that he has to go down
    /// Returns the distance to the place where the hero has to jump, or INFINITY if no hand is shown. AdventurePlayer
    /// doesn't let him run past this place, because a child who copies the hand presses the button too late.
    static float RoomToRun();

private:
    // Doesn't call the base class's OnStart, which treats the tutorial as finished if the child knows the game.
    void OnStart() override { _instance = this; }
    void OnEnable() override;
    void OnFrame() override;
    void IGameOver() override;
    void IOnRespawn() override;
    bool IsLed(bool needsMore);
    Step Needed();
    void Show(Step step);
    void Say();

    static constexpr double OnHisOwn = 4; // the hands disappear when the hero has needed no help for this many seconds
    std::vector<Ref<Object>> _hints;
    Step _shown = Nothing;
    WayAhead _ahead;
    Point _leftFrom;
    std::array<bool, size_t(Nothing)> _isKnown{}; // steps that the voice has explained already
    EverLater _idle;
    Point _cameTo; // the place where the hero last made progress
    float _fellAt = 0;
    // The times at which the hero last made progress, was helped, and was at a well.
    double _came = 0, _led = -OnHisOwn, _atWell = -1;

    DESCRIBE(AdventureTutorial, MiniGameTutorialManager, _hints)
};

}
