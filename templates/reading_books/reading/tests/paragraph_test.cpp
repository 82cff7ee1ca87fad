#include "templates/reading_books/reading/paragraph_generator.h"
#include <gtest/gtest.h>

using reading::ParagraphGenerator;
using Lines = ParagraphGenerator::Lines;

static std::string Words(int count)
{
    std::string words = "abcd";
    while (--count)
        words += " abcd";
    return words;
}
static std::string Red(const std::string& text) { return " >color/<" + text + " >red=color<"; }

TEST(Paragraph, LinesFollowTheScreen)
{
    for (const auto& [shape, letters] :
         {std::pair{4.f / 3, 58}, {1.5f, 50}, {16.f / 9, 62}, {2.f, 72}, {19.5f / 9, 74}}) {
        ParagraphGenerator generator;
        generator.SetMaxCharacters(shape);
        EXPECT_EQ(generator.MaxCharacters(), letters);
    }
}

TEST(Paragraph, ASentenceIsRedOnEveryLineThatItCovers)
{
    const auto paragraphs = ParagraphGenerator().CreateAnnotatedParagraphs({"less", Words(14), "es1"});
    ASSERT_EQ(paragraphs.size(), 4u);
    EXPECT_EQ(paragraphs[0], (Lines{"less " + Words(10), Words(4) + " es1"}));
    EXPECT_EQ(paragraphs[1], (Lines{Red("less") + Words(10), Words(4) + " es1"}));
    EXPECT_EQ(paragraphs[2], (Lines{"less" + Red(Words(10)), Red(Words(4)) + "es1"}));
}

TEST(Paragraph, AWordThatWouldStandFarOutBeginsTheNextLine)
{
    const std::string leavesEight = Words(9) + " abc";
    for (const auto& [length, lines] : {std::pair{17, 1u}, {18, 2u}})
        EXPECT_EQ(ParagraphGenerator()
                      .CreateAnnotatedParagraphs({leavesEight + " " + std::string(size_t(length), 'x')})[0]
                      .size(),
                  lines);
}
