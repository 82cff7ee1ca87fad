#pragma once
#include "engine/core.h"

/// Base of the components that manage one page. Such a component is on the page's outermost object. It counts the right
/// answers and prints the page's worksheet.
class ActivityPage : public Component {
public:
    bool CountRightAnswer(); // returns true if this was the page's last right answer
    /// Call this after each wrong answer. After every third wrong answer in a row, there is a short pause, and then
    /// `help` is called. If the child finds a right answer during the pause, `help` isn't called.
    void HelpAfterFailures(Action help);
    void HelpAfterFailures(Ref<Object> answer); // the same, but the help is a hand on the screen that taps `answer`
    void PrintWorksheet(std::string_view WorkSheetUrl);

    int correctAnsCount = 1;
    int currentAnsCount = 0;

private:
    int _failures = 0; // wrong answers since the last right one

    DESCRIBE(ActivityPage, Component, correctAnsCount, PrintWorksheet)
};
