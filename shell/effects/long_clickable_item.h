#pragma once
#include "backend/records/deliverables.h"
#include "core/vocabulary/content_metadata.h"
#include "engine/core.h"

/// Reports taps on a card to the list that contains the card. Despite the name, a short tap is enough. As children
/// often tap several times, it reports at most one tap a second. Bind the card's button to OnClick.
class LongClickableItem final : public Component {
public:
    struct IItemLongClickListener {
        virtual void OnItemLongClicked(LongClickableItem& item) = 0;
    };
    Ref<IItemLongClickListener> longClickListener;

    // What the card shows. The listener can read this.
    ContentMetadata contentMetadata;
    BackendResponse::DeliverableDTO deliverableDTO;
    Ref<Object> cellViewHolder;
    bool _cardLockStatus = false;

    void OnClick();

    static constexpr float MIN_TIME_DIFF_BTW_CLICKS = 1; // seconds

private:
    double _lastClickedAt = -2 * MIN_TIME_DIFF_BTW_CLICKS; // before the app's start, so that the first tap counts

    DESCRIBE(LongClickableItem, Component, OnClick)
};
