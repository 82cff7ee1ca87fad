#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

namespace stories {

/// The manager of an activity that consists of several ArrowScreens. Put this component on the activity's outermost
/// object, which contains the screens.
class DirectionsActivity final : public PageActivity {
    DESCRIBE(DirectionsActivity, PageActivity)
};

/// Base of screens that show one arrow at a time. The child taps the arrow, and a cat appears where the arrow points.
/// There are two screens: the cat goes from the outdoor screen to the indoor one.
class ArrowScreen : public Component, public ChecksItself {
public:
    virtual void SetCatObject(Ref<Object> cat) = 0; // called when the child taps an arrow; shows this cat
    virtual void SwitchScreen() = 0;                // lets the cat run indoors, then opens the indoor screen

protected:
    void OnStart() override { Start(StartIntroVo()); }
    virtual void SetNextArrow(); // after the last arrow of the last screen, shows the win screen
    bool HasArrow() const { return _count < int(_directionArrows.size()); }
    /// Returns true at the fourth arrow of the outdoor screen. There a second cat comes out of hiding: _hideCat.
    bool HasSecondCat() const { return _count == 3 && !_islastScene; }
    void ShowCat(Ref<Object> cat); // hides the previous cat, shows this one, and plays the sound for it
    Routine GoOut(float delay);

    std::vector<Clip> _introVOs, _directionVOs;
    std::vector<Needed<Object>> _directionArrows;
    Ref<Object> _hideCat, _goOutDest;
    Clip _whoopSfx;
    Ref<Object> _cat;
    int _count = -1; // index of the arrow that was shown last

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    Routine StartIntroVo();

    Ref<Object> _insideScreen, _dust;
    Ref<Animator> _doorWindow;
    Clip _bigwhoopSfx;
    bool _islastScene = false;

    DESCRIBE(ArrowScreen, Component, _introVOs, _directionVOs, _directionArrows, _hideCat, _goOutDest, _whoopSfx,
             _insideScreen, _dust, _doorWindow, _bigwhoopSfx, _islastScene, SetCatObject, SwitchScreen)
};

/// A screen on which a voice asks the child to tap each new arrow. The cat stays until the next arrow appears.
class DirectionsTemplate final : public ArrowScreen {
public:
    void SetCatObject(Ref<Object> cat) override;
    void SwitchScreen() override;

private:
    void SetNextArrow() override;
    Routine PlayVo();

    DESCRIBE(DirectionsTemplate, ArrowScreen)
};

/// A screen on which no voice asks the child to tap the arrows. The cat disappears after a while.
class DirectionsTemplate_Free final : public ArrowScreen {
public:
    void SetCatObject(Ref<Object> cat) override;
    void SwitchScreen() override;

private:
    Routine PlayVo();
    Routine ShowLastCat();

    Needed<Object> _readyToGoCat;
    Ref<Object> _outsideCat;

    DESCRIBE(DirectionsTemplate_Free, ArrowScreen, _readyToGoCat, _outsideCat)
};

/// The cat appears in one place after another. The child taps the arrow that points to the cat.
class DirectionsTemplate_Selection final : public PageActivity {
public:
    void SetNextCat(int arrow);
    void PlayBackAudio();
    int CurrentStep() const override { return _count; }
    HintSequence GetHints() override;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override { Start(StartIntroVo()); }
    Routine StartIntroVo();
    void GenerateCat();
    void LetArrowsBeTapped(bool may) const;

    Clip _whereIsTheCatVo, _whoopSfx, _lastRecorded;
    std::vector<Clip> _introVOs; // the introduction; when its fourth line begins, the first cat appears
    std::vector<Needed<Object>> _cats, _directionArrows;
    Needed<Object> _catGoIn, _goInDest;
    Needed<Object> _recordingImage; // the frame around the arrows; it shakes after a wrong answer
    int _count = -1;                // index of the cat that is visible now

    DESCRIBE(DirectionsTemplate_Selection, PageActivity, _whereIsTheCatVo, _whoopSfx, _lastRecorded, _introVOs, _cats,
             _directionArrows, _catGoIn, _goInDest, _recordingImage, SetNextCat, PlayBackAudio)
};
}
