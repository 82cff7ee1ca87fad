#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include "content/hints/hint.h"
#include <algorithm>

bool ActivityPage::CountRightAnswer()
{
    _failures = 0;
    return ++currentAnsCount == std::max(correctAnsCount, 1);
}

bool ActivityPage::CountFailure()
{
    constexpr int Patience = 3;
    return ++_failures % Patience == 0;
}

void ActivityPage::HelpAfterFailures(Ref<Object> answer)
{
    if (CountFailure())
        After(0.8f, [answer] {
            if (answer)
                Hint::FromComponent(*answer).Play();
        });
}

void ActivityPage::PrintWorksheet(std::string_view WorkSheetUrl) { PrintFromBucket(WorkSheetUrl); }
