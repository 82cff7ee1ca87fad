#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

class ContentCircleForLesson;

/// One part of the path: a card, and the line that leads to it from the previous card.
class ContentCircleController final : public Component {
public:
    /// Returns the card for content number `index`. The path has two rows: cards with an even index are in the upper
    /// row, and cards with an odd index in the lower row.
    ContentCircleForLesson& GetIcon(int index);

private:
    Needed<Object> _top_right_arrow, _bottom_right_arrow; // the lines to the upper and to the lower card
    Ref<ContentCircleForLesson> _topIcon, _bottomIcon;
    std::vector<Ref<Object>> _scenery; // pictures beside the path; only one is shown, depending on the card's index

    DESCRIBE(ContentCircleController, Component, _top_right_arrow, _bottom_right_arrow, _topIcon, _bottomIcon, _scenery)
};
