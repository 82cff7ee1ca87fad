#include "backend/services/metadata_service.h"
#include "content/activity/tests/playing_activity.h"
#include "content/hints/hint_manager.h"
#include "content/hints/way_on.h"
#include "content/play/item_done.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "engine/scene/screen.h"
#include "engine/sound/speech.h"
#include "engine/ui/canvas.h"
#include "templates/reading_books/story_book/ib_editor_utils.h"
#include "templates/reading_books/story_book/ib_template_behaviour.h"
#include "templates/reading_books/story_book/ib_template_line.h"
#include "templates/reading_books/story_book/ib_template_word.h"
#include "templates/reading_books/story_book/interactive_ebook_end_page.h"

namespace {
using namespace story_book;

class StoryBook : public PlayingActivity {
protected:
    ~StoryBook() override { Record() = _authored; }

    /// The data of the book that most of these tests open. A test may change the data before it opens the book.
    static InteractiveEbooksEditorData& Record()
    {
        const ToolsBaseData* record = Metadata().GetProductionToolsData("BOOK3");
        return const_cast<InteractiveEbooksEditorData&>(dynamic_cast<const InteractiveEbooksEditorData&>(*record));
    }
    static IEbookLineData& FirstLine(size_t page) { return Record()._ebookPages[page]._lineData[0]; }

    void Open(std::string_view mode, std::string_view id = "InteractiveEbooks_1")
    {
        Play(Content(id));
        RunUntilReady();
        Touch(*Seen(mode));
    }
    void Forward(int times = 1) const
    {
        for (int turn = 0; turn < times; ++turn)
            Swipe("LeftPage", "RightPage");
    }
    void Backward() const { Swipe("RightPage", "LeftPage"); }
    void Swipe(std::string_view from, std::string_view to) const
    {
        Drag(*Seen("Book")->Find(from), *Seen("Book")->Find(to));
        Run(0.6f);
    }
    IBTemplateBehaviour& Book() const { return *_canvases->Owner().GetBelow<IBTemplateBehaviour>(); }
    TaskGiver& Task() const { return Book(); }
    IBTemplatePaper& Page(size_t page) const { return *Book().GetPages()[page]; }
    bool IsUsable(std::string_view name) const { return Seen(name)->Get<Button>()->IsUsable(); }
    static bool IsSpeaking() { return AudioManager::instance()->IsAudioPlayerPlaying(); }
    static float VoiceTime() { return AudioManager::instance()->_audioPlayerTime; }

    /// Returns a character for each letter of the page's first paragraph, in reading order: 'x' if the letter is lit,
    /// otherwise '.'.
    std::string Letters(size_t page) const
    {
        std::string letters;
        for (const Ref<IBTemplateWord>& word : Page(page).WordsOf(0))
            for (size_t i = word->GetTextList().size(); i-- > 0;)
                letters += word->GetTextList()[i]->IsLit() ? 'x' : '.';
        return letters;
    }
    std::string Pictures() const
    {
        std::string loaded;
        for (const Ref<IBTemplatePaper>& page : Book().GetPages())
            loaded += page->GetLoadedImage() ? 'x' : '.';
        return loaded;
    }

    InteractiveEbooksEditorData _authored = Record();
};

}

TEST_F(StoryBook, EachWordLightsAtItsMarkerOnTheRightPageAndThenOnTheLeft)
{
    Open("Listen");
    for (size_t page : {0, 1}) {
        const auto words = Page(page).WordsOf(0);
        for (size_t word = 0; word < words.size(); ++word) {
            RunUntil([&] { return words[word]->IsLit(); });
            EXPECT_NEAR(VoiceTime(), FirstLine(page)._timeLine[word + 1]._timeInSeconds + 0.035f, 0.04f);
        }
    }
    RunUntil([this] { return !Seen("Pause"); });
    Run(2);
    EXPECT_FALSE(IsSpeaking());
    Touch(*Seen("Voice"));
    RunUntil([this] { return Page(0).WordsOf(0)[0]->IsLit(); });
}

