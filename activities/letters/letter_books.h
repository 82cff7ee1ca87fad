#pragma once
#include "activities/page/common/shell/page_activity.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/ui/pointer.h"

namespace engine {
class Button;
}

namespace letters {

class CubesManager;

/// The letter or a picture on a page: it hops and speaks when touched.
class OnPressCharacters final : public Component, public HearsDown {
public:
    void HearDown(const PointerEvent&) override;

    Clip _clip;
    bool isTappedOnce = false;

private:
    Routine BounceEffectForTheCharacters();

    bool _isAnimationStarted = false;

    DESCRIBE(OnPressCharacters, Component, _clip)
};

/// A book of letters, or of a single one. A page turns when everything on it has been tapped. With a button, the child
/// can turn it sooner.
class MagicalEbookManager final : public PageActivity {
public:
    void OnPressPage(); // when the cover is pressed
    void LoadPage();
    void CheckWhetherToLoadNextPage();
    int CurrentStep() const override { return int(_pageNumber); }
    HintSequence GetHints() override; // points at the cover's edge, later at what hasn't been tapped yet

private:
    void OnStart() override { PlayHintSoon(); }
    Routine TellTask() override { return _cover ? PageActivity::TellTask() : Tell(_pageTask); }

    Clip _pageTask;
    std::vector<Needed<Object>> _PagesPrefab;
    int _firstLetter = 1; // its place in the alphabet
    Needed<Object> _cover, _book, _MagicalEbookMainPrefab;
    Ref<Object> _edge;
    Needed<Button> _nextButton;
    Needed<CubesManager> _cubes;
    Ref<Object> _CurrentPage;
    size_t _pageNumber = 0; // counted from 1; 0 while the cover is there
    bool isNextPageLoaded = false;

    DESCRIBE(MagicalEbookManager, PageActivity, _pageTask, _PagesPrefab, _firstLetter, _cover, _edge, _book,
             _MagicalEbookMainPrefab, _nextButton, _cubes, OnPressPage, LoadPage)
};

}
