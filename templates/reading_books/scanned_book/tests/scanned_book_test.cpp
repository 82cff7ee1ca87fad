#include "content/activity/tests/playing_activity.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/sound/speaker.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/button.h"
#include "templates/reading_books/scanned_book/scanned_book_viewer.h"
#include "templates/reading_books/scanned_book/ui_popup.h"

namespace {
using namespace ocr_book;

class ScannedBook : public PlayingActivity {
protected:
    void Open(std::string_view mode)
    {
        Play(Content("Interactive3DBooksOCRData_1"));
        RunUntil([this] { return Seen("Front"); });
        Run(2);
        Press(mode);
    }
    void Press(std::string_view name) const
    {
        Touch(*Seen(name));
        Run(0.1f);
    }
    void Forward() const { Swipe("LeftPage", "RightPage"); }
    void Backward() const { Swipe("RightPage", "LeftPage"); }
    void Swipe(std::string_view from, std::string_view to) const
    {
        Drag(*Page(from), *Page(to));
        Run(0.7f);
    }
    ScannedBookViewer& Viewer() const { return *_canvases->Owner().GetBelow<ScannedBookViewer>(); }
    Object* Page(std::string_view side) const { return Seen("Paper")->Find("Layers")->Find(side); }
    Speaker& Voice() const { return *Viewer().Owner().Child(0).Get<Speaker>(); }
    int Marked(std::string_view page) const { return Page(page)->Find("Words")->ChildCount(); }
    bool IsUsable(std::string_view name) const { return Seen(name)->Get<Button>()->IsUsable(); }
};

Book BookOf(size_t pages)
{
    Book book;
    for (size_t n = 0; n < pages; ++n)
        book.pages.emplace_back().page = "page-" + std::to_string(n) + ".png";
    return book;
}

}

TEST_F(ScannedBook, TheRightPageIsReadThenTheLeftAndAgainOnRequest)
{
    Open("Listen");
    Backward();
    EXPECT_EQ(Viewer().Spread(), 0);
    Forward();
    RunUntil([this] { return Marked("RightPage") == 2; });
    EXPECT_EQ(Marked("LeftPage"), 0);

    Touch(*Seen("Voice"));
    const int marked = Marked("RightPage");
    Run(8);
    EXPECT_EQ(Marked("RightPage"), marked) << "paused";
    Touch(*Seen("Voice"));
    RunUntil([this] { return Marked("LeftPage") > 0; });
    RunUntil([this] { return !Seen("Pause"); });
    EXPECT_EQ(Viewer().Spread(), 1);
    Touch(*Seen("Voice"));
    RunUntil([this] { return Marked("RightPage") == 1; });
}

TEST_F(ScannedBook, AnActivityHoldsTheVoiceUntilItIsClosed)
{
    Open("Listen");
    for (int turn = 0; turn < 4; ++turn)
        Forward();
    RunUntil([this] { return Voice().IsPlaying(); });
    Viewer().IconClicked.Raise("no such content");
    EXPECT_TRUE(Voice().IsPlaying());
    Press("Play");
    ASSERT_TRUE(Seen("Window"));
    Run(6);
    EXPECT_FALSE(Voice().IsPlaying());
    Touch(*Seen("Window")->Find("Header/Back"));
    Run(0.1f);
    EXPECT_TRUE(Voice().IsPlaying());
    EXPECT_EQ(_reports, 0);
}

TEST_F(ScannedBook, CountsAsReadOnlyAfterItsTime)
{
    Open("Alone");
    for (int turn = 0; turn < 5; ++turn)
        Forward();
    ASSERT_TRUE(Seen("End"));
    EXPECT_FALSE(IsUsable("Read") || IsUsable("Like"));
    Press("Return");
    Run(20);
    EXPECT_FALSE(Voice().IsPlaying());
    Forward();
    Press("Like");
    EXPECT_FALSE(IsUsable("Dislike"));
    Press("Read");
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    Run(4);
    EXPECT_EQ(_reports, 1);
}

TEST_F(ScannedBook, TheToolsBooksMayBeLongShortOrWithoutTheirFiles)
{
    Open("Alone");
    EXPECT_FALSE(Viewer().LoadFromTool("none"));
    for (const auto& [pages, onePage, turns] : {std::tuple{60, 0, 30}, {11, 0, 6}, {1, 0, 1}, {3, 1, 3}}) {
        Book book = BookOf(size_t(pages));
        book._onePage = onePage;
        book.pages[0].audio = "missing.mp3";
        Files::Write("Books/draft/draft.txt", ToJson(book));
        ASSERT_TRUE(Viewer().LoadFromTool("draft"));
        Viewer().StartBookWithAudioMode(true);
        RunUntil([this] { return !Seen("Pause"); });
        for (; Viewer().CanTurn(1); Run(0.05f)) {
            Viewer().Turn(1);
            EXPECT_LE(Viewer().PicturesInMemory(), 6u);
        }
        EXPECT_EQ(Viewer().Spread(), turns) << pages;
    }
}

TEST_F(ScannedBook, TheToolsIconStaysOnItsPage)
{
    Open("Alone");
    UI_Popup& icon = *Page("LeftPage")->GetBelow<UI_Popup>();
    ActivityInfo saved;
    saved.pos = {10, 10};
    icon.isEditable = true;
    icon.Changed.Add(&icon, [&](const ActivityInfo& info) { saved = info; });
    icon.ShowPopup(saved);
    Run(0.6f);
    icon.SizeIcon(5);
    icon.IconDirection(false);
    icon.UpdateInfo("هَيَّا", "MCQ_1");
    Drag(icon.Owner(), *Page("RightPage"));
    EXPECT_NEAR(saved.pos.x, 768 / 2 - 85 * 1.9, 0.1);
    EXPECT_EQ(saved.id, "MCQ_1");
    EXPECT_TRUE(Seen("OnTheRight") && !Seen("OnTheLeft"));
}

TEST_F(ScannedBook, AddressesMoveToTheSchoolInUse)
{
    const std::string bucket = StorageAddresses::BucketUrl;
    const std::pair<std::string, std::string> cases[] = {{"https://old.com/OCR/pages", bucket + "OCR/pages/"},
                                                         {"http://old.org/http/", bucket + "http/"},
                                                         {bucket + "pages/", bucket + "pages/"},
                                                         {"pages/pages", "pages/pages/"}};
    for (const auto& [stored, wanted] : cases) {
        Book book = BookOf(2);
        book._id = "IB1";
        book._bookPagesPath = stored;
        book._endPageImage = "drawn.png";
        book.MoveToActiveBucket();
        EXPECT_EQ(book.PictureAddress(book.CoverPicture()), wanted + "IB1_page-0.png");
        EXPECT_EQ(book.PictureAddress(book.EndPicture()), wanted + "IB1_cover-back.png");
    }
}
