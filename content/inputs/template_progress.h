#pragma once
#include "content/play/play_outcome.h"
#include <map>

/// How often the child has answered on one page.
struct PageAttempts {
    int32_t correctAttempts = 0;
    int32_t totalAttempts = 0; // right and wrong answers
};

/// Counts the answers in one activity. Some activities count their pages from 0, others from 1.
///
///     ++progress.TotalAttempts();                      // each answer of the child
///     progress.CorrectAttempts() += isRight;
///     ++progress.ActivePage;
class TemplateProgress {
public:
    int32_t ActivePage = 0;
    int32_t TotalPages = 0;
    GameplayProgress PlayStatus = GameplayProgress::Quit;

    int32_t& CorrectAttempts() { return GetPageAttempts(ActivePage).correctAttempts; }
    int32_t& TotalAttempts() { return GetPageAttempts(ActivePage).totalAttempts; }
    PageAttempts& GetPageAttempts(int32_t page) { return _pages[page]; }

    /// Call this at the end of the activity. From then on, CorrectAttempts() and TotalAttempts() return the average of
    /// all pages, in whole numbers.
    void CalculateAccumulativeAttempts();

private:
    std::map<int32_t, PageAttempts> _pages;
};
