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

/// The letter or a picture on a page of the book. When the child touches it, it hops and speaks.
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

/// A book about several letters or a single one. When the child has tapped everything on a page, the next page opens. A
/// button opens the next page earlier.
class MagicalEbookManager final : public PageActivity {
public:
    void OnPressPage(); // called when the child presses the cover
    void LoadPage();
    void CheckWhetherToLoadNextPage();
    int CurrentStep() const override { return int(_pageNumber); }
    /// Points at the cover's edge while the book is closed, later at something that the child hasn't tapped yet.
    HintSequence GetHints() override;

private:
    void OnStart() override { PlayHintSoon(); }
    Routine TellTask() override { return _cover ? PageActivity::TellTask() : Tell(_pageTask); }

    Clip _pageTask;
    std::vector<Needed<Object>> _PagesPrefab;
    int _firstLetter = 1; // the letter on the first page: 1 for alif, 2 for ba, and so on
    Needed<Object> _cover, _book, _MagicalEbookMainPrefab;
    Ref<Object> _edge;
    Needed<Button> _nextButton;
    Needed<CubesManager> _cubes;
    Ref<Object> _CurrentPage;
    size_t _pageNumber = 0; // counted from 1; 0 while the book is closed
    bool isNextPageLoaded = false;

    DESCRIBE(MagicalEbookManager, PageActivity, _pageTask, _PagesPrefab, _firstLetter, _cover, _edge, _book,
             _MagicalEbookMainPrefab, _nextButton, _cubes, OnPressPage, LoadPage)
};

}
