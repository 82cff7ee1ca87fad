#pragma once
#include "engine/scene/needed.h"
#include "games/car_racing/ai_driving.h"
#include "games/car_racing/controls.h"
#include "games/car_racing/hud.h"
#include "games/host/controls/mini_game_tutorial_manager.h"

namespace CarGame {

/// The car that the child chose last; the menu comes back with it after each race.
struct Selection {
    Ref<Object> selectedCar;
    int selectedCarIndex = 0;
};
inline ThisSitting<Selection> GlobalData;

/// One race on one track, from the countdown to the host's popup.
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

/// Ranks the cars by their laps and their nearest waypoints. Equal ones share the better place.
class RacePositionManager final : public Component {
    void OnFrame() override;
    Needed<WaypointManager> _trackPathHolder;

    DESCRIBE(RacePositionManager, Component, _trackPathHolder)
};

/// Shows a new child the pedal. It decides as soon as it is made, so that one who knows it never sees the hints.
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
