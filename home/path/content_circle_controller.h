#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class ContentCircleForLesson;

/// One part of the path: a card, and the line that leads to it from the previous card.
class ContentCircleController final : public Component {
public:
    /// Prepares this part of the path for content number `index`, and returns the part's card. The card is in the upper
    /// row of the path if `index` is even, and in the lower row if `index` is odd.
    ContentCircleForLesson& GetIcon(int index);

private:
    Needed<Object> _top_right_arrow, _bottom_right_arrow; // the lines to the upper and to the lower card
    Ref<ContentCircleForLesson> _topIcon, _bottomIcon;
    std::vector<Ref<Object>> _scenery; // pictures beside the path; only one is shown, depending on the card's index

    DESCRIBE(ContentCircleController, Component, _top_right_arrow, _bottom_right_arrow, _topIcon, _bottomIcon, _scenery)
};
