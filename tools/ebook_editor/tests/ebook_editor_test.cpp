#include "backend/metadata/tools_data.h"
#include "backend/requests/response_cache.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/lists/drop_down.h"
#include "engine/ui/slider.h"
#include "school/server/school.h"
#include "shell/boot/app_launcher.h"
#include "tests/real_names.h"
#include "tools/ebook_editor/book_behaviour.h"
#include "tools/editing/abstract_tool.h"
#include "tools/editing/typed_values.h"
#include "tools/synchronising/template_sync.h"
#include "tools/tests/at_desk.h"
#include <fmt/format.h>

namespace {

constexpr int Books = int(ToolType::InteractiveBookDesign);

class EbookEditor : public AtDesk {
protected:
    static InteractiveEbooksEditorData Stored(std::string_view id)
    {
        return dynamic_cast<const InteractiveEbooksEditorData&>(*Metadata().GetProductionToolsData(id));
    }
    static std::vector<IEbookPaper> Pages()
    {
        return Seen("IBookEditor").Get<ebook_editor::BookBehaviour>()->GetPages();
    }
    static std::vector<IEbookLineData> Lines(size_t page = 0) { return Pages().at(page)._lineData; }
    static std::string Times() // of the first line's markers
    {
        std::string times;
        const std::vector<IEbookLineData> lines = Lines();
        for (const IEbookTimeLine& marker : lines[0]._timeLine)
            times += fmt::format("{:.1f} ", marker._timeInSeconds);
        return times;
    }
    /// Returns the pages as JSON, but without the markers' positions on the screen.
    static std::string Written(std::vector<IEbookPaper> pages)
    {
        for (IEbookPaper& page : pages)
            for (IEbookLineData& line : page._lineData)
                for (IEbookTimeLine& marker : line._timeLine)
                    marker._position = {};
        return ToJson(pages);
    }
    static std::string PictureNumbers() // of the sample book's pages, in their order now
    {
        std::string numbers;
        for (const IEbookPaper& page : Pages())
            numbers += page._image.substr(page._image.find("page_") + 5, 1);
        return numbers;
    }

    static void Choose(std::string_view list, int index) { Seen(list).Get<DropDown>()->Set(index); }
    static void Shortcut(std::string_view keys) { Do(fmt::format("key {}\nwait 0.6", keys)); }
    static void AnswerName(std::string_view name) { Fill("Form/Name", name); }
    static void AwaitClip()
    {
        for (int n = 0; n < 600 && !Seen("Player/Position").Get<Slider>()->IsUsable(); ++n)
            Do("wait 0.1");
    }
    static void Save() { Do("tap Bar/Back\nwait 0.5\ntap First\nwait 1"); }

    /// Makes a page as an author does, dragging the player's slider to the time of each marker.
    static void WritePage(size_t number, const IEbookPaper& model)
    {
        const IEbookLineData& line = model._lineData.at(0);
        Do(fmt::format("tap AddPage\ntap Items/{}\ntap Bar/Picture", number));
        AnswerName(model._image);
        Do("tap AddLine\ntap Line0/Box/Field");
        Hand::Type(line._lineAttributes._text);
        const Point handle = Hand::Middle(Seen("Line0/Box/Handle"));
        Hand::Drag(handle, handle - Point{0, 360});
        Do("tap Bar/Audio\ntap AddClip");
        AnswerName(line._audioFile);
        AwaitClip();
        const Object& way = Seen("Player/Position/Way");
        const float length = Seen("Player/Position").Get<Slider>()->Highest();
        for (const IEbookTimeLine& marker : line._timeLine) {
            const float part = std::min((marker._timeInSeconds + 0.05f) / length, 1.f);
            Hand::Stroke({Hand::Middle(Seen("Position/Way/Handle")), Hand::PlaceOf(way, {0, 30, 0}),
                          Hand::PlaceOf(way, {way.Size()._x * (part - 0.5f), 0, 0})},
                         6000);
            Do("tap AddMarker");
        }
    }
};

}