TEST_F(StoryBook, ALightCoversNoLetterAndGoesOutWithItsPage)
{
    Open("Listen");
    const auto words = Page(0).WordsOf(0);
    RunUntil([&] { return words[1]->IsLit(); });
    Run(0.2f);
    const Object& light = *Page(0).Find("Lights/Light");
    EXPECT_GT(light.Scale()._x, 1.1f);
    EXPECT_NEAR(Distance(light.WorldPosition(), words[1]->Owner().WorldPosition()), 0, 1);
    for (const Ref<IBTemplateWord>& word : words)
        EXPECT_LT(light.TreeOrder(), word->GetTextList()[0]->Owner().TreeOrder());
    Forward();
    EXPECT_FALSE(words[1]->IsLit());
    EXPECT_EQ(words[1]->Owner().Scale()._x, 1);
}

TEST_F(StoryBook, TheOthersOfItsLineMoveAsideForTheWordThatIsRead)
{
    const auto edge = [](const IBTemplateWord& word, float side) {
        return word.Owner().ToWorld({side * word.Owner().Size()._x / 2, 0, 0})._x;
    };
    for (const int alignment : {0, 1, 2}) {
        FirstLine(0)._lineAttributes._alignment = alignment;
        Open("Listen");
        const auto& words = Page(0).GetLines()[0][0]->GetWords();
        const float left = edge(*words.back(), -1), right = edge(*words.front(), 1);
        float most = 1;
        for (RunUntil([&] { return words[1]->IsLit(); }); words[1]->IsLit(); Run(0.02f)) {
            most = std::max(most, words[1]->Owner().Scale()._x);
            for (size_t next = 1; next < words.size(); ++next)
                EXPECT_GT(edge(*words[next - 1], -1), edge(*words[next], 1)) << alignment << ", word " << next;
            EXPECT_TRUE(alignment != 0 || std::abs(edge(*words.back(), -1) - left) < 1);
            EXPECT_TRUE(alignment != 2 || std::abs(edge(*words.front(), 1) - right) < 1);
        }
        EXPECT_GT(most, 1.45f);
        Touch(*Seen("Exit"));
        Run(1);
    }
}

TEST_F(StoryBook, AFullLineStaysOnItsPageWhileAWordGrows)
{
    Screen::SetPixels(3413, 1536); // where texts are largest
    for (const int alignment : {0, 1, 2}) {
        FirstLine(6)._lineAttributes._alignment = alignment;
        Open("Listen");
        Forward(3);
        const Object& page = Page(6).Owner();
        const float middle = page.WorldPosition()._x, half = page.ToWorld({page.Size()._x / 2, 0, 0})._x - middle;
        const auto words = Page(6).WordsOf(0);
        for (RunUntil([&] { return words[0]->IsLit(); }); !words.back()->IsLit(); Run(0.02f))
            for (const Ref<IBTemplateWord>& word : words)
                for (const float side : {-0.5f, 0.5f}) {
                    const float edge = word->Owner().ToWorld({side * word->Owner().Size()._x, 0, 0})._x;
                    EXPECT_LT(std::abs(edge - middle), half + 1) << alignment;
                }
        Touch(*Seen("Exit"));
        Run(1);
    }
    Screen::SetPixels(2048, 1536);
}

TEST_F(StoryBook, TheSampleVoiceBeginsAWordWhenItLights)
{
    Open("Listen");
    const std::string file = IBEditorUtils::GetAudioUrl(FirstLine(0)._audioFile);
    Clip voice;
    VoiceOverHandler::instance()->GetAudioClip(file, [&voice](Clip fetched) { voice = fetched; });
    RunUntil([&] { return bool(voice); });
    const auto samples = voice.GetSamples();
    const auto loudest = [&](float from, float to) {
        const auto at = [&](float seconds) { return samples->_values.begin() + int(seconds * float(samples->_rate)); };
        return *std::max_element(at(from), at(to));
    };
    const std::vector<IEbookTimeLine>& markers = FirstLine(0)._timeLine;
    for (size_t word = 1; word + 1 < markers.size(); ++word) {
        const float lit = markers[word]._timeInSeconds + 0.035f;
        EXPECT_LT(loudest(lit - 0.012f, lit - 0.002f), 1000) << "before word " << word;
        EXPECT_GT(loudest(lit, lit + 0.15f), 3000) << "in word " << word;
    }
}

TEST_F(StoryBook, LinesWithoutFittingMarkersAreSweptFromTheRight)
{
    FirstLine(0)._timeLine.clear();
    FirstLine(1)._timeLine.pop_back();
    Open("Listen");
    for (size_t page : {0, 1}) {
        RunUntil([&] { return Letters(page).starts_with("xxxxx"); });
        EXPECT_TRUE(Letters(page).ends_with(".........."));
        RunUntil([&] { return Letters(page).ends_with('x'); });
    }
    Run(1);
    EXPECT_EQ((Letters(0) + Letters(1)).find('x'), std::string::npos);
}

