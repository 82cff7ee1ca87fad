#include "backend/client/servers.h"
#include "engine/draw/texture.h"
#include "engine/storage/json.h"
#include "engine/ui/slider.h"
#include "tools/ocr/book/pdf_pages.h"
#include "tools/ocr/recognition/cloud_services.h"
#include "tools/ocr/recognition/word_layout.h"
#include "tools/ocr/tests/at_book_desk.h"
#include <filesystem>
#include <fmt/format.h>
#include <map>

using namespace ocr;
using testing::IsSubstring;

static Texture PictureOf(std::string book, int page)
{
    return Texture::FromFile(Files::SystemPath(Draft{book}.Picture(page)));
}

static EntityAnnotation word(std::string text, float left, float top, float right, float bottom)
{
    return {text, {{{left, top}, {right, top}, {right, bottom}, {left, bottom}}}};
}

TEST(WordLayout, BoxesRunFromTheRightTouchAndAreEquallyHigh)
{
    // Two words are on the same line if one is less than 25 pixels lower than the other. This limit is the words'
    // height, 40, divided by 1.6. "low" is exactly 25 pixels lower than "left", so it begins a new line.
    const std::vector<WordInfo> words = FitchData(
        {word("all", 0, 0, 500, 500), word("left", 100, 100, 181, 140), word("\u0648", 0, 100, 9, 140),
         word("\u0648\u060C", 9, 100, 19, 140), word("low", 300, 165, 251, 125), word("ab.", 200, 110, 300, 150)});
    std::string boxes;
    for (const WordInfo& box : words)
        boxes += fmt::format("{} {} {} {} {}; ", box.wrd, box.x, box.y, box.w, box.h);
    EXPECT_EQ(boxes, "ab. 249 125 118 62; left 141 125 98 62; low 275 142 64 50; ");
    EXPECT_TRUE(FitchData({word("all", 0, 0, 9, 9)}).empty());
}

/// Each case describes a page. Each string is a line of that page, and all letters and blanks are equally wide.
TEST(WordLayout, WordsAreNumberedAsTheyAreRead)
{
    constexpr float Step = 10, Height = 20;
    struct Case {
        const char* _name;
        float _pitch; // the distance from line to line
        std::vector<std::string> _lines;
        const char* _order;
    };
    const Case cases[] = {
        {"two columns under a heading, and a line across below them",
         30,
         {"    thirteen twelve eleven", "07 06 05        03 02 01", "   09 08           05 04", "      10",
          "fourteen fifteen sixteen sev"},
         "eleven twelve thirteen 01 02 03 04 05 05 06 07 08 09 10 sev sixteen fifteen fourteen "},
        {"three columns",
         30,
         {"cc1 cc0      bb1 bb0      aa1 aa0", "cc3 cc2      bb3 bb2      aa3 aa2"},
         "aa0 aa1 aa2 aa3 bb0 bb1 bb2 bb3 cc0 cc1 cc2 cc3 "},
        {"a table", 30, {"02       01", "04       03", "06       05"}, "01 02 03 04 05 06 "},
        {"one wide gap", 30, {"04 03       02 01", "0008 007 006 0005"}, "01 02 03 04 0005 006 007 0008 "},
        {"lines that nearly touch",
         11,
         {"  0003 0002 0001", "0006 00005 00004", "     0008 00007"},
         "0001 0002 0003 00004 00005 0006 00007 0008 "},
    };
    for (const Case& page : cases) {
        std::vector<EntityAnnotation> found{word("all", 0, 0, 500, 500)};
        for (float top = 0; std::string line : page._lines) {
            while (!line.empty()) {
                const size_t from = line.find_last_of(' ') + 1;
                found.push_back(
                    word(line.substr(from), float(from) * Step, top, float(line.size()) * Step, top + Height));
                line.resize(from);
                line.resize(line.find_last_not_of(' ') + 1);
            }
            top += page._pitch;
        }
        std::string order;
        for (const WordInfo& box : FitchData(found))
            order += box.wrd + " ";
        EXPECT_EQ(order, page._order) << page._name;
    }
}

