#pragma once
#include "activities/page/common/dragging/dragged_object.h"
#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"

namespace big_small {

class DraggedObject_BigSmall final : public DraggedObject {
private:
    Routine GoToNextPage() override;

    DESCRIBE(DraggedObject_BigSmall, DraggedObject)
};

/// A page with one picture in several sizes, and a shadow for each size. When the page appears, the pictures swap
/// places at random. They only move sideways, so that each still stands on the floor.
class PageBigSmallTemplate final : public ActivityPage {
public:
    void SetPictures(Picture picture, Picture shadow);
    std::vector<Needed<Image>> images;

private:
    void OnEnable() override;

    Needed<Image> orginal;  // an extra copy of the picture, only to look at: the child can't drag it
    Needed<Object> shadows; // this object and its child objects show the shadows

    DESCRIBE(PageBigSmallTemplate, ActivityPage, images, orginal, shadows)
};

/// On each page the child drags every picture onto the shadow of the same size.
class DragBigSmallTemplate final : public PagedActivity {
public:
    struct PageData {
        Picture orginal, shadow;
        Clip ItemSound;
        int correctAnsCount = 1;
        DESCRIBE_RECORD(PageData, orginal, shadow, ItemSound, correctAnsCount)
    };

    void Celebrate() const;

private:
    void OnStart() override;
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t) const override { return Page->Owner(); }
    void FillPage(Object& made, size_t number) override;
    void PageDone(size_t) override { currentPage->Destroy(); }

    Needed<PageBigSmallTemplate> Page;
    std::vector<PageData> PagesData;
    /// True: each page has its own sound for the celebration; false: the sound on this object is used.
    bool HasCustomSFX = false;

    DESCRIBE(DragBigSmallTemplate, PagedActivity, Page, PagesData, HasCustomSFX)
};

}