TEST_F(EbookEditor, ABookOfFourPagesReachesAChild)
{
    const std::string id = RealNames::Apostrophe;
    NewRecord(Books, id);
    const InteractiveEbooksEditorData model = Stored("BOOK3");
    Picture("book-empty");
    Do("key Ctrl+S\nwait 0.5\ntap Ok\nwait 0.5\nexpect IBookEditor showing"); // a book without pages can't be saved

    for (size_t n = 0; n < 4; ++n)
        WritePage(n, model._ebookPages[n]);
    Picture("book-markers");
    Do("tap Bar/Popup");
    Fill("Content/Control", " MCQ_6 ");
    Fill("Words/Control", "هَيَّا");
    EXPECT_FALSE(IsSeen("Icons/Icon")) << "without a position";
    Do("tap Position/Control\ntap Item#2\nexpect Icons/Icon showing\nwait 1");
    Picture("book-popup");
    Save();
    Do("until OneButtonPopup showing\nwait 0.5\ntap Ok\nwait 0.5");

    const InteractiveEbooksEditorData book = Stored(TypedId(id));
    ASSERT_EQ(book._ebookPages.size(), 4u);
    EXPECT_EQ(book._screenHeight, 1080);
    EXPECT_EQ(book._ebookPages[3]._contentDetails._contentID, "MCQ_6");
    for (size_t n = 0; n < 4; ++n) {
        const IEbookLineData &line = book._ebookPages[n]._lineData.at(0), &wanted = model._ebookPages[n]._lineData[0];
        EXPECT_EQ(line._lineAttributes._text, wanted._lineAttributes._text);
        EXPECT_LT(line._lineAttributes._position.y, -250);
        EXPECT_EQ(line._audioFile, wanted._audioFile);
        ASSERT_EQ(line._timeLine.size(), wanted._timeLine.size());
        for (size_t m = 0; m < line._timeLine.size(); ++m)
            EXPECT_NEAR(line._timeLine[m]._timeInSeconds, wanted._timeLine[m]._timeInSeconds, 0.11);
    }

    CustomMenuItems::SeedFolder = DataFolder() + "Seeds";
    Do("tap Bar/Close\ntap Start/ContentTester\nuntil ChooseFiles showing\ntap ChooseFiles\ntap "
       "ProductionToolsData/Box");
    PublishChosen();
    TypeInto("Bar/Id", id);
    Do("tap Bar/Play\nuntil Listen showing\nwait 1.5\ntap Back\nuntil ChooseFiles showing\ntap Bar/Back\nwait 0.5");

    // Empty the local list of records. Now the book must be downloaded from the school, as in a child's app.
    Files::Write("JSONs/ProductionToolsData.txt", "{}");
    Files::Write("JSONs/TemplatesConfigV2.txt", School().File("files/templates/JSONs/TemplatesConfigV2.txt"));
    QirelPromiseResolver::ClearData();
    Metadata().Initialize(*AppLauncher::instance());
    Do("wait 2");
    Metadata().RefreshToolsData();
    Do("scene ContentTester\nuntil ChooseFiles showing");
    TypeInto("Bar/Id", id);
    Do("tap Bar/Play\nuntil Listen showing\nwait 1.5\ntap Listen\nuntil Light showing\nwait 0.9\nexpect sound");
    Picture("book-read");
    Do("wait 16\ndrag Book/LeftPage to Book/RightPage\nwait 1\nuntil Light showing\nexpect Icons/Icon showing\nwait 1");
    Picture("book-read-on");
    Do("tap Exit\nuntil ChooseFiles showing");
}

TEST_F(EbookEditor, OpeningChangesNothingSoNobodyAsksWhetherToSave)
{
    for (const char* id : {"BOOK1", "BOOK5"}) {
        OpenRecord(Books, id);
        const InteractiveEbooksEditorData before = Stored(id);
        Do("tap Line0/Box/Handle\ntap TwoPages\nwait 0.5");
        Picture(id);
        const auto& now = *Seen("IBookEditor").Get<AbstractTool>()->Edited().As<InteractiveEbooksEditorData>();
        EXPECT_EQ(Written(now._ebookPages), Written(before._ebookPages)) << id;
        EXPECT_EQ(now._screenHeight, before._screenHeight);
        Do("tap Bar/Back\nwait 0.5\nexpect IBookEditor gone\nexpect ToolsQuitPopup gone");
    }
}

