#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/checks_itself.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Animator;
}

namespace stories {

/// Belongs on the activity's outermost object, which contains the screens, and ends the activity for all of them.
class DirectionsActivity final : public PageActivity {
    DESCRIBE(DirectionsActivity, PageActivity)
};

/// A screen that shows its arrows one at a time. The cat appears where the tapped arrow points. The outdoor screen
/// leads on to the indoor one.
class ArrowScreen : public Component, public ChecksItself {
public:
    virtual void SetCatObject(Ref<Object> cat) = 0;
    virtual void SwitchScreen() = 0;

protected:
    void OnStart() override { Start(StartIntroVo()); }
    virtual void SetNextArrow(); // after the last arrow of the last screen, the activity is won
    bool HasArrow() const { return _count < int(_directionArrows.size()); }
    /// True at the arrow where a second cat, _hideCat, appears.
    bool HasSecondCat() const { return _count == 3 && !_islastScene; }
    void ShowCat(Ref<Object> cat); // replaces the previous cat, with its sound
    Routine GoOut(float delay);

    std::vector<Clip> _introVOs, _directionVOs;
    std::vector<Needed<Object>> _directionArrows;
    Ref<Object> _hideCat, _goOutDest;
    Clip _whoopSfx;
    Ref<Object> _cat;
    int _count = -1; // the arrow shown last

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

/// Announces each arrow. The cat stays until the next one.
class DirectionsTemplate final : public ArrowScreen {
public:
    void SetCatObject(Ref<Object> cat) override;
    void SwitchScreen() override;

private:
    void SetNextArrow() override;
    Routine PlayVo();

    DESCRIBE(DirectionsTemplate, ArrowScreen)
};

/// Shows the arrows without a word. The cat leaves by itself.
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

/// The cat appears in one place after another, and the child taps the arrow that points there.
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
    std::vector<Clip> _introVOs; // the first cat appears with the fourth line
    std::vector<Needed<Object>> _cats, _directionArrows;
    Needed<Object> _catGoIn, _goInDest;
    Needed<Object> _recordingImage; // around the arrows; shakes after a wrong answer
    int _count = -1;                // the cat that is shown

    DESCRIBE(DirectionsTemplate_Selection, PageActivity, _whereIsTheCatVo, _whoopSfx, _lastRecorded, _introVOs, _cats,
             _directionArrows, _catGoIn, _goInDest, _recordingImage, SetNextCat, PlayBackAudio)
};
}
