#pragma once
#include "activities/page/common/shell/activity_page.h"
#include "engine/scene/needed.h"
#include "engine/ui/image.h"

/// A page of pictures that the child drags. If RandomAnswers is true, the pictures swap places whenever the page is
/// shown.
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
