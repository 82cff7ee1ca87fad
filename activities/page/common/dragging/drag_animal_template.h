#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/dragging/page_template_manager.h"
#include "activities/page/common/shell/paged_activity.h"
#include "engine/scene/needed.h"

/// Plays the same page again and again, each time with different pictures. The page's first child object is the target,
/// and shows the first picture. The activity doesn't end by itself: the win screen's data have to call
/// DragAnimalTemplate.ExitGame, for example in an Animation.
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
