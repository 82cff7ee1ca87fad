#pragma once
#include "engine/scene/needed.h"
#include "games/car_racing/ai_driving.h"
#include "games/car_racing/controls.h"
#include "games/car_racing/hud.h"
#include "games/host/controls/mini_game_tutorial_manager.h"

namespace CarGame {

/// The car that the child chose last. The menu shows it again after each race.
struct Selection {
    Ref<Object> selectedCar;
    int selectedCarIndex = 0;
};
inline ThisSitting<Selection> GlobalData;

/// One race on one track, from the countdown to the popup with the result.
class GameManager final : public Singleton<GameManager> {
public:
    void DoLapComplete(const CarController& car, int lap);
    void PlayCollectSound() const;

    Needed<HUD_Manager> hudManager;
    Ref<CarController> player;
    std::vector<Ref<CarController>> carsInRace;
    int totalLaps = 4;
    bool isGameInPlay = false, isRaceOver = false;

private:
    void OnCreate() override;
    void OnStart() override;
    void OnPhysicsStep() override;
    void AllLapsComplete();

    Ref<Object> _playerStartPosition;
    Clip _collectSound, _lapCompleteSound;

    DESCRIBE(GameManager, Singleton<GameManager>, hudManager, player, totalLaps, _playerStartPosition, _collectSound,
             _lapCompleteSound)
};

/// Finds out each car's rank in the race from its laps and its nearest waypoint. Cars that are equally far have the
/// same rank: two cars in the lead are both first.
class RacePositionManager final : public Component {
    void OnFrame() override;
    Needed<WaypointManager> _trackPathHolder;

    DESCRIBE(RacePositionManager, Component, _trackPathHolder)
};

/// Shows a hand on the gas pedal to a child who is new to the game. For any other child, OnCreate starts the tutorial's
/// countdown at once. OnStart is empty, because the base class's OnStart would start this countdown again.
class UCGTutorialManager final : public MiniGameTutorialManager {
public:
    static inline Ref<UCGTutorialManager> _Myinstance;

private:
    void OnCreate() override;
    void OnStart() override {}
    void OnFrame() override;

    DESCRIBE(UCGTutorialManager, MiniGameTutorialManager)
};

}
