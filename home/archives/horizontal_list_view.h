#pragma once
#include "home/archives/horizontal_cards.h"

namespace student::archives {

/// The cards of one row in a long list of rows.
class HorizontalListView final : public HorizontalCards {
    std::string PlayTypeOf(const LongClickableItem& item) const override;

    DESCRIBE(HorizontalListView, HorizontalCards)
};

}
