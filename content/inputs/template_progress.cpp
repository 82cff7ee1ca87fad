#include "content/inputs/template_progress.h"
#include <algorithm>

void TemplateProgress::CalculateAccumulativeAttempts()
{
    PageAttempts sum;
    for (int32_t page = 0; page <= TotalPages; ++page) { // some activities count their pages from 1
        const PageAttempts& attempts = GetPageAttempts(page);
        sum.correctAttempts += attempts.correctAttempts;
        sum.totalAttempts += attempts.totalAttempts;
    }
    const int32_t count = TotalPages ? TotalPages : std::max(int32_t(_pages.size()), 1);
    CorrectAttempts() = sum.correctAttempts / count;
    TotalAttempts() = sum.totalAttempts / count;
}
