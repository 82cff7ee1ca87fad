#pragma once
#include "activities/page/common/shell/paged_activity.h"

namespace numbers {

/// Shows the page of the ball dispenser or of the rings, and ends the activity once the page is done.
class CountTemplate final : public PagedActivity {
public:
    void OnAllFinish() { Start(Finish()); }

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }
    Routine Finish();

    std::vector<Ref<Object>> Pages;

    DESCRIBE(CountTemplate, PagedActivity, Pages)
};

}
