#pragma once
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

    enum Step { Right, Left, Jump, Over, Climb, Down, Nothing };
    static void Did(Step step); // counts if it is the one that is asked for
    static void NoteWell();     // as long as he is at one
    static float RoomToRun();   // who follows a hand is late, and would run into what it wants him to jump over

private:
    void OnStart() override { _instance = this; } // it runs every time
    void OnEnable() override;
    void OnFrame() override;
    void IOnRespawn() override;
    void StopWhoRunsTooLate();
    void WatchHero();
    bool Stands() const;
    bool IsAtLoss() const;
    bool HasFollowed();
    const WayAhead& Ahead();
    Step Needed();
    Step Chosen();
    void Show(Step step);
    void Say();

    std::vector<Ref<Object>> _hints;
    Step _shown = Nothing;
    std::array<double, Nothing> _said{};
    int _unheard = 0; // sentences since the last touch or key
    WayAhead _ahead;
    float _cameAt = 0, _fellAt = 0, _farthest = 0; // how far the hero was
    Point _movedTo;
    bool _isInAir = false;
    int _jumpsInVain = 0;
    double _came = 0, _led = -1, _leapt = -1, _atWell = -1, _looked = -1, _moved = 0,
           _gained = 0; // when it was so last

    DESCRIBE(AdventureTutorial, MiniGameTutorialManager, _hints)
};

}
