#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"

/// Plays the same page again and again, each time with different pictures. The child drags the right pictures onto a
/// target. The target is the page's first child object, and shows the first picture of PageData::images.
///
/// After the last page, the win screen appears and stays. To end the activity, the win screen's data file has to call
/// ExitGame(), which this class inherits from PageActivity. For example, an Animation can call
/// "DragAnimalTemplate.ExitGame".
class DragAnimalTemplate final : public PagedActivity, public AnswerVoice {
public:
    struct PageData {
        std::vector<Picture> images;
        Clip ItemSound;
        bool RandomAnswers = false;
        int correctAnsCount = 1;
        DESCRIBE_RECORD(PageData, images, ItemSound, RandomAnswers, correctAnsCount)
    };

    void ShowWinScreen() override;
    void PlayRightSFX() override;

private:
    void OnStart() override;
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t) const override { return Page->Owner(); }
    void FillPage(Object& page, size_t number) override;

    Needed<PageTemplateManager> Page;
    std::vector<PageData> PagesData;
    Clip CelebrationSfx;
    Clip _bgmusic;

    DESCRIBE(DragAnimalTemplate, PagedActivity, Page, PagesData, CelebrationSfx, _bgmusic)
};
