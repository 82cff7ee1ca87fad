#pragma once
#include "engine/core.h"

namespace match_kit {

/// The child's lives. Lost lives come back one by one, even while the app is closed. If the app is closed in the middle
/// of a level, the child loses a life.
class LivesSystem final : public Component {
public:
    static int Lives();
    void SetUp(int maxLives, int timeToNextLife);
    void CheckLives();
    void AddLife();
    void RemoveLife();

    // Raised every second while lives are missing. The values are the seconds until the next life comes back, and the
    // number of lives that the child has now.
    Event<int, int> onCountdownUpdated;
    Event<int> onCountdownFinished; // raised when a life has come back; the value is the new number of lives

private:
    void OnResume() override { CheckLives(); }
    void OnQuit() override;

    Name _playScreen; // the name of the object that is visible while a level is played
    int _most = 0, _period = 1;

    DESCRIBE(LivesSystem, Component, _playScreen)
};

}
