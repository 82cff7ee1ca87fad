#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class ContentCircleForLesson;

/// One stretch of the path: the way from the card before, and a card above or below.
class ContentCircleController final : public Component {
public:
    /// The card for this content. The path winds: cards with an even index are above, the others below.
    ContentCircleForLesson& GetIcon(int index);

private:
    Needed<Object> _top_right_arrow, _bottom_right_arrow; // the way to the card above or below
    Ref<ContentCircleForLesson> _topIcon, _bottomIcon;
    std::vector<Ref<Object>> _scenery; // beside the path; each stretch shows one of these, in turn

    DESCRIBE(ContentCircleController, Component, _top_right_arrow, _bottom_right_arrow, _topIcon, _bottomIcon, _scenery)
};
