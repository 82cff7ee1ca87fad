#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace under_water {

class BubbleGenerator;

/// Something on the sea floor that speaks when the child touches it for the first time. If it is a thing that the child
/// has to find, it then counts as found. It ignores touches while another voice speaks.
class OnPressUnderWaterObjects final : public Component, public HearsDown {
public:
    void HearDown(const PointerEvent&) override;

    bool isObjectClicked = false;

private:
    Clip _voice;

    DESCRIBE(OnPressUnderWaterObjects, Component, _voice)
};

/// An activity in which the child finds hidden things on the sea floor.
class UnderWaterGameManager final : public PageActivity {
public:
    bool CountIfHidden(const OnPressUnderWaterObjects& thing);
    void OnPressResetButton();
    int FoundCount() const { return _found; }
    /// Returns a hint that points at one of the hidden things. Each is hidden behind a cover, such as a plant. The
    /// covers wiggle in turn, and the hint points at the thing behind the cover that wiggled last.
    HintSequence GetHints() override;

private:
    void FindMistakes(std::vector<std::string>& mistakes) const override;
    void OnStart() override;
    void OnFrame() override;
    Routine WiggleInTurn();
    void Splash();
    void AwardStar();

    std::vector<Needed<OnPressUnderWaterObjects>> hiddenObjects;
    std::vector<Ref<Object>> _covers; // the first cover hides the first of hiddenObjects, and so on
    size_t _wiggling = 0;
    int _currentLevel = 4; // the level is the number of things that the child has to find
    Needed<PageStars> Star;
    Ref<BubbleGenerator> _bubbles;
    Clip InitialNarration, WaterSplash;
    double _nextBubbles = 0;
    int _found = 0;
    Ref<Job> _win;

    DESCRIBE(UnderWaterGameManager, PageActivity, hiddenObjects, _covers, _currentLevel, Star, _bubbles,
             InitialNarration, WaterSplash, OnPressResetButton, Splash)
};

/// A fish that swims back and forth. It turns round when it is a screen's width away from the place where it began. In
/// its picture the fish must look to the left.
class FishController final : public Component {
    void OnStart() override { Start(MoveFish()); }
    Routine MoveFish();

    float _speed = 150;
    bool _beginsToTheRight = false;

    DESCRIBE(FishController, Component, _speed, _beginsToTheRight)
};

}
