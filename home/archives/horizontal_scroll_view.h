#pragma once
#include "home/archives/horizontal_cards.h"

namespace student::archives {

/// Cards that lie where the child left them, also after the app was closed.
class HorizontalScrollView final : public HorizontalCards {
public:
    double GetNormalizedScrollPos() const; // 0: the first card
    void SetNormalizedScrollPos();         // keeps where the list is now

private:
    std::string PlayTypeOf(const LongClickableItem&) const override { return "Freeplay"; }
    void OnEnable() override;
    void CountChanged() override;

    uint32_t _dragEnded = 0;

    DESCRIBE(HorizontalScrollView, HorizontalCards)
};

}
