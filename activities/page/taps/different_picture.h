#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace taps {

/// Each page has several rows of equal pictures. In each row one picture differs from the others, and the child has to
/// find it. Its place changes from row to row.
class StD_Manager final : public PagedActivity {
public:
    struct ItemGroup {
        std::vector<Picture> items; // the picture that differs, then the picture that is repeated
        Clip correctVo;
        DESCRIBE_RECORD(ItemGroup, items, correctVo)
    };
    struct PageData {
        std::vector<ItemGroup> itemsGroup;
        int correctAnsCount = 1;
        DESCRIBE_RECORD(PageData, itemsGroup, correctAnsCount)
    };

private:
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }
    void FillPage(Object& page, size_t number) override;

    std::vector<Ref<Object>> Pages;
    std::vector<PageData> PagesData;

    DESCRIBE(StD_Manager, PagedActivity, Pages, PagesData)
};

/// A page of StD_Manager. The child objects of each row are buttons with pictures. The first button always has the
/// picture that differs. The page moves this button to a random position in the row.
class StD_pageTemplate final : public ActivityPage {
public:
    void Fill(const StD_Manager::PageData& data);
    void CorrectChoice(Ref<Object> group);
    void WrongChoice(Ref<Object> picture);

private:
    void Init(Object& group, const StD_Manager::ItemGroup& pictures, size_t place);

    std::vector<Needed<Object>> itemsGroup;
    Clip _rightSfx;
    std::vector<Clip> _voices;

    DESCRIBE(StD_pageTemplate, ActivityPage, itemsGroup, _rightSfx, CorrectChoice, WrongChoice)
};

}
