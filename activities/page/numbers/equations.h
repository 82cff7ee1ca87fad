#pragma once
#include "activities/page/common/shell/paged_activity.h"
#include "activities/page/numbers/task_page.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
}

namespace numbers {

/// A page with a sum or difference, and a row of number keys that begins with 1.
class EquationsPageTemplate final : public TaskPage {
public:
    void Init(int rightAnswerIndex);

private:
    void Choose(int key);
    Routine LoadNextPage(int result);

    std::vector<Needed<Button>> _keyPad;
    int _rightAnswerIndex = 0;
    bool selected = false;

    DESCRIBE(EquationsPageTemplate, TaskPage, _keyPad)
};

/// An activity with small sums and differences. Its data contain the tasks.
class EquationsTemplate final : public PagedActivity {
public:
    struct PageData {
        int rightAnswerIndex = 0;
        std::string paramater1, paramater2;
        Picture operation;
        DESCRIBE_RECORD(PageData, rightAnswerIndex, paramater1, paramater2, operation)
    };

private:
    void OnStart() override;
    size_t PageCount() const override { return PagesData.size(); }
    const Object& PageTemplate(size_t page) const override { return *Pages.at(isUsingFirstPageOnly ? 0 : page); }
    void FillPage(Object& page, size_t number) override;

    std::vector<Ref<Object>> Pages;
    bool isUsingFirstPageOnly = false;
    std::vector<PageData> PagesData;

    DESCRIBE(EquationsTemplate, PagedActivity, Pages, isUsingFirstPageOnly, PagesData)
};

}
