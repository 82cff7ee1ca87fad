#pragma once
#include "activities/page/common/dragging/answer_info.h"
#include "activities/page/common/shell/paged_activity.h"

/// Shows ready-made pages one after another. On each page the child drags the right pictures onto a target.
class DragTemplateEngine final : public PagedActivity, public AnswerVoice {
public:
    void PlayRightSFX() override;

private:
    void OnStart() override;
    size_t PageCount() const override { return Pages.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(page); }

    std::vector<Ref<Object>> Pages;
    Clip CelebrationSfx;

    DESCRIBE(DragTemplateEngine, PagedActivity, Pages, CelebrationSfx)
};
