#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/page_stars.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"

namespace tall_short {

class TallShortPage final : public ActivityPage {
    DESCRIBE(TallShortPage, ActivityPage)
};

/// On each page the child measures things with sticks on rulers, and earns a star.
class TallShort_template final : public PagedActivity {
public:
    void LoadPage() { LoadShapePage(); }
    void PlayDoneSFX();

private:
    size_t PageCount() const override { return _pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *_pages.at(page); }
    void PageDone(size_t page) override;

    std::vector<Ref<Object>> _pages;
    Clip _doneSFX;
    Needed<PageStars> _stars;

    DESCRIBE(TallShort_template, PagedActivity, _pages, _doneSFX, _stars, LoadPage, PlayDoneSFX)
};

}
