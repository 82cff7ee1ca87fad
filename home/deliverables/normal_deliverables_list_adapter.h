#pragma once
#include "home/deliverables/deliverables_list_adapter.h"

/// A list of lessons and single contents, without books and worksheets. A tap on a lesson opens its path. A tap on any
/// other content plays it.
class NormalDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(NormalDeliverablesListAdapter, DeliverablesListAdapter)
};

/// A list of worksheets. When a child opens one, nothing is reported to the school.
class WorksheetDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(WorksheetDeliverablesListAdapter, DeliverablesListAdapter)
};
