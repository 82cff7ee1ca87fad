#pragma once
#include "engine/ui/ever_later.h"
#include "games/adventure/base/contract.h"
#include "games/adventure/play/way_ahead.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include <array>

namespace adventure {

/// Helps a child who makes no progress: hands on the pad press the buttons that the hero needs at this place. In the
/// first layout (level), they begin by showing one button after the other.
class AdventureTutorial final : public MiniGameTutorialManager, public IListener {
public:
    AdventureTutorial() { IsDone = true; } // play goes on during the tutorial, and the settings must stay usable

    using enum adventure::Step;
    static void Did(Step step); // call it for each step that the hero does; only the step shown now counts
    static void NoteWell();     // call it while the hero is at a well through which the way goes on
    static float RoomToRun();   // how far the hero may run before he has to jump; INFINITY if no hand leads him

private:
    void OnStart() override { _instance = this; } // unlike other tutorials, runs even for a child who knows the game
    void OnEnable() override;
    void OnFrame() override;
    void IGameOver() override;
    void IOnRespawn() override;
    bool IsLed(bool needsMore);
    Step Needed();
    void Show(Step step);
    void Say();

    static constexpr double OnHisOwn = 4; // the hands stop after so many seconds in which the hero needed no help
    std::vector<Ref<Object>> _hints;
    Step _shown = Nothing;
    WayAhead _ahead;
    Point _leftFrom;
    std::array<bool, size_t(Nothing)> _isKnown{}; // steps whose words the child has heard
    EverLater _idle;
    Point _cameTo; // where the hero last made progress; _came is when
    float _fellAt = 0;
    double _came = 0, _led = -OnHisOwn, _atWell = -1; // when he last made progress, was led, and was at a well

    DESCRIBE(AdventureTutorial, MiniGameTutorialManager, _hints)
};

}
