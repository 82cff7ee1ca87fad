#include "content/inputs/letter_range.h"
#include "content/inputs/template_progress.h"
#include <gtest/gtest.h>

TEST(TemplateProgress, TheEndIsTheAverageOfAllPages)
{
    struct Case {
        const char* what;
        int totalPages;
        int firstPage;
        std::vector<PageAttempts> pages;
        int correct, total;
    };
    const std::vector<PageAttempts> four{{1, 1}, {1, 2}, {0, 2}, {1, 1}};
    const Case cases[] = {
        {"pages from 0", 4, 0, four, 0, 1},
        {"pages from 1", 4, 1, four, 0, 1},
        {"one page that nobody counted", 0, 0, {{3, 3}}, 3, 3},
        {"pages from 1 that nobody counted", 0, 1, {{3, 3}}, 0, 0},
        {"no answers", 3, 0, {}, 0, 0},
        {"less than no pages", -1, 0, {{2, 2}}, 0, 0},
    };
    for (const Case& c : cases) {
        SCOPED_TRACE(c.what);
        TemplateProgress progress;
        progress.TotalPages = c.totalPages;
        progress.ActivePage = c.firstPage;
        for (const PageAttempts& page : c.pages) {
            progress.CorrectAttempts() = page.correctAttempts;
            progress.TotalAttempts() = page.totalAttempts;
            if (&page != &c.pages.back())
                ++progress.ActivePage;
        }
        progress.CalculateAccumulativeAttempts();
        EXPECT_EQ(progress.CorrectAttempts(), c.correct);
        EXPECT_EQ(progress.TotalAttempts(), c.total);
    }
}

TEST(LetterRange, LettersFromTheRightArePlacesFromTheLeft)
{
    EXPECT_EQ(IntPair(1, 2).InvertedPairForArabic(5), IntPair(2, 4));
    EXPECT_EQ(IntPair(0, 0).InvertedPairForArabic("\u0643\u0644\u0628"), IntPair(2, 3)); // kaf of a three-letter word
    EXPECT_EQ(IntPair(1, 2).InvertedPairForArabic(0), IntPair(0, 0));
}