TEST_F(StoryBook, APauseKeepsItsPlaceAndOutlastsATurn)
{
    Open("Listen");
    RunUntil([] { return IsSpeaking() && VoiceTime() > 2; });
    Touch(*Seen("Voice"));
    Run(3);
    EXPECT_FALSE(IsSpeaking());
    Touch(*Seen("Voice"));
    Run(0.2f);
    RunUntil(IsSpeaking);
    EXPECT_NEAR(VoiceTime(), 2.3f, 0.4f);

    Touch(*Seen("Voice"));
    Forward();
    Run(2);
    EXPECT_FALSE(IsSpeaking());
    Touch(*Seen("Voice"));
    RunUntil([this] { return Page(2).WordsOf(0)[0]->IsLit(); });
}

TEST_F(StoryBook, AChildWhoWaitsOrOnlyTapsIsToldAndShownOnEachPageHowToTurnIt)
{
    const Ref<HintManager> hints = Copy(*Packed("Prefabs/HintManager"), nullptr).Get<HintManager>();
    const auto isHelpedWithin = [](float seconds) {
        for (; seconds > 0 && !(HintManager::IsShowing() && DoesAnybodySpeak()); seconds -= 0.1f)
            Run(0.1f);
        return seconds > 0;
    };
    Open("Alone");
    for (int spread = 1; spread <= 4; ++spread) {
        EXPECT_EQ(Book().GetCurrentPageIndex(), spread);
        const Object& page = *Seen("Book")->Find("LeftPage");
        EXPECT_FALSE(isHelpedWithin(spread == 1 ? 29 : Task().TimeToRead() - 2)) << "it reads";
        if (spread % 2 == 0)
            for (int tap = 0; tap < 6; ++tap, Run(0.7f))
                Touch(page);
        EXPECT_TRUE(isHelpedWithin(4)) << spread;
        const Hint hint = Task().GetHints()._hints[0];
        EXPECT_LT(Length(hint._points[0] - hints->Hand()->PlaceOf(page)), 1);
        Touch(page); // shows the bar with the slider, which must not block the swipe that turns the page
        Forward();
    }
    Run(0.5f);
    EXPECT_TRUE(Seen("Read")) << "also behind the last page";
    hints->Owner().Destroy();
}

TEST_F(StoryBook, AChildWhoReadsAloneMayFollowTheWordsWithAFinger)
{
    for (const std::string_view mode : {"Alone", "Listen"}) {
        Open(mode);
        if (mode == "Listen")
            Touch(*Seen("Voice")); // pauses the voice, as if another person wanted to read aloud
        for (const size_t page : {0, 2}) {
            for (int word = 0; word < 8; ++word, Run(2)) {
                Touch(Page(page).WordsOf(0)[size_t(word) % 3]->Owner());
                EXPECT_FALSE(DoesAnybodySpeak()) << mode << ", page " << page;
            }
            Forward();
        }
        Touch(*Seen("Exit"));
        Run(1);
    }
}

TEST_F(StoryBook, AChildWhoOnlyTapsAPageWithoutWordsIsToldToTurnIt)
{
    for (const size_t page : {2, 3})
        Record()._ebookPages[page]._lineData.clear();
    Open("Listen");
    RunUntil([this] { return !Seen("Pause"); });
    Forward();
    for (const bool isTold : {false, false, true}) {
        Touch(*Seen("Book")->Find("LeftPage"));
        Run(1.5f);
        EXPECT_EQ(DoesAnybodySpeak(), isTold);
    }
}

TEST_F(StoryBook, AChildWhoPullsTheFirstPageTheWrongWayIsToldAfterTheThirdTime)
{
    Open("Alone");
    for (const bool isTold : {false, false, true}) {
        Backward();
        Run(1.5f);
        EXPECT_EQ(DoesAnybodySpeak(), isTold);
    }
}

TEST_F(StoryBook, TheCallToTurnAPageKeepsNoVoiceFromTheNextOne)
{
    Open("Listen");
    RunUntil([this] { return !Seen("Pause"); });
    RunUntil(DoesAnybodySpeak);
    Drag(*Seen("Book")->Find("LeftPage"), *Seen("Book")->Find("RightPage"));
    Touch(*Seen("Book")->Find("RightPage"));
    Run(1);
    EXPECT_TRUE(IsSpeaking());
}

