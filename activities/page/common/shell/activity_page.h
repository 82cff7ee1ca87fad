#pragma once
#include "engine/core.h"

/// Base of what stands on the root of a page: it counts the right answers and prints the page's worksheet.
class ActivityPage : public Component {
public:
    bool CountRightAnswer(); // yes for the one that completes the page
    /// To be told of each failure. After every third in a row it helps, unless the child finds the answer meanwhile.
    void HelpAfterFailures(Action help);
    void HelpAfterFailures(Ref<Object> answer); // the hand taps it
    void PrintWorksheet(std::string_view WorkSheetUrl);

    int correctAnsCount = 1;
    int currentAnsCount = 0;

private:
    int _failures = 0; // since the last right answer

    DESCRIBE(ActivityPage, Component, correctAnsCount, PrintWorksheet)
};
