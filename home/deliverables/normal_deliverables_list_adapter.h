#pragma once
#include "home/deliverables/deliverables_list_adapter.h"

/// A list without books and worksheets. A tap on a lesson opens its path; any other content starts to play.
class NormalDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(NormalDeliverablesListAdapter, DeliverablesListAdapter)
};

/// A list of nothing but worksheets. The school isn't told when one is opened.
class WorksheetDeliverablesListAdapter final : public DeliverablesListAdapter {
    void Open(DeliverableCard& card) override;

    DESCRIBE(WorksheetDeliverablesListAdapter, DeliverablesListAdapter)
};