TEST_F(EbookEditor, PagesAreReorderedBorrowedAndDeleted)
{
    OpenRecord(Books, "BOOK3");
    const auto deletePage = [] { Do("tap DeletePage\nwait 0.5\ntap First\nwait 0.5"); };
    Do("tap DeletePage\nexpect First gone"); // no page was chosen

    Do("tap Items/2\ntap TwoPages\ndrag Items/2 to Items/0");
    EXPECT_EQ(PictureNumbers(), "31245678");
    EXPECT_EQ(TextOf("Single/Paper/Badge"), "0") << "the page on show has moved with its thumbnail";

    Do("tap TwoPages\ntap Left/Paper/Lines/Line0/Box/Handle\ntap Bold");
    EXPECT_EQ(Lines(1)[0]._lineAttributes._fontStyles, "b");
    Do("tap DeletePage\nwait 0.5\nkey Escape\nwait 0.6\nexpect ToolsQuitPopup gone"); // Escape means "No"
    deletePage();
    EXPECT_EQ(PictureNumbers(), "1245678");
    Do("tap AddLine");
    EXPECT_EQ(Lines(0).size(), 2u) << "the toolbar works on the page that took its place";

    Do("wheel Strip -20\ntap Items/6\ntap TwoPages\nexpect Double gone");
    for (int left = 7; left > 0; --left)
        deletePage();
    Do("expect NoPage showing\ntap AddLine\ntap Bar/Picture");
    Shortcut("Ctrl+Z");
    EXPECT_TRUE(Pages().empty());
    Do("tap Bar/Back\nwait 0.5\ntap Second\nwait 0.5");
    EXPECT_EQ(Stored("BOOK3")._ebookPages.size(), 8u);
}

TEST_F(EbookEditor, TheDeleteKeyEmptiesALineBeforeItRemovesIt)
{
    OpenRecord(Books, "BOOK3");
    Do("tap AddLine\ntap Line1/Box/Field\ntype ab");
    for (const char* left : {"a", ""}) {
        Shortcut("Backspace");
        EXPECT_EQ(Lines().at(1)._lineAttributes._text, left);
    }
    Do("tap Bar/Picture\ntap ReplacePicture");
    Shortcut("Backspace");
    Do("tap Cancel\ntap Bar/Popup\ntap Content/Control");
    Shortcut("Backspace");
    EXPECT_EQ(Lines().size(), 2u) << "that was typed elsewhere";
    EXPECT_EQ(PictureNumbers(), "12345678");

    Do("tap Line1/Box/Field");
    Shortcut("Backspace");
    EXPECT_EQ(Lines().size(), 1u);
    Shortcut("Ctrl+Z");
    Do("tap Line1/Box/Field\ntype abcdef\nkey Backspace 1.6");
    EXPECT_EQ(Lines().size(), 1u) << "held";
}

TEST_F(EbookEditor, NoKeyChangesThePageBehindAPopup)
{
    OpenRecord(Books, "BOOK3");
    const size_t markers = Lines()[0]._timeLine.size();
    Do("tap Items/0\ntap Line0/Box/Handle\ntap Markers/1");
    for (const auto& [open, close] : {std::pair{"DeletePage", "tap Second"}, {"Colour/Control", "key Escape"}}) {
        Do(fmt::format("tap {}\nwait 0.5", open));
        Shortcut("Delete");
        Do(fmt::format("{}\nwait 0.5", close));
        EXPECT_EQ(Lines()[0]._timeLine.size(), markers) << open;
    }
    Shortcut("Delete");
    EXPECT_EQ(Lines()[0]._timeLine.size(), markers - 1);
}

