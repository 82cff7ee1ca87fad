#pragma once
#include "activities/page/common/shell/paged_activity.h"

namespace numbers {

/// The manager of two counting activities: the ball dispenser and the stacking of rings. It shows the page and ends the
/// activity when the page is done.
class CountTemplate final : public PagedActivity {
public:
    void OnAllFinish() { Start(Finish()); } // the page calls this when it is done

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }
    Routine Finish();

    std::vector<Ref<Object>> Pages;

    DESCRIBE(CountTemplate, PagedActivity, Pages)
};

}
