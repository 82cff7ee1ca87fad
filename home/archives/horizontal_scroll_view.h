#pragma once
#include "home/archives/horizontal_cards.h"

namespace student::archives {

/// A list of cards that stays where the child has scrolled it, even after the app was closed.
class HorizontalScrollView final : public HorizontalCards {
public:
    double GetNormalizedScrollPos() const; // the stored position, from 0 (the first card) to 1
    void SetNormalizedScrollPos();         // stores the present position

private:
    std::string PlayTypeOf(const LongClickableItem&) const override { return "Freeplay"; }
    void OnEnable() override;
    void CountChanged() override;

    uint32_t _dragEnded = 0;

    DESCRIBE(HorizontalScrollView, HorizontalCards)
};

}