TEST(BookRecord, SizesNamesAndBothFormsOfTheListeningMode)
{
    EXPECT_EQ(PictureSizeOf({400, 600}), (PixelSize{682, 1024}));
    EXPECT_EQ(PictureSizeOf({595, 842}), (PixelSize{723, 1024}));
    EXPECT_EQ(PictureSizeOf({1200, 1600}), (PixelSize{1200, 1600}));
    EXPECT_EQ(ReturnBookNameFromPath("C:\\a.b/my.book.pdf"), "my");
    for (const char* name : {"", ".", "..", "a\\b", "cashBook"})
        EXPECT_EQ(Draft{name}.Folder(), "") << name;
    EXPECT_EQ(Draft{"../up"}.Folder(), "Books/..\u2215up") << "a folder of its own";
    Book book;
    ASSERT_TRUE(FromJson(R"({"_listeningModeEnabled":false})", book));
    EXPECT_PRED_FORMAT2(
        IsSubstring,
        R"({"_id":"","_name":"","_version":0,"_ebookMinimumTime":45,"_listeningModeEnabled":0,"_onePage":0,)",
        ToJson(book, {._compact = true}));
}

TEST_F(BookTool, EachLayoutGivesItsPages)
{
    Picture("empty");
    const std::string cover = Plain(400, 600),
                      spread = Plain(800, 600, R"(<rect x="400" width="400" height="600" fill="red"/>)");
    const std::string wide = MakePdf("wide", {spread, spread});
    Import(wide, "OnePage");
    EXPECT_EQ(Saved("wide")._onePage, 1);
    EXPECT_TRUE(IsSeen("Pages/Middle") && !IsSeen("Pages/Left"));
    Picture("one_page");

    const std::string spreads = MakePdf("spreads", {cover, spread, spread, cover});
    Import(spreads, "Spreads");
    EXPECT_EQ(Saved("spreads")._endPageImage, "page-5.png");
    EXPECT_FALSE(IsSeen("Right/Paper"));
    Do("tap Thumbnail2\ntap Right/Side");
    EXPECT_EQ(Editor().PageNum(), 1);
    Editor().LoadPage(5);
    EXPECT_FALSE(IsSeen("Left/Paper"));

    Do("tap MyBooks\ntap Items/wide\ntap MyBooks\ntap Items/spreads");
    Choose(spreads, "Replace");
    Do("until Progress gone");
    for (int page = 1; page < 5; ++page) {
        const Texture half = PictureOf("spreads", page);
        EXPECT_EQ(half.Width(), 682);
        EXPECT_EQ(half.Pixels()[4 * 300 + 1], page % 2 ? 0 : 255) << "the red right half comes first";
    }

    const std::string whole = MakePdf("whole", {cover, spread, spread, cover});
    Import(whole);
    Choose(whole, "Replace");
    Do("until Progress gone");
    EXPECT_EQ(PictureOf("whole", 1).Width(), 1365) << "its spreads were not split before";
    Do("tap MyBooks\ntap Items/spreads\ntap AddPdf");
    Files::Delete("Books/whole");
    Choose(spreads, "Browse");
    Do("tap AddBook/Panel/Apply\nwait 0.1\ntap SameBook/Panel/Cancel");
    Choose(wide, "Browse");
    Do("tap AddBook/Panel/Apply\nwait 0.1\ntap KnownBook/Panel/Apply");
    EXPECT_EQ(Editor().BookName(), "wide");

    Do("tap AddPdf\ntap AddBook/Panel/Apply\nkey Escape\ntap PdfOptions/Delete\nwait 0.6\ntap First\nwait 0.6");
    EXPECT_EQ(LocalBooks(), std::vector<std::string>{"spreads"}) << "also after an Insert without a PDF";
}

