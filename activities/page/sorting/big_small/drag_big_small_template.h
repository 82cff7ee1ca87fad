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

/// One picture in several sizes, and its shadows. The pictures only swap places sideways, so that each stays on the
/// floor.
class PageBigSmallTemplate final : public ActivityPage {
public:
    void SetPictures(Picture picture, Picture shadow);
    std::vector<Needed<Image>> images;

private:
    void OnEnable() override;

    Needed<Image> orginal;  // one more copy, only to look at
    Needed<Object> shadows; // this object and its children are the shadows

    DESCRIBE(PageBigSmallTemplate, ActivityPage, images, orginal, shadows)
};

/// On each page every picture is dragged onto the shadow of its size.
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
    bool HasCustomSFX = false; // each page celebrates with its own sound instead of the manager's

    DESCRIBE(DragBigSmallTemplate, PagedActivity, Page, PagesData, HasCustomSFX)
};

}
