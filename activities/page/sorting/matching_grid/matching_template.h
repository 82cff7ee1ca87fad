#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/sorting/matching_grid/waiting_item.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"
#include <algorithm>

namespace matching_grid {

/// A picture that the child drags to the picture that belongs to it, its partner.
class DraggedObject_matching final : public WaitingItem {
private:
    Tween FlashDark() override;
    void Refuse() override;
    Routine GoToNextPage() override;

    DESCRIBE(DraggedObject_matching, WaitingItem)
};

/// A page with pictures to drag and their partners. The pictures are shuffled; the partners stay in place.
class MatchingPageTemplate final : public SpokenPage {
public:
    std::vector<Needed<Image>> selections, matchedItems; // a picture and its partner have the same index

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
