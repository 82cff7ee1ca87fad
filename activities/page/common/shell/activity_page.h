#pragma once
#include "engine/core.h"

/// Base of what stands on the root of a page: it counts the right answers and prints the page's worksheet.
class ActivityPage : public Component {
public:
    bool CountRightAnswer(); // yes for the one that completes the page
    void PrintWorksheet(std::string_view WorkSheetUrl);

    int correctAnsCount = 1;
    int currentAnsCount = 0;

private:
    DESCRIBE(ActivityPage, Component, correctAnsCount, PrintWorksheet)
};
