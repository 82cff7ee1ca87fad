#include "engine/draw/texture.h"
#include "engine/storage/json.h"
#include "engine/ui/button.h"
#include "school/server/school.h"
#include "tests/real_names.h"
#include "tools/ocr/exchange/book_export.h"
#include "tools/ocr/tests/at_book_desk.h"
#include <fmt/format.h>

using namespace ocr;
using testing::IsSubstring;

static constexpr const char* Records = "Interactive3DBooksOCRData";

static bool IsListed(std::string_view name)
{
    return AtDesk::School().Templates("Interactive3DBooksInfo").find(name) != std::string::npos;
}

TEST(BookIds, TheHighestNumberCounts)
{
    using Ids = std::vector<std::string>;
    for (const auto& [ids, next] : {std::pair{Ids{}, "IB001"},
                                    {Ids{"IB099"}, "IB100"},
                                    {Ids{"IB999"}, "IB1000"},
                                    {Ids{"IB009", "IB002", "IBx", "other"}, "IB010"}}) {
        TextMap<BookInfoObject> books;
        for (const std::string& id : ids)
            books[id];
        EXPECT_EQ(NextBookId(books), next);
    }
}

TEST_F(BookTool, ABookGoesToTheSchoolAndComesBackTheSame)
{
    Import(Duck("journey"));
    Narrate(1);
    Work("FindWords/AllPages");
    Work("FindTimes/ThisPage");
    Do("tap AddPopup\nwait 0.6\ndrag Right/Paper/Icon/Play to Right/Paper/Words/Word1\ntap Larger");
    Fill("ContentId", "GP0044");
    Fill("PopupOptions/Words", "\u0647\u064A\u0627");
    Picture("popup");
    Do("tap ShowSettings\ntap FromFiles\ntap Listening/Control");
    Fill("MinimumTime/Control", "3");
    Files::Write("page-cover.png", Texture::FromPixels(1, 1, std::vector<uint8_t>{9, 99, 199, 255}.data()).Png());
    Files::Write("fox.png", "RIFF1234WEBPVP8 "); // a WebP picture: browsers save such files under any name
    Choose(DataFolder() + "fox.png", "Back/Choose");
    EXPECT_PRED_FORMAT2(IsSubstring, "fox.png is broken, or no PNG or JPEG", Message());
    Choose(DataFolder() + "page-cover.png", "Back/Choose");
    Do("tap Back/Drop");
    Choose(DataFolder() + "page-cover.png", "Front/Choose");
    Picture("settings");
    Do("tap DrawAgain\nwait 0.5\ntap Settings/Panel/Apply\nuntil Settings gone\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_PRED_FORMAT2(IsSubstring, "Page 1: the icon opens nothing", Message());
    Do("tap Thumbnail1\nwait 0.5");
    Fill("ContentId", "MCQ_6");
    Do("tap Export\nwait 0.8\ntap Second\nwait 0.6\nkeydown S\ntap Export\nkeyup S\nwait 0.8\ntap First");
    Message();

    const Book book = Saved("journey");
    EXPECT_EQ(std::tuple(book._version, book._coverPageImage, book._ebookMinimumTime, int(book._listeningModeEnabled)),
              std::tuple(1, "cover-front", 3, 0));
    EXPECT_FALSE(book.HasOwnBack()) << "it was chosen and dropped";
    EXPECT_EQ(book.pages[1].activity.id, "MCQ_6");
    EXPECT_LT(book.pages[1].activity.pos.y, -50);
    EXPECT_EQ(Texture::FromMemory(Content("Books/journey/cover-front.png")).Height(), 1024);

    Do("tap CloseBook");
    Files::Move("Books/journey", "sent");
    Do("tap SchoolBooks\nuntil Items/journey showing\nspoil page-2.png Page\ntap Items/journey");
    EXPECT_PRED_FORMAT2(IsSubstring, "page-2.png", Message());
    EXPECT_TRUE(Files::List("Books").empty());
    Do("forgive\ntap Items/journey");
    EXPECT_PRED_FORMAT2(IsSubstring, "My books", Message());
    EXPECT_FALSE(Seen("Items/journey").Get<Button>()->IsUsable());
    for (const std::string& file : Files::List("sent"))
        EXPECT_TRUE(file == "journey.pdf" || Content("sent/" + file) == Content("Books/journey/" + file)) << file;
    Picture("server");
    Fill("Search", "shy");
    EXPECT_TRUE(IsSeen("Items/shy_duck") && !IsSeen("Items/journey"));
    Do("tap Items/shy_duck");
    Message();
    EXPECT_EQ(Draft{"shy_duck"}.CountPictures(), 10) << "made in another storage";
}

TEST_F(BookTool, AFailedExportPublishesNothingAndCanBeTriedAgain)
{
    Import(MakePdf("tried", {Plain(400, 600), Plain(400, 600)}));
    Do("network off\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "list of books", Message());
    // With S held down, only the settings are exported, but a new book needs its pages, too.
    Do("network on\nspoil upload-files Page\nkeydown S\ntap Export\nkeyup S");
    EXPECT_PRED_FORMAT2(IsSubstring, "uploaded: page-0.png", Message());
    EXPECT_EQ(School().Templates(Records).find("tried"), std::string::npos);
    Do("spoil OCRData Page\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "Export it again", Message());
    Do("forgive\nexpect LoadingUI gone\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());

    Do("tap CloseBook\ntap AddPdf");
    Files::Delete("Books");
    Choose(DataFolder() + "tried.pdf", "Browse");
    for (const char* answer : {"Second", "First"}) {
        Do("tap AddBook/Panel/Apply");
        EXPECT_EQ(Question(answer), "Overwrite it? This book already exists! ");
    }
    Do("wait 0.1\nuntil LoadingUI gone\nuntil Progress gone\nwait 0.1");
    Do("tap Export\nwait 0.8\ntap First");
    Message();
    EXPECT_EQ(Saved("tried")._version, 2) << "made anew, it counts on from the service's";
}

TEST_F(BookTool, ABookThatAnotherAuthorHasExportedIsNotOverwrittenUnawares)
{
    constexpr const char* Infos = "Interactive3DBooksInfo";
    const std::string pdf = MakePdf("shared", {Plain(400, 600), Plain(400, 600)});
    Import(pdf);
    Do("tap Export");
    Message();
    Do("tap Export");
    EXPECT_EQ(Question("Second"), "Overwrite it? This book already exists! ") << "nobody else was here";

    const auto others = [&](int version) {
        ASSERT_TRUE(
            School().ChangeTemplates(Infos, fmt::format(R"([{{"_id": "{}", "_name": "shared", "_version": {}}}])",
                                                        Saved("shared")._id, version)));
    };
    others(1);
    Do("tap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "shared: somebody else has changed it", Question("Second"));
    Do("spoil upload-files Page\ntap Export");
    Question("First");
    Message();
    Do("forgive\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message()) << "theirs was given up knowingly";

    Do("tap Export\nuntil ToolsQuitPopup showing\nwait 0.6");
    others(4);
    Question("First");
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else", Question("First")) << "they were quicker than the answer";
    Message();
    EXPECT_EQ(Saved("shared")._version, 5);

    Do("tap CloseBook");
    Files::Delete("Books");
    Choose(pdf, "OneRun");
    Do("until Thumbnail1 showing\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "another book called shared", Question("Second")) << "begun from a PDF";

    TextMap<BookInfoObject> books;
    ASSERT_TRUE(FromJson(School().Templates(Infos), books));
    const std::string id =
        std::ranges::find(books, "shared", [](const auto& entry) { return entry._value._name; })->_key;
    const std::string page = School().UploadFolder() + "/bucket/OCRToolData/books_pages/" + id + "_page-1.png";
    school::WriteFile(page, "theirs");
    Do("spoil upload-files Page 9\nkeydown S\ntap Export\nkeyup S");
    Question("First");
    Message();
    Do("forgive\nspoil upload-files Page 0\nkeydown S\ntap Export\nkeyup S");
    Message();
    EXPECT_NE(school::ReadFile(page), "theirs") << "two books must not mix, at the second try neither";
}

/// Many scanners give all PDFs the same name.
TEST_F(BookTool, TwoPdfsOfOneNameAreTwoBooks)
{
    const auto scan = [](int pages) { return MakePdf("scan", std::vector(size_t(pages), Plain(400, 600))); };
    Import(scan(1));
    Do("tap Export");
    Message();
    Do("tap AddPdf");
    Choose(scan(2), "Browse");
    Do("tap AddBook/Panel/Apply\nwait 0.1");
    Picture("same_name");
    Do("tap SameBook/Panel/Cancel");
    Fill("BookTitle/Control", "gazelle");
    Picture("other_name");
    Do("tap AddBook/Panel/Apply\nwait 0.1\nuntil LoadingUI gone\nuntil Progress gone\nwait 0.1");
    EXPECT_EQ(Saved("scan").PageCount(), 1);
    EXPECT_EQ(Saved("gazelle").PageCount(), 2);

    // From here on, the author is a colleague on another computer, who makes a book while there is no network.
    Do("tap CloseBook");
    Files::Delete("Books");
    Do("network off");
    Import(scan(3));
    Do("network on\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "another book called scan", Question("Second"));
    Do("tap ShowSettings");
    Picture("settings_name");
    Fill("BookTitle/Control", "camel");
    Do("tap Settings/Panel/Apply\nuntil Settings gone\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_TRUE(IsListed("scan") && IsListed("camel"));
    EXPECT_EQ(LocalBooks(), std::vector<std::string>{"camel"});
    EXPECT_EQ(Files::List("Books/camel").size(), 5u) << "three pages, the record and the PDF";
}

TEST_F(BookTool, ACorrectedNameIsTheSameBook)
{
    Import(MakePdf("hare", {Plain(400, 600), Plain(400, 600)}));
    Do("tap Export");
    Message();
    const std::string id = Saved("hare")._id;
    std::vector<std::string> names(std::begin(RealNames::All), std::end(RealNames::All));
    names.push_back("\u0642\u0631\u0627\u0621\u0629/\u0643\u062A\u0627\u0628\u0629");
    int version = 0;
    for (std::string before = "hare"; const std::string& name : names) {
        NameBook(name);
        Do("tap Export");
        EXPECT_PRED_FORMAT2(IsSubstring, "former name at the school?\n" + before + "\n", Question("First"));
        EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
        EXPECT_EQ(std::tuple(Saved(name)._id, Saved(name)._version), std::tuple(id, ++version));
        EXPECT_TRUE(IsListed('"' + name + '"') && !IsListed('"' + before + '"')) << name;
        EXPECT_EQ(LocalBooks(), std::vector{name});
        before = name;
    }
    Do("tap Export");
    EXPECT_EQ(Question("Second"), "Overwrite it? This book already exists! ") << "once it has its name there";
}

/// Each school has its own numbering, so different books can have the same id.
TEST_F(BookTool, AnIdAloneDoesNotGiveUpSomebodyElsesBook)
{
    Import(MakePdf("moved", {Plain(400, 600), Plain(400, 600)}));
    Do("tap Export");
    Message();
    const std::string id = Saved("moved")._id;
    ASSERT_TRUE(School().ChangeTemplates("Interactive3DBooksInfo",
                                         fmt::format(R"([{{"_id": "{}", "_name": "resident"}}])", id)));
    for (const char* isNew : {"Second", "First"}) {
        EXPECT_EQ(Saved("moved")._id, id);
        Do("tap Export");
        EXPECT_PRED_FORMAT2(IsSubstring, "former name at the school?\nresident", Question("Second"));
        EXPECT_PRED_FORMAT2(IsSubstring, "a new book, beside this one?\nresident", Question(isNew));
    }
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_NE(Saved("moved")._id, id);
    EXPECT_TRUE(IsListed("resident") && IsListed("moved"));
}

/// If a book's first export fails, the next try asks no question, even if the book has a new name. But before another
/// book with the same id is exported, the tool asks whether both are the same book.
TEST_F(BookTool, AFailedExportGivesItsPlaceToNoOtherBook)
{
    Import(MakePdf("natvie", {Plain(400, 600), Plain(400, 600)}));
    Do("spoil upload-files Page\ntap Export");
    Message();
    Do("forgive");
    NameBook("native");
    Do("tap Export");
    Message();
    EXPECT_FALSE(IsListed("natvie")) << "no book of this name has arrived";
    ASSERT_EQ((Draft{"migrant", Saved("native")}.Save()), "") << "another school has given it the same id";
    Do("spoil upload-files Page\ntap Export");
    Question("First");
    Message();
    Do("forgive\ntap MyBooks\ntap Items/migrant\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "native", Question("Second"));
    EXPECT_PRED_FORMAT2(IsSubstring, "native", Question("Second"));
    EXPECT_TRUE(IsListed("native") && !IsListed("migrant"));
}

TEST_F(BookTool, IfTwoAuthorsExportABookAtOnceOneIsToldAndNothingMixes)
{
    Import(MakePdf("race", {Plain(400, 600), Plain(400, 600)}));
    Do("tap Export");
    Message();
    const std::string id = Saved("race")._id, page = School().UploadFolder() + "/bucket/OCRToolData/books_pages/" + id;
    const auto colleagueBegins = [&](int version) {
        ASSERT_TRUE(School().ChangeTemplates(
            "Interactive3DBooksInfo",
            fmt::format(R"([{{"_id": "{}", "_name": "race", "_version": {}}}])", id, version)));
        school::WriteFile(page + "_page-1.png", "theirs");
    };
    const std::string before = School().Templates(Records);

    Do("tap Export\nuntil ToolsQuitPopup showing\nwait 0.6\nnetwork late 1\ntap ToolsQuitPopup/Popup/Panel/First\n"
       "wait 0.5"); // the school's list of books is on its way to the tool
    colleagueBegins(1);
    Do("until ToolsQuitPopup showing\nnetwork on");
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else", Question("Second")) << "both began from the same edition";

    Do("tap Export\nuntil ToolsQuitPopup showing\nwait 0.6\nnetwork late 1\ntap ToolsQuitPopup/Popup/Panel/First");
    while (Saved("race")._version < 2)
        Do("wait 0.1");
    colleagueBegins(3); // the colleague has agreed to overwrite ours
    Do("network on");
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else has begun to export it", Message());
    EXPECT_EQ(school::ReadFile(page + "_page-1.png"), "theirs");
    EXPECT_EQ(School().Templates(Records), before);
    Do("tap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else", Question("First"));
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_EQ(Saved("race")._version, 4);

    NameBook(RealNames::Plus); // the colleague goes on under the former name
    Do("tap Export\nuntil ToolsQuitPopup showing\nwait 0.6\nnetwork late 1\ntap ToolsQuitPopup/Popup/Panel/First\n"
       "wait 0.5");
    colleagueBegins(5);
    Do("until ToolsQuitPopup showing\nnetwork on");
    EXPECT_PRED_FORMAT2(IsSubstring, "former name at the school?\nrace", Question("First"));
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else", Question("First"));
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_EQ(std::tuple(Saved(RealNames::Plus)._id, Saved(RealNames::Plus)._version), std::tuple(id, 6));
}

/// Both authors' tools read the same list of books, so both choose the same id for the new book.
TEST_F(BookTool, TwoNewBooksExportedAtOnceGetAnIdEach)
{
    Import(MakePdf("ours", {Plain(400, 600), Plain(400, 600)}));
    Do("network late 1\ntap Export");
    while (!IsListed("ours"))
        Do("wait 0.1");
    TextMap<BookInfoObject> books;
    ASSERT_TRUE(FromJson(School().Templates("Interactive3DBooksInfo"), books));
    const std::string id = std::ranges::find(books, "ours", [](const auto& entry) { return entry._value._name; })->_key;
    EXPECT_EQ(School().Templates(Records).find("ours"), std::string::npos) << "only its id is taken";
    ASSERT_TRUE(
        School().ChangeTemplates("Interactive3DBooksInfo", fmt::format(R"([{{"_id": "{}", "_name": "theirs"}}])", id)));
    Do("network on");
    EXPECT_PRED_FORMAT2(IsSubstring, "at the school now", Message());
    EXPECT_NE(Saved("ours")._id, id);
    EXPECT_TRUE(IsListed("theirs") && IsListed("ours"));
    EXPECT_EQ(Saved("ours")._version, 0);
}

TEST_F(BookTool, ABookGoesFromAuthorToAuthorAndBack)
{
    const auto sitDown = [](std::string_view author) {
        SitDown(author);
        Do("scene OCRStart\nuntil AddPdf showing\nwait 0.1");
    };
    const auto fetch = [](std::string_view name) {
        Do("tap SchoolBooks\nuntil Items/shy_duck showing");
        Fill("Search", name); // the list is long
        Do(fmt::format("tap \"Items/{}\"", name));
        Message();
        Do(fmt::format("key Escape\ntap MyBooks\ntap \"Items/{}\"", name));
    };
    sitDown("muna");
    Import(MakePdf("relay", {Plain(400, 600), Plain(400, 600)}));
    Do("tap AddWord\ntap Export");
    Message();

    sitDown("omar");
    fetch("relay");
    Do("tap AddWord\ntap Export");
    EXPECT_EQ(Question("First"), "Overwrite it? This book already exists! ") << "it is built on hers";
    Message();
    NameBook(RealNames::InBrackets);
    Do("tap Export");
    Question("First");
    Message();

    sitDown("muna");
    Do("tap MyBooks\ntap Items/relay\ntap Export");
    EXPECT_PRED_FORMAT2(IsSubstring, RealNames::InBrackets, Question("First"));
    EXPECT_PRED_FORMAT2(IsSubstring, "somebody else", Question("Second"));
    Do("tap Delete");
    Question("First");
    fetch(RealNames::InBrackets);
    EXPECT_EQ(Saved(RealNames::InBrackets).pages[0].words.size(), 2u);
    SitDown("");
}

TEST_F(BookTool, NamesFromTheServiceLeadNowhereElse)
{
    ASSERT_TRUE(School().ChangeTemplates(Records, R"([{"_id":"X1","_name":"..","pages":[]},
        {"_id":"X2","_name":"sly","pages":[{"page":"page-1/../../x.png"}]}, {"_id":"X3","_name":"bare","pages":[]}])"));
    Do("tap SchoolBooks\nuntil Items/sly showing");
    const auto choose = [](std::string_view name) {
        Fill("Search", name); // the list is long
        Do(fmt::format("tap Items/{}", name));
    };
    for (const char* name : {"sly", ".."}) {
        choose(name);
        EXPECT_PRED_FORMAT2(IsSubstring, "names", Message());
    }
    choose("bare");
    Message();
    Do("tap ServerBooks/Panel/Cancel\ntap MyBooks\ntap Items/bare");
    EXPECT_EQ(Message(), "This book has no pages");
    EXPECT_EQ(Files::List("Books"), std::vector<std::string>{"bare/"});
    Do("tap AddWord\ntap FindWords/AllPages\ntap Export\ntap ShowReader\ntap ShowPreview\ntap Forward");
}
