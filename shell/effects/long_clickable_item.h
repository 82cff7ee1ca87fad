#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

/// Reports taps on a card to the list that the card is in. It reports at most one a second, as children tap repeatedly.
/// Bind the card's button to OnClick.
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
    double _lastClickedAt = -2 * MIN_TIME_DIFF_BTW_CLICKS; // so that a tap in the app's first second counts, too

    DESCRIBE(LongClickableItem, Component, OnClick)
};
