#include "content/activity/tests/playing_activity.h"
#include "content/inputs/playable_input.h"
#include "content/play/item_done.h"
#include "core/audio/audios_resolver.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/draw/pictures/picture_files.h"
#include "engine/scene/app.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/storage/files.h"
#include "engine/storage/json.h"
#include "engine/ui/button.h"
#include "engine/ui/devices/hand.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "templates/reading_books/scanned_book/scanned_book_viewer.h"
#include "templates/reading_books/scanned_book/ui_popup.h"
#include "templates/reading_books/story_book/interactive_ebook_end_page.h"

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

std::string BlankPicture(int width, int height)
{
    return WritePng(width, height, std::vector<uint8_t>(size_t(4 * width * height), 255).data());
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
    for (int turn = 0; turn < 6; ++turn)
        Forward();
    ASSERT_TRUE(Seen("End"));
    EXPECT_FALSE(Seen("Read") || Seen("Like") || Seen("Return"));
    Press("BackToTheBook");
    Run(20);
    EXPECT_FALSE(Voice().IsPlaying());
    Forward();
    Press("Like");
    EXPECT_FALSE(IsUsable("Dislike"));
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    Run(4);
    EXPECT_EQ(_reports, 1);
}

TEST_F(ScannedBook, TwoPagesAreReadSoonerThanTheToolAsksButNotThanTheirAuthorDoes)
{
    auto& book = const_cast<Interactive3DBooksOCRDataInput&>(
        *PlayableInput<Interactive3DBooksOCRDataInput>(Content("Interactive3DBooksOCRData_1")));
    const Interactive3DBooksOCRDataInput authored = book;
    book.pages.resize(2);
    const int fromTheTool = Interactive3DBooksOCRDataInput()._ebookMinimumTime;
    for (const auto& [asked, enough] : {std::pair{fromTheTool, 8.f}, {30, 30.f}}) {
        book._ebookMinimumTime = asked;
        Open("Alone");
        Forward();
        for (const float wait : {0.f, enough / 2}) {
            Run(wait);
            Forward();
            EXPECT_FALSE(Seen("Read")) << asked;
            Press("BackToTheBook");
        }
        Run(enough / 2);
        Forward();
        EXPECT_TRUE(Seen("Read")) << asked;
        Press("Back");
    }
    book = authored;
}

TEST_F(ScannedBook, AChildWhoHasHeardTheLastPageAndLeavesNeedntBeginAgain)
{
    Open("Listen");
    Forward();
    Run(21);
    for (int turn = 1; turn < 5; ++turn)
        Forward();
    Run(2);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(ScannedBook, AChildWhoReadsAloneHasReadTheBookWhenLeavingFromTheLastPageAfterEnoughTime)
{
    using enum GameplayProgress;
    for (const auto& [turns, seconds, outcome] : {std::tuple{5, 21.f, Complete}, {5, 1.f, Quit}, {4, 21.f, Quit}}) {
        Open("Alone");
        for (int turn = 0; turn < turns; ++turn)
            Forward();
        Run(seconds);
        Press("Back");
        EXPECT_EQ(_outcome, outcome) << turns << " turns, " << seconds << " s";
        _outcome.reset();
    }
}

TEST_F(ScannedBook, IsHeardOnlyIfItsAuthorAllowsItAndItHasAVoice)
{
    Open("Listen");
    EXPECT_TRUE(Seen("Pause"));
    struct Offer {
        const char *_record, *_voice;
        bool _canListen;
    };
    for (const auto& [record, voice, canListen] : {Offer{"{}", "1.mp3", true}, // older than _listeningModeEnabled
                                                   {R"({"_listeningModeEnabled":true})", "1.mp3", true},
                                                   {R"({"_listeningModeEnabled":1})", " ", false},
                                                   {R"({"_listeningModeEnabled":0})", "1.mp3", false}}) {
        Book book = BookOf(3);
        ASSERT_TRUE(FromJson(record, static_cast<Interactive3DBooksOCRDataInput&>(book)));
        book.pages[1].audio = voice;
        Viewer().LoadBook(book);
        Run(0.1f);
        EXPECT_EQ(IsUsable("Listen"), canListen) << record;
        Press("Front");
        EXPECT_EQ(bool(Seen("Voice")), canListen) << record;
    }
}

TEST_F(ScannedBook, AChildWhoPutsTheTabletAwayAtTheLastPageNeedntBeginAgain)
{
    int done = 0;
    const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { ++done; });
    Open("Alone");
    Run(21);
    for (int turns = 0; turns < 6; ++turns, Forward()) {
        EXPECT_EQ(done, 0) << turns << " turns";
        App::SetPaused(true);
        App::SetPaused(false);
    }
    EXPECT_EQ(done, 2) << "behind it, it is read in any case";
    ContentPlayer::ItemDone.Remove(listening);
}

