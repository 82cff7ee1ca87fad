#pragma once
#include "activities/page/common/effects/on_drag_success_effect.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "templates/tracing/scenes/stroke_activity.h"

namespace tracing {

/// Cards whose letter, once traced, turns into the picture of a word.
class TracingCards_MGR final : public StrokeActivity {
public:
    void PlayWordVO();

private:
    void OnLetterDone() override;
    void OnFailure() override {} // no hand shows the way again
    int StarOfCard() const;      // the star that the present card lights; -1: none

    std::vector<Clip> _wordsVO;
    Ref<OnDragSuccessEffect> _finishEffect;
    Ref<PageStars> _stars;
    bool _IsMultiPages = false;

    DESCRIBE(TracingCards_MGR, StrokeActivity, _wordsVO, _finishEffect, _stars, _IsMultiPages)
};

class CardHolder final : public Component {
public:
    void ShowWord() { Start(FadeIn()); }

private:
    Routine FadeIn();

    Needed<Object> _picture; // transparent at first, like its first child
    Needed<Object> _letter;

    DESCRIBE(CardHolder, Component, _picture, _letter)
};

}
