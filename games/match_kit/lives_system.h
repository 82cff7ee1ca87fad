#pragma once
#include "engine/core.h"

namespace match_kit {

/// Lives that come back one by one, also while the app is closed. Closing it in the middle of a level costs one.
class LivesSystem final : public Component {
public:
    static int Lives();
    void SetUp(int maxLives, int timeToNextLife);
    void CheckLives();
    void AddLife();
    void RemoveLife();

    Event<int, int> onCountdownUpdated; // seconds left, lives
    Event<int> onCountdownFinished;     // the lives that the child has now

private:
    void OnResume() override { CheckLives(); }
    void OnQuit() override;

    Name _playScreen; // the object that shows while a level is played
    int _most = 0, _period = 1;

    DESCRIBE(LivesSystem, Component, _playScreen)
};

}
