#pragma once
#include "engine/ui/ever_later.h"
#include "games/adventure/base/contract.h"
#include "games/adventure/play/way_ahead.h"
#include "games/host/controls/mini_game_tutorial_manager.h"
#include <array>

namespace adventure {

/// Hands on the pad, for a child who doesn't get on: they press what is needed where the hero stands. The first layout
/// begins with one button after the other.
class AdventureTutorial final : public MiniGameTutorialManager, public IListener {
public:
    AdventureTutorial() { IsDone = true; } // play goes on meanwhile, and so must the settings

    using enum adventure::Step;
    static void Did(Step step); // counts if it is the one that is asked for
    static void NoteWell();     // as long as he is at one
    static float RoomToRun();   // who follows a hand is late, and would run into what it wants him to jump over

private:
    void OnStart() override { _instance = this; } // it runs every time
    void OnEnable() override;
    void OnFrame() override;
    void IGameOver() override;
    void IOnRespawn() override;
    bool IsLed(bool needsMore);
    Step Needed();
    void Show(Step step);
    void Say();

    static constexpr double OnHisOwn = 4; // seconds
    std::vector<Ref<Object>> _hints;
    Step _shown = Nothing;
    WayAhead _ahead;
    Point _leftFrom;
    std::array<bool, size_t(Nothing)> _isKnown{}; // has been said
    EverLater _idle;
    Point _cameTo; // and stayed there
    float _fellAt = 0;
    double _came = 0, _led = -OnHisOwn, _atWell = -1; // when it was so last

    DESCRIBE(AdventureTutorial, MiniGameTutorialManager, _hints)
};

}