TEST_F(StoryBook, TheCallToTurnAPageKeepsNoVoiceFromTheEndEither)
{
    Open("Listen");
    Run(20); // long enough to count as having read the book
    Forward(3);
    RunUntil([this] { return !Seen("Pause"); });
    RunUntil(DoesAnybodySpeak);
    Drag(*Seen("Book")->Find("LeftPage"), *Seen("Book")->Find("RightPage"));
    RunUntil([this] { return Seen("Like"); });
    Run(3); // longer than the call to turn the page
    EXPECT_TRUE(DoesAnybodySpeak());
}

TEST_F(StoryBook, AChildWhoHasStoppedTheVoiceIsLedBackToItButMayReadAlone)
{
    constexpr float TimeToRead = 30;
    Open("Listen");
    RunUntil([this] { return !Seen("Pause"); });
    Run(TimeToRead); // in this time, the app tells the child to turn the page, which isn't tested here
    Touch(*Seen("Voice"));
    Run(2);
    Touch(*Seen("Voice"));
    EXPECT_TRUE(WayOn::Open());
    Run(TimeToRead - 1);
    EXPECT_FALSE(DoesAnybodySpeak());
    Run(2);
    EXPECT_TRUE(DoesAnybodySpeak());
    Forward();
    EXPECT_FALSE(WayOn::Open());
    Run(Task().TimeToRead() - 1);
    EXPECT_FALSE(DoesAnybodySpeak());
}

TEST_F(StoryBook, AnActivityHoldsTheVoiceUntilItIsClosed)
{
    Open("Listen");
    Forward(3);
    RunUntil(IsSpeaking);
    Book().OnClickIcon("no such content");
    EXPECT_TRUE(IsSpeaking());
    Touch(*Page(7).Find("Icons/Icon"));
    ASSERT_TRUE(Seen("Window"));
    Run(4);
    EXPECT_FALSE(IsSpeaking());
    Touch(*Seen("Window")->Find("Header/Back"));
    RunUntil(IsSpeaking);
    Backward();
    EXPECT_EQ(Book().GetCurrentPageIndex(), 3);
    EXPECT_EQ(_reports, 0);
}

TEST_F(StoryBook, CountsAsReadOnlyAfterItsTimeAndKeepsFewPictures)
{
    Open("Alone");
    EXPECT_FALSE(Seen("Voice"));
    Backward();
    RunUntil([this] { return Pictures() == "xxxxx..."; });
    Forward(3);
    RunUntil([this] { return Pictures() == "...xxxxx"; });
    EXPECT_FALSE(IsSpeaking());
    Forward();
    EXPECT_FALSE(Seen("Read") || Seen("Like") || Seen("Dislike"));

    Touch(*Seen("Back"));
    Run(20);
    Forward();
    int ratings = 0;
    Book().Owner().GetBelow<InteractiveEbookEndPage>()->_onPressFeedback = [&ratings](int) { ++ratings; };
    for (int taps = 0; taps < 3; ++taps)
        Touch(*Seen("Like"));
    EXPECT_EQ(ratings, 1);
    EXPECT_FALSE(IsUsable("Dislike"));
    Touch(*Seen("Back"));
    Touch(*Seen("Exit"));
    Run(8);
    EXPECT_EQ(_reports, 1);
    EXPECT_EQ(_outcome, GameplayProgress::Complete) << "also for a child who leaves at once";
}

TEST_F(StoryBook, TheSliderTurnsOnePageAndARefusalLeavesTheText)
{
    Open("Alone");
    const auto slideTo = [this](std::string_view part) {
        Touch(*Seen("Book"));
        Run(0.4f);
        Drag(*Seen("Handle"), *Seen(part));
        Run(3.2f);
    };
    slideTo("Handle");
    EXPECT_EQ(Page(0).Find<CanvasGroup>("Text")->_opacity, 1);
    slideTo("Number");
    EXPECT_EQ(Book().GetCurrentPageIndex(), 2);
    slideTo("Handle");
    EXPECT_EQ(Book().GetCurrentPageIndex(), 1);
}

