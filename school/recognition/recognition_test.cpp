#include "engine/core.h"
#include "engine/storage/digests.h"
#include "engine/storage/json.h"
#include "school/recognition/page_words.h"
#include "school/recognition/services.h"
#include "school/recognition/spoken_words.h"
#include <algorithm>
#include <fmt/format.h>
#include <fstream>
#include <gtest/gtest.h>
#include <sstream>

namespace {
using namespace school;

struct PrintedWord {
    int x = 0, y = 0, w = 0, h = 0;
    std::string wrd;
    DESCRIBE_RECORD(PrintedWord, x, y, w, h, wrd)
};

std::string Output(const std::string& command)
{
    std::string all;
    FILE* output = popen(command.c_str(), "r");
    for (int byte = 0; (byte = std::fgetc(output)) != EOF;)
        all += char(byte);
    pclose(output);
    return all;
}

std::string Content(const std::string& path) { return (std::ostringstream() << std::ifstream(path).rdbuf()).str(); }
std::string Scanned(size_t page) { return Content(fmt::format("school/content/scanned/page-{}.png", page)); }

std::vector<std::vector<PrintedWord>> Printed()
{
    std::vector<std::vector<PrintedWord>> pages;
    EXPECT_TRUE(FromJson(Content("school/content/scanned/words.json"), pages));
    return pages;
}

}

TEST(Recognition, NineOfTenBoxesOfTheScannedBookAreRight)
{
    size_t right = 0, printed = 0, found = 0;
    for (size_t page = 0; const auto& words : Printed()) {
        const std::vector<Area> boxes = FindWords(*ReadGreyPage(Scanned(page++)));
        printed += words.size(), found += boxes.size();
        for (const PrintedWord& word : words)
            right += std::ranges::any_of(boxes, [&](const Area& box) {
                return std::abs(box._left - (word.x - word.w / 2)) < 12 &&
                       std::abs(box._right - (word.x + word.w / 2)) < 12 && box._top > word.y - word.h * 2 / 3 &&
                       box._bottom < word.y + word.h * 2 / 3;
            });
    }
    fmt::print("{} right of {} printed, {} found\n", right, printed, found);
    EXPECT_GE(right * 10, std::max(printed, found) * 9);
}

TEST(Recognition, TheAnswerHasTheWholeTextFirstAndBadRequestsAreRefused)
{
    const auto ask = [](std::string_view picture) {
        return AnnotateImages(R"({"requests":[{"image":{"content":")" + ToBase64(picture) + "\"}}]}");
    };
    const ServiceAnswer answer = ask(Scanned(0));
    EXPECT_EQ(answer._status, 200);
    EXPECT_NE(answer._json.find(R"({"x":768,"y":1024})"), std::string::npos) << answer._json;
    EXPECT_NE(answer._json.find("\u0627\u0644"), std::string::npos) << "the article is read";
    EXPECT_EQ(ask(Scanned(9))._json, R"({"responses":[{}]})") << "a picture without words";
    EXPECT_EQ(ask(Scanned(0).substr(0, 2000))._status, 400);
    EXPECT_EQ(RecognizeSpeech(R"({"audio":{"content":"UklGRg=="}})")._status, 400);
}

TEST(Recognition, SpokenWordsAreFoundByTheirPauses)
{
    for (const auto& words : Printed()) {
        std::string text;
        for (const PrintedWord& word : words)
            text += word.wrd + " ";
        const auto heard = FindSpokenWords(Output("espeak-ng -v ar -s 140 -g 20 --stdout '" + text + " '"));
        EXPECT_EQ(heard.value_or(std::vector<SpokenWord>()).size(), words.size()) << text;
    }
}
