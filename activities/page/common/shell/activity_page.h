#pragma once
#include "engine/core.h"

/// Base of the component on a page's outermost object. It counts the right answers and prints the page's worksheet.
class ActivityPage : public Component {
public:
    bool CountRightAnswer(); // true if this answer completes the page
    /// Call this for each failure. After every third one it runs `help`, unless the child finds the answer first.
    void HelpAfterFailures(Action help);
    void HelpAfterFailures(Ref<Object> answer); // the help is a hand that taps the answer
    void PrintWorksheet(std::string_view WorkSheetUrl);

    int correctAnsCount = 1;
    int currentAnsCount = 0;

private:
    int _failures = 0; // since the last right answer

    DESCRIBE(ActivityPage, Component, correctAnsCount, PrintWorksheet)
};
