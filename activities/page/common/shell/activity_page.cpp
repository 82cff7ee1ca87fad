#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/page_activity.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "content/hints/hint.h"
#include <algorithm>

bool ActivityPage::CountRightAnswer()
{
    _failures = 0;
    const bool isSolved = ++currentAnsCount == std::max(correctAnsCount, 1);
    if (isSolved && PageActivity::Instance)
        PageActivity::Instance->PageSolved();
    return isSolved;
}

void ActivityPage::HelpAfterFailures(Action help)
{
    constexpr int Patience = 3;
    constexpr float Pause = 0.8f; // seconds; long enough for a dragged thing to fly back to its place
    if (++_failures % Patience == 0)
        After(Pause, [this, help] {
            if (_failures > 0)
                help();
        });
}

void ActivityPage::HelpAfterFailures(Ref<Object> answer)
{
    HelpAfterFailures([answer] {
        if (answer)
            Hint::FromComponent(*answer).Play();
    });
}

void ActivityPage::PrintWorksheet(std::string_view WorkSheetUrl) { PrintFromBucket(WorkSheetUrl); }
