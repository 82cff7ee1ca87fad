#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"

/// A page of pictures to drag. With RandomAnswers they swap places each time the page is shown.
class PageTemplateManager : public ActivityPage {
public:
    std::vector<Needed<Image>> images;
    bool RandomAnswers = false;

protected:
    void OnEnable() override;
    void SwapPictures();

private:
    DESCRIBE(PageTemplateManager, ActivityPage, images, RandomAnswers)
};
