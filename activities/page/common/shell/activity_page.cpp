#include "activities/page/common/shell/activity_page.h"
#include "activities/page/common/shell/retrieve_for_print.h"
#include <algorithm>

bool ActivityPage::CountRightAnswer() { return ++currentAnsCount == std::max(correctAnsCount, 1); }

void ActivityPage::PrintWorksheet(std::string_view WorkSheetUrl) { PrintFromBucket(WorkSheetUrl); }