TEST_F(StoryBook, NobodyIsToldToTurnWhileAnotherThingLiesOverThePage)
{
    Record()._ebookPages[0]._contentDetails = Record()._ebookPages[7]._contentDetails;
    Play(Content("InteractiveEbooks_1"));
    RunUntilReady();
    EXPECT_FALSE(Task().IsWaitingForChild()) << "the cover";
    Touch(*Seen("Alone"));
    EXPECT_TRUE(Task().IsWaitingForChild());
    Touch(*Page(0).Find("Icons/Icon"));
    Run(1);
    EXPECT_FALSE(Task().IsWaitingForChild());
    Touch(*Seen("Window")->Find("Header/Back"));
    EXPECT_TRUE(Task().IsWaitingForChild());
    Forward(4);
    EXPECT_FALSE(Task().IsWaitingForChild()) << "the end";
}

TEST_F(StoryBook, RowsStayOnThePageAndParagraphsApart)
{
    Record()._ebookPages.resize(3);
    Record()._ebookPages[0]._lineData.push_back(FirstLine(1));
    FirstLine(0)._lineAttributes._fontSize = 200;
    Open("Alone");
    ASSERT_EQ(Book().GetPages().size(), 4u) << "the odd page is kept";
    const auto& paragraphs = Page(0).GetLines();
    EXPECT_GT(paragraphs[0].size(), 1u);
    for (const Ref<IBTemplateLine>& row : paragraphs[0])
        EXPECT_LT(row->Owner().Size()._x, Page(0).Owner().Size()._x);
    EXPECT_GT(paragraphs[0].back()->Owner().WorldPosition()._y - paragraphs[0].back()->Owner().Size()._y,
              paragraphs[1].front()->Owner().WorldPosition()._y);
}

TEST_F(StoryBook, RowsBreakWhereTheEditorBreaksThemThoughATabletDrawsThemSmaller)
{
    std::string text;
    for (int word = 0; word < 30; ++word)
        text += "\u0628\u0637\u0629 ";
    FirstLine(0)._lineAttributes._text = text;
    Open("Alone");
    ASSERT_FALSE(Screen::IsWide());
    for (const Ref<IBTemplateLine>& row : Page(0).GetLines()[0])
        EXPECT_LT(row->Owner().Size()._x, 0.8f * (Page(0).Owner().Size()._x - 140));
}

TEST_F(StoryBook, RowsKeepToTheirSideAlsoWithoutAnAuthoringHeight)
{
    Record()._screenHeight = 0;
    for (int page : {0, 1}) {
        LineAttributes& look = FirstLine(size_t(page))._lineAttributes;
        look._text = "\u0628\u0637\u0629";
        look._alignment = 2 * page; // left, right
    }
    Open("Alone");
    const auto offCentre = [this](size_t page) {
        return Page(page).WordsOf(0)[0]->Owner().WorldPosition()._x - Page(page).Owner().WorldPosition()._x;
    };
    EXPECT_LT(offCentre(0), -200);
    EXPECT_GT(offCentre(1), 200);
}

TEST_F(StoryBook, ALetterKeepsItsMarksAndTheLooksOfItsLine)
{
    LineAttributes& look = FirstLine(0)._lineAttributes;
    look._text = "\u0628\u064E\u0637\u0651\u064E\u0629\u064C"; // three letters, four marks
    look._fontStyles = "u";
    look._color = "no colour";
    Open("Alone");
    const IBTemplateWord& word = *Page(0).WordsOf(0).at(0);
    std::vector<size_t> drawn;
    for (const Ref<IBTemplateCharacter>& letter : word.GetTextList()) {
        drawn.push_back(letter->Layout()._quads.size());
        EXPECT_EQ(letter->Opacity(), 0);
    }
    EXPECT_EQ(drawn, (std::vector<size_t>{2, 3, 2}));
    EXPECT_TRUE(word.Find("Underline")->IsShown());
}

TEST_F(StoryBook, TheTwoPageViewSetsTheTextBesideItsPicture)
{
    Open("Alone", "InteractiveEbooks_4");
    RunUntil([this] { return Pictures() == "x.x.x........."; });
    EXPECT_TRUE(Page(0).GetLines().empty());
    EXPECT_LT(Page(1).WordsOf(0)[0]->Owner().WorldPosition()._x, Seen("Book")->WorldPosition()._x);
}

