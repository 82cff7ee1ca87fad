#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/sorting/matching_grid/waiting_item.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace matching_grid {

/// A picture to drag to its partner.
class DraggedObject_matching final : public WaitingItem {
private:
    Tween FlashDark() override;
    void Refuse() override;
    Routine GoToNextPage() override;

    DESCRIBE(DraggedObject_matching, WaitingItem)
};

/// The pictures swap places; their partners stay.
class MatchingPageTemplate final : public SpokenPage {
public:
    std::vector<Needed<Image>> selections, matchedItems; // in the same order

private:
    void OnStart() override;

    DESCRIBE(MatchingPageTemplate, SpokenPage, selections, matchedItems)
};

/// On each page the child drags every picture to its partner.
class MatchingTemplate final : public PagedActivity {
public:
    struct PageData {
        std::vector<Picture> selections, matchedItems;
        std::vector<Clip> ItemSound;
        int correctAnsCount = 1;
        DESCRIBE_RECORD(PageData, selections, matchedItems, ItemSound, correctAnsCount)
    };

    Clip CelebrationSFX;

private:
    void OnStart() override;
    size_t PageCount() const override { return std::min(Pages.size(), PagesData.size()); }
    const Object& PageTemplate(size_t page) const override { return Pages.at(page)->Owner(); }
    void FillPage(Object& made, size_t number) override;

    std::vector<Ref<MatchingPageTemplate>> Pages;
    std::vector<PageData> PagesData;

    DESCRIBE(MatchingTemplate, PagedActivity, Pages, PagesData, CelebrationSFX)
};

}
