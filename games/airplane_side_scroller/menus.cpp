#include "core/extensions/collections.h"
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "games/airplane_side_scroller/side_flight_level.h"
#include <fmt/format.h>

namespace airplane_side_scroller {

// Menu components that the game in assets/ doesn't use. There, the popups of games/host appear instead.

/// Shows which goals the finished flight has met.
class SideFlightCompleteScreen final : public Component {
    void OnEnable() override
    {
        const int level = SideFlightGameController::instance()->_currentLvl;
        const LevelStars met = SideFlightGameController::GetLevelStars(level, true);
        const auto result = [](std::string_view what) { return GameStore::GetInt(CurrentResultKey(what)); };
        const auto goal = [&](std::string_view what) { return GameStore::GetInt(LevelKey(level, what)); };
        _levelText->SetText(fmt::format("Level {} Complete", level));
        Fill(0, met._time, GameStore::GetText(CurrentResultKey("niceTime")));
        Fill(1, met._stars, fmt::format("{} / {}", result("stars"), goal("starMax")));
        Fill(2, met._crash, fmt::format("{} / {}", result("crash") - 1, goal("crashMax")));
        Fill(3, met._all, fmt::format("{} / 3", met._time + met._stars + met._crash));
    }
    void Fill(size_t row, bool isMet, std::string_view text) const
    {
        _stars.at(row)->SetPicture(isMet ? _goldStar : _grayStar);
        _texts.at(row)->SetText(text);
    }
    Ref<Text> _levelText;
    std::vector<Ref<Image>> _stars; // time, stars, crashes, all
    std::vector<Ref<Text>> _texts;
    Picture _goldStar, _grayStar;

    DESCRIBE(SideFlightCompleteScreen, Component, _levelText, _stars, _texts, _goldStar, _grayStar)
};
COMPONENT(SideFlightCompleteScreen);

/// Darkens everything behind a menu. The fade takes the same time even if the game is slowed or paused.
class SideFlightGameOverlay final : public Component {
    void OnEnable() override { _goal = 0.25f; }
    void Disable() { _goal = 0; }
    void OnFrame() override
    {
        _fadeImage->SetOpacity(Towards(_fadeImage->Opacity(), _goal, Time::UnscaledFrame()));
        if (_goal == 0 && _fadeImage->Opacity() == 0)
            Hide();
    }
    Ref<Graphic> _fadeImage;
    float _goal = 0;

    DESCRIBE(SideFlightGameOverlay, Component, _fadeImage, Disable)
};
COMPONENT(SideFlightGameOverlay);

class SideFlightLevelButton final : public Component {
    void OnEnable() override
    {
        UpdateScore();
        After(0.02f, [this] { CheckIfUnlocked(); }); // after all buttons have counted their stars
    }
    void UpdateScore() const
    {
        _timeScore->SetText(GameStore::GetText(LevelKey(_levelToLoad, "niceTime"), NiceTime(0)));
        const LevelStars met = SideFlightGameController::GetLevelStars(_levelToLoad, false);
        const bool isGold[] = {met._time, met._stars, met._crash, met._all};
        for (size_t i = 0; i < _stars.size(); ++i)
            if (isGold[i])
                _stars.at(i)->SetPicture(_goldStar);
        _stars.at(_stars.size() - 1)->SetShown(met._all);
        GameStore::Set(LevelKey(_levelToLoad, "levelStars"), met._time + met._stars + met._crash + met._all);
    }
    void CheckIfUnlocked() const
    {
        const bool isOpen = SideFlightGameController::GetLevelStarCount() >= _unlockStars;
        _lock->SetShown(!isOpen);
        _open->SetShown(isOpen);
    }
    int _levelToLoad = 0, _unlockStars = 0;
    Ref<Object> _lock, _open;
    Ref<Text> _timeScore;
    std::vector<Ref<Image>> _stars; // time, stars, crashes, all
    Picture _goldStar;

    DESCRIBE(SideFlightLevelButton, Component, _levelToLoad, _unlockStars, _lock, _open, _timeScore, _stars, _goldStar)
};
COMPONENT(SideFlightLevelButton);

/// Changes the plane's look. There is one animator for each look; at first only the first one is on.
class SideFlightPlaneSelect final : public Component {
    void NextPlane() { ChangePlane(_iterator + 1); }
    void PrevPlane() { ChangePlane(_iterator - 1); }
    void ChangePlane(ptrdiff_t number)
    {
        _iterator = PlaceInTurn(_planeImages, number);
        Get<Image>()->SetPicture(_planeImages.at(_iterator));
        for (size_t i = 0; i < _planeAnimators.size(); ++i)
            _planeAnimators[i]->SwitchOn(i == _iterator);
    }
    std::vector<Ref<Animator>> _planeAnimators;
    std::vector<Picture> _planeImages;
    size_t _iterator = 0;

    DESCRIBE(SideFlightPlaneSelect, Component, _planeAnimators, _planeImages, NextPlane, PrevPlane)
};
COMPONENT(SideFlightPlaneSelect);

}