TEST_F(EbookEditor, LinesMarkersAndColoursCanBeTakenBack)
{
    OpenRecord(Books, "BOOK3");
    const std::string start = Written(Pages());
    const size_t markers = Lines()[0]._timeLine.size();
    Shortcut("Ctrl+V");
    Do("tap Line0/Box/Handle");
    Shortcut("Ctrl+C");
    Do("tap Items/1");
    Shortcut("Ctrl+V");
    EXPECT_EQ(Lines(0).size() + Lines(1).size(), 2u) << "a line is pasted only on its own page";
    Do("tap Items/0");
    Shortcut("Ctrl+V");
    EXPECT_EQ(ToJson(Lines().at(1)), ToJson(Lines()[0]));
    Shortcut("Ctrl+Z");

    Do("tap Line0/Box/Handle\ntap Colour/Control\nwait 0.1\ntap FF0000\ntap Apply\nexpect Colour/Control/Code text "
       "\"#FF0000\"");
    Do("tap Bar/Audio");
    AwaitClip();
    Do("tap Player/Play\nwait 1.5\nexpect sound\ntap AddMarker\ntap Player/Play\nwait 0.3\nexpect silence");
    EXPECT_NEAR(Lines()[0]._timeLine.at(3)._timeInSeconds, 1.55, 0.2) << "between those before and after it";
    Do("tap Markers/2");
    Shortcut("Ctrl+C");
    Shortcut("Ctrl+V");
    EXPECT_EQ(Lines()[0]._timeLine.size(), markers + 2);
    EXPECT_EQ(Lines()[0]._timeLine.at(3)._timeInSeconds, 0.7f);
    for (int n = 0; n < 4; ++n) // one more than there is to undo
        Shortcut("Ctrl+Z");
    EXPECT_EQ(Written(Pages()), start);

    const std::string times = Times();
    Do("tap Markers/1\nkey Delete 1.2\nwait 0.5\ntap Markers/2\ntap RemoveMarker");
    EXPECT_EQ(Times(), "0.0 0.7 2.7 4.0 4.9 5.8 ");
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Times(), "0.0 0.7 1.8 2.7 4.0 4.9 5.8 ");
    Do("tap DeleteLine\nexpect Player gone\nexpect AddClip showing");
    Shortcut("Ctrl+Z");
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Times(), times) << "it was taken from the line that has come back";
}

TEST_F(EbookEditor, UndoTakesNothingThatWasTypedWithoutAQuestion)
{
    OpenRecord(Books, "BOOK3");
    const auto write = [](std::string_view line) { Do(fmt::format("tap AddLine\ntap {}/Box/Field\ntype ab", line)); };
    write("Line1");
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Lines().at(1)._lineAttributes._text, "ab") << "while somebody types, the keys are the field's";
    Do("tap Bar/Popup\ntap Content/Control\ntype MCQ");
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Lines().size(), 2u);

    Do("tap Line1/Box/Handle");
    Shortcut("Ctrl+Z");
    Picture("book-undo");
    Do("tap ToolsQuitPopup/Popup/Panel/Second\nwait 0.6");
    EXPECT_EQ(Lines().size(), 2u);
    write("Line2");
    Do("tap Line2/Box/Handle");
    Shortcut("Ctrl+Z");
    Do("tap ToolsQuitPopup/Popup/Panel/First\nwait 0.6");
    EXPECT_EQ(Lines().size(), 2u);

    Do("tap Line0/Box/Handle\ntap Bar/Audio\ntap RemoveClip\nwait 0.4\ntap Second\nwait 0.6");
    EXPECT_FALSE(Lines()[0]._timeLine.empty());
    Do("tap RemoveClip\nwait 0.4\ntap First\nwait 0.6");
    EXPECT_TRUE(Lines()[0]._timeLine.empty());
}

