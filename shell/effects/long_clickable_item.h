#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

/// Sits on a card of a list and reports taps to the list, at most one a second, because children tap repeatedly. Bind
/// the card's button to OnClick.
class LongClickableItem final : public Component {
public:
    struct IItemLongClickListener {
        virtual void OnItemLongClicked(LongClickableItem& item) = 0;
    };
    Ref<IItemLongClickListener> longClickListener;

    // what the card shows, for the listener
    ContentMetadata contentMetadata;
    BackendResponse::DeliverableDTO deliverableDTO;
    Ref<Object> cellViewHolder;
    bool _cardLockStatus = false;

    void OnClick();

    static constexpr float MIN_TIME_DIFF_BTW_CLICKS = 1; // seconds

private:
    double _lastClickedAt = -2 * MIN_TIME_DIFF_BTW_CLICKS; // the first tap of a run counts, too

    DESCRIBE(LongClickableItem, Component, OnClick)
};