TEST_F(ScannedBook, TheToolsBooksMayBeLongShortOrWithoutTheirFiles)
{
    Open("Alone");
    EXPECT_FALSE(Viewer().LoadFromTool("none"));
    for (const auto& [pages, onePage, turns] : {std::tuple{60, 0, 31}, {11, 0, 6}, {2, 0, 2}, {1, 0, 1}, {3, 1, 3}}) {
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

TEST_F(ScannedBook, TheLastPageIsSeenAndHeardBeforeTheEndHowManyThereAre)
{
    Open("Alone");
    for (const int pages : {1, 2, 3, 4, 5}) {
        Book book = BookOf(size_t(pages));
        book.pages.back().audio = "voice.wav";
        Files::Write("Books/draft/draft.txt", ToJson(book));
        Files::Write("Books/draft/voice.wav", ToWav({8000, 1, std::vector<int16_t>(8000)}));
        ASSERT_TRUE(Viewer().LoadFromTool("draft"));
        RunUntil([this] { return Seen("Listen"); });
        Press("Listen");
        while (!Voice().IsPlaying() && Viewer().CanTurn(1)) {
            RunUntil([this] { return Voice().IsPlaying() || !Seen("Pause"); });
            if (!Voice().IsPlaying())
                Viewer().Turn(1);
        }
        EXPECT_TRUE(Voice().IsPlaying()) << pages;
        EXPECT_TRUE(Viewer().CanTurn(1)) << "no end page lies over it";
        EXPECT_EQ(Viewer().Spread(), pages / 2);
    }
}

TEST_F(ScannedBook, TheSliderStaysWithTheFingerWhileTheVoiceGoesOn)
{
    Open("Listen");
    Forward();
    const Object& bar = *Viewer().Owner().GetBelow<Slider>()->_handle->Parent();
    const Point3 sixth = bar.ToWorld({bar.Size()._x * (0.5f - 6.f / 9), 0, 0});
    Input::InjectDown({sixth._x, sixth._y});
    RunUntil([this] { return Marked("LeftPage") > 0; });
    Input::InjectUp();
    RunUntil([this] { return Viewer().Spread() == 3 && Voice().IsPlaying(); });
    Run(1);
    EXPECT_EQ(Marked("RightPage"), 0) << "it reads from the chosen page";
    EXPECT_GT(Marked("LeftPage"), 0);
}

TEST_F(ScannedBook, ATapCallsTheSliderWhichGoesAgainByItself)
{
    Open("Listen");
    Forward();
    Run(5);
    const Object& slider = Viewer().Owner().GetBelow<Slider>(Hidden::Too)->Owner();
    const float away = slider.WorldPosition()._y;
    const auto isHere = [&] { return std::abs(slider.WorldPosition()._y - away) > 50; };
    for (const bool isCalled : {true, false, true}) {
        Touch(*Page("RightPage"));
        Run(0.8f);
        EXPECT_EQ(isHere(), isCalled);
    }
    Run(4);
    EXPECT_FALSE(isHere());
}

TEST_F(ScannedBook, AChildWhoOnlyTapsTheFirstPageHearsThatItCanBeTurned)
{
    Open("Alone");
    Run(6);
    EXPECT_FALSE(DoesAnybodySpeak());
    for (int tap = 0; tap < 3; ++tap) {
        Touch(*Page("LeftPage"));
        Run(0.8f);
    }
    Run(0.6f);
    EXPECT_TRUE(DoesAnybodySpeak());
}

TEST_F(ScannedBook, AChildWhoReadsAloneMayFollowTheWordsWithAFinger)
{
    const auto& book = *PlayableInput<Interactive3DBooksOCRDataInput>(Content("Interactive3DBooksOCRData_1"));
    for (const std::string_view mode : {"Alone", "Listen"}) {
        Open(mode);
        if (mode == "Listen")
            Press("Voice"); // so that another person can read aloud
        for (const int spread : {0, 1}) {
            for (int taps = 0; taps < 8; ++taps, Run(2)) {
                const Object& page = *Page("LeftPage");
                const WordInfo& word = book.pages[0].words[size_t(taps) % 3];
                const Point half = page.Size() / 2;
                Hand::Tap(Hand::PlaceOf(page, {float(word.x) - half._x, half._y - float(word.y), 0}));
                EXPECT_FALSE(DoesAnybodySpeak()) << mode << ", spread " << spread;
            }
            Forward();
        }
        Press("Back");
        Run(1);
    }
}

TEST_F(ScannedBook, WordBoxesFitAPictureOfAnotherSize)
{
    Open("Alone");
    Book book = BookOf(3);
    book.pages[0].audio = "voice.wav";
    book.pages[0].words = {{.x = 15, .y = 10, .w = 10, .h = 4, .wrd = ""}};
    Files::Write("Books/draft/draft.txt", ToJson(book));
    Files::Write("Books/draft/voice.wav", ToWav({8000, 1, std::vector<int16_t>(8000)}));
    Files::Write("Books/draft/page-0.png", BlankPicture(20, 40));
    Files::Write("Books/draft/page-1.png", BlankPicture(200, 400));
    ASSERT_TRUE(Viewer().LoadFromTool("draft"));
    RunUntil([this] { return Seen("Listen"); });
    Press("Listen");
    RunUntil([this] { return Marked("LeftPage") > 0; });
    const Object& box = Page("LeftPage")->Find("Words")->Child(0);
    EXPECT_NEAR(box.Size()._x, 100, 0.01);
    EXPECT_NEAR(box.Position()._x, 50, 0.01);
    EXPECT_NEAR(box.Position()._y, 100, 0.01);
}

TEST_F(ScannedBook, AnEarlierRatingIsShownAndStays)
{
    Open("Alone");
    auto& end = *Viewer().Owner().Parent()->Find("End");
    for (const int rating : {-1, 1}) {
        end.Get<story_book::InteractiveEbookEndPage>()->Populate(true, rating, "");
        EXPECT_TRUE(IsUsable("Read"));
        EXPECT_FALSE(IsUsable("Like") || IsUsable("Dislike"));
        EXPECT_EQ(Seen("Chosen")->Parent()->NameText(), rating == 1 ? "Like" : "Dislike");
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
    const std::pair<std::string, std::string> cases[] = {
        {"https://old.com/OCR/pages", bucket + "OCR/pages/"},
        {"http://old.org/http/", bucket + "http/"},
        {"http://10.0.0.2/bucket/OCRToolData/p", bucket + "OCRToolData/p/"},
        {bucket + "pages/", bucket + "pages/"},
        {"pages/pages", "pages/pages/"}};
    for (const auto& [stored, wanted] : cases) {
        Book book = BookOf(2);
        book._id = "IB1";
        book._bookPagesPath = stored;
        book._endPageImage = "drawn.png";
        book._version = 7; // exports differ only in the version, not in the file names
        book.MoveToActiveBucket();
        EXPECT_EQ(book.PictureAddress(book.CoverPicture()), wanted + "IB1_page-0.png?v=7");
        EXPECT_EQ(book.PictureAddress(book.EndPicture()), wanted + "IB1_cover-back.png?v=7");
    }
}
