#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/sorting/matching_grid/waiting_item.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace matching_grid {

/// A word or number that the child can choose as the answer. Its text is on its object or on a child object.
class DraggedObject_grid final : public WaitingItem {
private:
    void Refuse() override;

    DESCRIBE(DraggedObject_grid, WaitingItem)
};

/// A page with groups of equal pictures, a sign such as + between them, and texts to choose from.
class GridPageTemplate final : public SpokenPage {
public:
    std::vector<Needed<DraggedObject_grid>> _selections;
    std::vector<Needed<Object>> _gridPanels;
    Needed<Image> _operation;

private:
    DESCRIBE(GridPageTemplate, SpokenPage, _selections, _gridPanels, _operation)
};

/// On each page the child counts the pictures and drags the right text to the place for the answer.
class GridTemplate final : public PagedActivity {
public:
    struct PageData {
        std::vector<std::string> selections;
        std::vector<Picture> gridItems; // the picture of each group
        Picture operation;
        std::vector<Clip> ItemSound;
        int correctAnsCount = 1;
        DESCRIBE_RECORD(PageData, selections, gridItems, operation, ItemSound, correctAnsCount)
    };

    Clip wrongSfx;

private:
    void OnStart() override;
    size_t PageCount() const override { return std::min(Pages.size(), PagesData.size()); }
    const Object& PageTemplate(size_t page) const override { return Pages.at(page)->Owner(); }
    void FillPage(Object& made, size_t number) override;
    Routine TellTask() override; // says what to do in general, then this page's task, such as "two and one"

    std::vector<Ref<GridPageTemplate>> Pages;
    std::vector<PageData> PagesData;

    DESCRIBE(GridTemplate, PagedActivity, Pages, PagesData, wrongSfx)
};

}