TEST_F(StoryBook, ABookOfAnySizeIsHeardToItsEndAndLedOnAfterTheThumb)
{
    const Ref<HintManager> hints = Copy(*Packed("Prefabs/HintManager"), nullptr).Get<HintManager>();
    for (const size_t pages : {1, 2, 3, 5}) {
        Record()._ebookPages = _authored._ebookPages;
        Record()._ebookPages.resize(pages);
        _reports = 0;
        Open("Listen");
        for (size_t page = 0; page < pages; ++page) {
            RunUntil([&] { return Page(page).WordsOf(0)[0]->IsLit(); });
            if (page % 2 == 1 || page + 1 == pages) {
                RunUntil([this] { return !Seen("Pause"); });
                Run(20 / float(pages));
                Forward();
            }
        }
        Run(0.5f);
        ASSERT_TRUE(Seen("Read")) << pages;
        Run(5);
        Touch(*Seen("Like"));
        RunUntil([&] { return hints->Hand()->IsShown(); });
        Run(1);
        EXPECT_LT(Distance(hints->Hand()->Owner().WorldPosition(), Seen("Read")->WorldPosition()), 1);
        Touch(*Seen("Read"));
        RunUntil([this] { return _reports > 0; });
        Run(4);
        EXPECT_EQ(_reports, 1) << pages;
        EXPECT_EQ(_outcome, GameplayProgress::Complete);
    }
    hints->Owner().Destroy();
}

TEST_F(StoryBook, AChildWhoHasHeardTheLastPageAndLeavesNeedntBeginAgain)
{
    for (const bool isHeard : {false, true}) {
        Open("Listen");
        Run(21);
        Forward(3);
        if (isHeard) {
            RunUntil([this] { return Seen("Pause"); });
            RunUntil([this] { return !Seen("Pause"); });
        }
        Touch(*Seen("Exit"));
        EXPECT_EQ(_outcome, isHeard ? GameplayProgress::Complete : GameplayProgress::Quit);
    }
}

TEST_F(StoryBook, AChildWhoReadsAloneAndLeavesFromTheLastPageHasReadTheBook)
{
    using enum GameplayProgress;
    struct Reader {
        float _onCover, _onFirstPages;
        int _turns;
        GameplayProgress _outcome;
    };
    for (const auto& [onCover, onFirstPages, turns, outcome] :
         {Reader{0, 21, 3, Complete}, {0, 21, 2, Quit}, {0, 0, 3, Quit}, {21, 0, 3, Quit}}) {
        Play(Content("InteractiveEbooks_1"));
        RunUntilReady();
        Run(onCover);
        Touch(*Seen("Alone"));
        Run(onFirstPages);
        Forward(turns);
        Touch(*Seen("Exit"));
        EXPECT_EQ(_outcome, outcome) << onCover << " s on the cover, " << onFirstPages << " s, " << turns << " turns";
    }
}

TEST_F(StoryBook, AChildWhoPutsTheTabletAwayAtTheLastPageNeedntBeginAgain)
{
    int done = 0;
    const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { ++done; });
    Open("Alone");
    Run(21);
    for (int turns = 0; turns < 3; ++turns, Forward()) {
        App::SetPaused(true);
        App::SetPaused(false);
    }
    EXPECT_EQ(done, 0);
    App::SetPaused(true);
    App::SetPaused(false);
    EXPECT_EQ(done, 1);
    ContentPlayer::ItemDone.Remove(listening);
}

TEST_F(StoryBook, OffersToListenOnlyToWhatHasAVoice)
{
    const auto canListen = [this] {
        Play(Content("InteractiveEbooks_1"));
        RunUntilReady();
        return IsUsable("Listen");
    };
    for (size_t page = 1; page < Record()._ebookPages.size(); ++page)
        FirstLine(page)._audioFile.clear();
    EXPECT_TRUE(canListen()) << "one line is enough";
    FirstLine(0)._audioFile.clear();
    EXPECT_FALSE(canListen());
}

TEST_F(StoryBook, NoPageIsNoBook)
{
    Record()._ebookPages.clear();
    Play(Content("InteractiveEbooks_1"));
    RunUntilReady();
    EXPECT_FALSE(Seen("Book"));
    Tap("Ok");
    RunUntil([this] { return _reports == 1; });
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(StoryBook, CanBeLeftWhileItsPagesAreFetched)
{
    Play(Content("InteractiveEbooks_1"));
    RunUntil([this] { return Seen("BackButton"); });
    TapSeen("BackButton");
    RunUntil([this] { return _reports == 1; });
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    Run(2);
}
