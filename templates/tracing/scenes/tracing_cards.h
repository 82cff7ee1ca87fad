#pragma once
#include "activities/page/common/effects/on_drag_success_effect.h"
#include "activities/page/common/shell/page_stars.h"
#include "engine/scene/needed.h"
#include "templates/tracing/scenes/stroke_activity.h"

namespace tracing {

/// Shows one card after the other. The child traces the letter on the card. Then the letter disappears, and a picture
/// with its word appears.
class TracingCards_MGR final : public StrokeActivity {
public:
    void PlayWordVO();

private:
    void OnLetterDone() override;
    void OnFailure() override {} // does nothing: the cards don't show the stroke again after a mistake
    int StarOfCard() const;      // index of the star that lights up for the present card, or -1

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

    Needed<Object> _picture; // the picture and its first child object, the word, are transparent until ShowWord()
    Needed<Object> _letter;

    DESCRIBE(CardHolder, Component, _picture, _letter)
};

}
