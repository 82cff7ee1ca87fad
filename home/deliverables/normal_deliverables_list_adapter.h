#pragma once
#include "home/deliverables/deliverables_list_adapter.h"

/// A list of lessons and other content, but not of books or worksheets. A tap on a lesson opens a screen with the
/// lesson's contents. A tap on any other card plays its content.
class NormalDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(NormalDeliverablesListAdapter, DeliverablesListAdapter)
};

/// A list of worksheets for practice. Unlike the base class, this list doesn't report opened worksheets to the school.
class WorksheetDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(WorksheetDeliverablesListAdapter, DeliverablesListAdapter)
};