TEST_F(EbookEditor, WorkOnANewPageCanBeTakenBackToo)
{
    NewRecord(Books, "UNDONE");
    Do("tap AddPage\ntap Items/0\ntap AddLine\ntap Line0/Box/Field\ntype \"بَابٌ\"\ntap DeleteLine");
    EXPECT_TRUE(Lines().empty());
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Lines().at(0)._lineAttributes._text, "بَابٌ");
    Do("tap AddLine");
    Shortcut("Ctrl+Z");
    EXPECT_EQ(Lines().size(), 1u);
}

TEST_F(EbookEditor, InspectorsWriteIntoTheRecord)
{
    NewRecord(Books, "LOOKS");
    Do("tap AddPage\ntap Items/0\ntap AddLine\ntap Line0/Box/Field\ntype \"هَذَا بَيْتٌ\"");
    EXPECT_FALSE(Lines()[0]._lineAttributes._fontStyles);
    for (const auto& [button, alignment] : {std::pair{"Left", 0}, {"Centre", 1}, {"Right", 2}}) {
        Do(fmt::format("tap Alignment/{}", button));
        EXPECT_EQ(Lines()[0]._lineAttributes._alignment, alignment);
    }
    Do("tap Bold\ntap Underline\ntap Bold\ntap Italic\ntap Highlight/Control\nwait 0.1\ntap FF0000\ntap Apply");
    Choose("Size/Control", 48);
    const LineAttributes look = Lines()[0]._lineAttributes;
    EXPECT_EQ(fmt::format("{} {} {} {}", *look._fontStyles, look._alignment, look._fontSize, look._highlightColor),
              "ui 2 48 #FF0000");

    Do("tap Bar/Audio\ntap AddClip\ntap ByLine");
    AnswerName("BLANK.MP3");
    Picture("book-clip");
    AnswerName("BLANK"); // the dialog is still open, because it doesn't accept the name of an MP3 file
    AwaitClip();
    Do("expect Player/File text BLANK.wav\nexpect AddMarker gone");
    EXPECT_EQ(Lines()[0]._audioFile, "BLANK");
    Do("tap ReplaceClip\nexpect Form/Name showing\ntap Cancel\ntap RemoveClip\nexpect Player gone\ntap Bar/Picture");
    AnswerName("");
    AnswerName("owl.png");
    Do("until Background showing\ntap RemovePicture\nkey Escape\nkey Escape\nexpect CollectImageData gone\nexpect "
       "Background gone");
    EXPECT_EQ(Pages()[0]._image + Lines()[0]._audioFile, "");

    Do("tap Bar/Popup");
    Fill("Content/Control", "MCQ_6");
    EXPECT_EQ(Pages()[0]._contentDetails._contentID, "MCQ_6");
    Do("tap DeletePopup\nexpect DeletePopup gone");
    EXPECT_EQ(Pages()[0]._contentDetails._contentID, "");
}

TEST_F(EbookEditor, ANameThatIsBeingTypedOutlivesACrash)
{
    const auto crash = [] {
        Do("wait 11\nscene ProductionApp\nuntil ToolsQuitPopup showing\nwait 0.6\ntap First\nwait 1\ntap Items/0");
    };
    NewRecord(Books, "NAMES");
    Do("tap AddPage\ntap Items/0\ntap Bar/Picture\ntype owl.png");
    crash();
    EXPECT_EQ(Pages()[0]._image, "owl.png");
    Do("tap AddLine\ntap Line0/Box/Field\ntap Bar/Audio\ntap AddClip\ntype BLANK");
    crash();
    EXPECT_EQ(Lines()[0]._audioFile, "BLANK");
}

TEST_F(EbookEditor, AVoiceThatTheSchoolHasOnlyForChildrenIsTimed)
{
    NewRecord(Books, "VOICE");
    Do("tap AddPage\ntap Items/0\ntap AddLine\ntap Line0/Box/Field\ntap Bar/Audio\ntap AddClip\nspoil LTRS0003.wav "
       "Missing 9");
    AnswerName("LTRS0003");
    AwaitClip();
    EXPECT_TRUE(Seen("Player/Position").Get<Slider>()->IsUsable());
    Do("forgive");
}
