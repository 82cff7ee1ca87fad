#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/draw/texture.h"
#include "engine/scene/needed.h"

namespace taps {

/// Pages with rows of equal pictures. In each row one picture differs, and in no two rows at the same place.
class StD_Manager final : public PagedActivity {
public:
    struct ItemGroup {
        std::vector<Picture> items; // the different one, the repeated one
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

/// Each row holds buttons with a picture each. Its first child is the different one, wherever it is shown.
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