TEST_F(BookTool, SpreadsAreSplitInABookThatHadOnlyCovers)
{
    const std::string cover = Plain(400, 600), wide = Plain(800, 600);
    for (const auto& [inner, width] : {std::pair{wide, 682}, {cover, 682}}) {
        Do("tap CloseBook");
        Files::Delete("Books");
        Import(MakePdf("short", {cover, cover}));
        const std::string longer = MakePdf("longer", {cover, inner, cover});
        Choose(longer, "Replace");
        EXPECT_PRED_FORMAT2(IsSubstring, inner == wide ? "gives 4 pages, and the book has 2" : "gives 3 pages",
                            Question("Second"));
        EXPECT_FALSE(Files::Exists(Draft{"short"}.Picture(2)));
        Choose(longer, "Replace");
        Question("First");
        Do("until Progress gone\nwait 0.1");
        EXPECT_EQ(PictureOf("short", 1).Width(), width);
        EXPECT_EQ(Files::Exists(Draft{"short"}.Picture(3)), inner == wide);
    }
}

TEST_F(BookTool, UnreadablePdfsLeaveEveryBookAsItWas)
{
    const std::string good = MakePdf("good", {Plain(400, 600)}), whole = Content(good);
    Import(good);
    const std::string record = Content("Books/good/good.txt"), digest(64, '1');
    std::string locked = whole;
    locked.insert(locked.rfind("/Root"),
                  fmt::format("/Encrypt << /Filter /Standard /V 1 /R 2 /P -4 /O <{0}> /U <{0}> >> ", digest));
    for (const std::string& bytes : {std::string(), whole.substr(0, whole.size() / 3), locked}) {
        Files::Write("bad.pdf", bytes);
        Import(DataFolder() + "bad.pdf");
        EXPECT_PRED_FORMAT2(IsSubstring, "can't be read", Message());
        Choose(DataFolder() + "bad.pdf", "Replace");
        EXPECT_PRED_FORMAT2(IsSubstring, "can't be read", Message());
    }
    EXPECT_EQ(LocalBooks(), std::vector<std::string>{"good"});
    EXPECT_EQ(Content("Books/good/good.txt"), record);
    EXPECT_EQ(Content("Books/good/good.pdf"), whole);
}

TEST_F(BookTool, NoWorkIsLostWithoutAWord)
{
    const std::string pdf = MakePdf("mine", {Plain(400, 600)}), record = "Books/mine/mine.txt";
    Import(pdf);
    Do("tap AddWord\ntap FindWords/AllPages");
    EXPECT_PRED_FORMAT2(IsSubstring, "corrected", Question("Second"));
    Choose(pdf, "OneRun");
    // After the answer "No", the form for a new book opens. There the author can type another name.
    Do("wait 0.6\ntap Second\nwait 0.6\nexpect PdfName text mine.pdf\nkey Escape");
    EXPECT_EQ(Saved("mine").pages[0].words.size(), 1u);

    Do("tap CloseBook");
    Draft draft{"mine", Saved("mine")};
    draft.book._coverPageImage = "cover-front";
    draft.SaveData();
    Choose(MakePdf("mine", {Plain(400, 600), Plain(400, 600)}), "OneRun");
    Do("wait 0.6\ntap First\nuntil Thumbnail1 showing");
    EXPECT_EQ(Saved("mine")._coverPageImage, "cover-front");
    EXPECT_EQ(Saved("mine")._endPageImage, "page-1.png") << "the last page is another one now";

    Files::Delete(record);
    Files::Write(record + "/in the way", "");
    Do("tap AddWord");
    EXPECT_PRED_FORMAT2(IsSubstring, "not saved", Message());
    Files::Delete(record);

    Do("disk full\ntap AddWord");
    EXPECT_PRED_FORMAT2(IsSubstring, "the disk is full", Message());
    Do("tap CloseBook");
    EXPECT_PRED_FORMAT2(IsSubstring, "Leave the book all the same?", Question("Second"));
    Do("disk free\ntap CloseBook\nwait 0.1\nexpect ToolsQuitPopup gone");
    EXPECT_EQ(Saved("mine").pages[0].words.size(), 2u);
}

