#pragma once
#include "home/deliverables/deliverables_list_adapter.h"

/// A list without books and worksheets: what is no lesson is played at once.
class NormalDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(NormalDeliverablesListAdapter, DeliverablesListAdapter)
};

/// A list of nothing but worksheets. The school isn't told when one is opened.
class WorksheetDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(WorksheetDeliverablesListAdapter, DeliverablesListAdapter)
};
