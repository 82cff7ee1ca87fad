#pragma once
#include "engine/scene/needed.h"
#include "games/hidden_objects/hog_hidden_object.h"
#include "games/host/controls/mini_game_tutorial_manager.h"

namespace engine {
class Animation;
class Image;
}
class Tally;

namespace hidden_objects {

class HOGGameController;

/// The tutorial. In each step, the child looks for one thing on a rug. A hand points at it, and no clock runs.
class HOGTutorialManager final : public MiniGameTutorialManager {
public:
    bool HasBegun() const { return CurrentTutorialCount > 0; }

private:
    void OnIncreaseCount() override;
    void OnCompleteTutorial() override;
    Needed<HOGGameController> _gameController;

    DESCRIBE(HOGTutorialManager, MiniGameTutorialManager, _gameController)
};

/// The game. Before the time is up, the child must find certain things on a rug that is full of other things.
class HOGGameController final : public Component {
public:
    void CreateLevel();
    void Error(); // called when the child taps something wrong: takes away some time
    void ChangeTimer(float seconds);
    void StartTimer() { isPaused = false; }
    void PauseTimer() { isPaused = true; }
    void ToggleOptions();
    void SayName() const;

    std::vector<HOGHiddenObject*> ToFind() const;
    float timeLeft = 30;
    int totalScore = 0;
    bool showIconsOnTop = true; // true: pictures show what to find; false: a line of text says it

private:
    void OnStart() override;
    void OnFrame() override;
    bool IsTutorial() const { return !_tutorialmanager->IsDone; }
    const Thing& Wanted() const { return _things->objectList.at(size_t(hiddenObjectIndex)); }

    int DrawCount();
    void LayDecoys();
    HOGHiddenObject& Lay(const Thing& thing, Point at);
    void ShowWanted();
    void UpdateFoundObjects(Point screen);
    void ShowHint();
    void UpdateTimer();
    void TimeUp();
    void Win();
    void NextRound();
    void ClearObjects();

    Needed<HOGTutorialManager> _tutorialmanager;
    Needed<Things> _things;
    Needed<Object> _thing, _area; // _thing is copied into _area for each thing on the rug
    Needed<Object> Hint, scoreBar, timeUpScreen, optionsScreen;
    Needed<Animation> clock;
    Needed<Text> TimerText, _findText, _roundScore;
    Needed<Tally> _score;
    std::vector<Ref<Image>> icons;

    // objectGap is the scale of the things on the rug. Smaller things also lie closer together. objectClickRadius is
    // how far from the middle of a thing the child may tap, in widths of that thing.
    float objectGap = 1, gapChange = 0.05f, gapMinimum = 0.2f, objectClickRadius = 1;
    // At the end of a round, all things fall off the screen. The fall speeds are in widths of `_thing` a second.
    Point hiddenObjectsRange{1, 3}, objectFallSpeedX{-2, 2}, objectFallSpeedY{3, 6}, objectRotateSpeed{-5, 5};
    float timeChange = 5, timeLoss = 1, hintTime = 5, nextRoundDelay = 4;
    int timeBonus = 100, timeBonusChange = 100;

    int hiddenObjectIndex = 0, _missing = 0, tempcount = 0, hintCount = 0;
    float hintTimeCount = 0;
    bool isPaused = true;

    DESCRIBE(HOGGameController, Component, _tutorialmanager, _things, _thing, _area, Hint, scoreBar, timeUpScreen,
             optionsScreen, clock, TimerText, _findText, _roundScore, _score, icons, showIconsOnTop, objectGap,
             gapChange, gapMinimum, objectClickRadius, hiddenObjectsRange, objectFallSpeedX, objectFallSpeedY,
             objectRotateSpeed, timeLeft, timeChange, timeLoss, hintTime, nextRoundDelay, timeBonus, timeBonusChange,
             Error, ChangeTimer, StartTimer, PauseTimer, ToggleOptions, SayName)
};

}