TEST_F(BookTool, OneRunFindsTheWordsOfAPdfThatAnotherProgramSet)
{
    std::vector<std::vector<WordInfo>> story;
    ASSERT_TRUE(FromJson(Content(std::filesystem::absolute("school/content/scanned/words.json")), story));
    story.pop_back(); // the back cover
    const auto print = [&](int size) {
        std::string lines;
        for (int y = 20; const std::vector<WordInfo>& sentence : story) {
            lines +=
                fmt::format(R"(<text x="300" y="{}" font-size="{}" font-family="DejaVu Sans" text-anchor="middle">)",
                            y += 2 * size, size);
            for (const WordInfo& word : sentence)
                lines += word.wrd + " ";
            lines += "&#x200F;</text>";
        }
        return Plain(600, 800, lines);
    };
    Choose(MakePdf("set.second", {print(18), print(26)}), "OneRun");
    Do("until Thumbnail1 showing\ntap Thumbnail1");
    Picture("one_run");
    const Book book = Saved("set");
    EXPECT_EQ(book._name, "set");
    for (const Page& page : book.pages) {
        std::map<int, int> wordsInLine;
        for (const WordInfo& word : page.words)
            ++wordsInLine[word.y];
        ASSERT_EQ(wordsInLine.size(), story.size());
        int printed = 0, wrong = 0;
        for (size_t line = 0; const auto& [y, found] : wordsInLine) {
            printed += int(story[line].size());
            wrong += std::abs(found - int(story[line++].size()));
        }
        fmt::print("{} of {} words are joined or split\n", wrong, printed);
        EXPECT_LE(wrong * 10, printed);
    }
}

TEST_F(BookTool, ARefusedKeyAndALostNetworkKeepTheWords)
{
    OpenScans();
    Work("FindWords/AllPages");
    const std::string record = Content("Books/duck/duck.txt");
    EXPECT_EQ(Saved("duck").pages[1].words.size(), 6u);

    const auto findAgain = [](std::string button) {
        Do("tap FindWords/" + button);
        Question("First");
        Do("until Progress gone\nwait 0.1");
    };
    Do("network off");
    findAgain("AllPages");
    EXPECT_EQ(Message(), "Pages 0, 1, 2 stayed unchanged: there is no connection to the service");
    Do("network on\nspoil annotate Page");
    findAgain("ThisPage");
    EXPECT_PRED_FORMAT2(IsSubstring, "502", Message());

    const Servers servers = Servers::Current();
    Servers wrong = servers;
    wrong._tokens["Recognition"] = "another";
    Servers::Use(wrong);
    findAgain("ThisPage");
    Servers::Use(servers);
    EXPECT_EQ(Message(), "Page 0 stayed unchanged: the service refused the key");
    EXPECT_EQ(Content("Books/duck/duck.txt"), record);
    Do("forgive");
}

static Routine CountWords(std::string address, size_t* count)
{
    const Texture picture = Texture::FromMemory(co_await LoadImagAsBytes(address));
    *count = (co_await GoogleVision_Service::SendToVision(picture)).words.size();
}

TEST_F(BookTool, APictureFromAnAddressIsReadToo)
{
    size_t count = 0;
    Editor().Start(CountWords(ocr_book::PagesFolder() + "/Interactive3DBooksOCRData_1_page-0.png", &count));
    Do("wait 0.5");
    EXPECT_EQ(count, 4u);
}

/// Slow, so only on request: --gtest_also_run_disabled_tests.
TEST_F(BookTool, DISABLED_AHundredPagesComeWithAMovingBar)
{
    Do("tap AddPdf");
    Choose(MakePdf("long", std::vector(100, Plain(400, 600))), "Browse");
    Do("tap AddBook/Panel/Apply");
    int steps = 0;
    for (float last = 0; IsSeen("Progress"); Do("wait 0.02"))
        if (const float now = Seen("Progress/Panel/Done").Get<Slider>()->Value();
            now > std::exchange(last, now) && ++steps == 40)
            Picture("progress");
    EXPECT_GT(steps, 30);
    EXPECT_EQ(Saved("long").PageCount(), 100);
}
