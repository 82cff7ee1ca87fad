#include "content/activity/tests/playing_activity.h"
#include "content/engines/ebook_prefab.h"
#include "content/hints/way_on.h"
#include "content/play/item_done.h"
#include "engine/scene/scenes.h"
#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/devices/hand.h"
#include "templates/reading_books/picture_book/ebook_handler.h"

namespace {

class PictureBook : public PlayingActivity {
protected:
    ~PictureBook() override
    {
        Scenes::Load("TemplateScene");
        Run(0.05f);
    }
    void Open(size_t pages, size_t clips, bool isAudio = false)
    {
        Scenes::Load("EbookEngineScene");
        Run(0.05f);
        Object& book = Copy(*Packed("Prefabs/Templates/picture_book/made/1/Book"), nullptr);
        book.Get<EBookPrefab>()->_imageList.resize(pages);
        book.Get<EBookPrefab>()->_audioList.resize(clips);
        book.Get<EBookPrefab>()->isAudioEbooks = isAudio;
        EBookHandler::instance()->StartEbook(Content("Ebook_1"), nullptr, book,
                                             [this](GameplayProgress progress, int, const GamePlayParams*) {
                                                 _outcome = progress;
                                                 ++_reports;
                                             });
        Run(0.1f);
    }
    static Object& Part(std::string_view path) { return *EBookHandler::instance()->Find(path); }
    static void Press(std::string_view path, float thenWait = 1.1f)
    {
        Touch(Part(path));
        Run(thenWait);
    }
    static int Page() { return EBookHandler::instance()->GetCurrentEbookPageNumber(); }
};

}

TEST_F(PictureBook, WaitsForItsFirstNarrationAndEndsOnceAfterItsLast)
{
    Open(4, 4);
    Press("Next", 8);
    EXPECT_EQ(Page(), 0);
    EXPECT_FALSE(Part("Previous").IsShown());
    Hand::Drag({500, 500}, {1500, 500});
    Run(0.5f);
    EXPECT_FLOAT_EQ(Part("Panel/Progress/Read").Size()._x, 330);
    Hand::Drag({1500, 500}, {500, 500});
    Run(0.5f);
    EXPECT_EQ(Page(), 0);
    Press("Next");
    EXPECT_EQ(Page(), 1);
    Press("Previous");
    EXPECT_EQ(Page(), 0);
    for (int page = 1; page < 4; ++page)
        Press("Next");
    EXPECT_FALSE(Part("Next").IsShown() || _outcome);
    Run(10);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
    EXPECT_EQ(_reports, 1);
}

TEST_F(PictureBook, TheQuestionBeforeLeavingHoldsTheNarration)
{
    Open(2, 2);
    Run(8);
    Press("BetweenTheArrows/Holder", 0.3f);
    EXPECT_FLOAT_EQ(Part("BetweenTheArrows/Holder").Scale()._x, 0.76f);
    Press("Next");
    Press("Panel/Leave", 12);
    EXPECT_FALSE(_outcome);
    EBookHandler::instance()->hideQuitPopup();
    Run(10);
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PictureBook, DoesNotEndUnderAQuestionOrInTheMiddleOfASound)
{
    Open(2, 0);
    Run(1.1f);
    Press("Next");
    EBookHandler::instance()->HoldNarration(true);
    Run(5);
    EXPECT_FALSE(_outcome);
    EBookHandler::instance()->HoldNarration(false);
    const Clip sound = Packed("Prefabs/Templates/picture_book/made/1/Book")->Get<EBookPrefab>()->_audioList[0];
    EBookHandler::instance()->PlaySFx(sound);
    Run(sound.Seconds() - 0.2f);
    EXPECT_FALSE(_outcome);
    Run(0.6f);
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PictureBook, TheNextBookStaysMuted)
{
    Open(2, 2);
    Press("Mute");
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    Open(2, 2);
    EXPECT_TRUE(EBookHandler::instance()->Get<Speaker>()->IsMuted());
    Press("Unmute");
}

TEST_F(PictureBook, SaysThatItsPageCanBeTurnedAlsoWhileItIsMuted)
{
    Open(2, 2);
    Press("Mute");
    RunUntil([] { return DoesAnybodySpeak() && !EBookHandler::instance()->Get<Speaker>()->IsPlaying(); });
    Press("Next");
    EXPECT_FALSE(Part("TurnCall").Get<Speaker>()->IsPlaying());
    Press("Unmute");
}

TEST_F(PictureBook, AChildWhoReadsAMutedPageAloudMayFollowItWithAFinger)
{
    Open(4, 4);
    Press("Mute", 8);
    for (const int page : {0, 1}) {
        EXPECT_EQ(Page(), page);
        for (int word = 0; word < 8; ++word, Run(2)) {
            Hand::Tap({900, 500});
            EXPECT_FALSE(Part("TurnCall").Get<Speaker>()->IsPlaying()) << page;
        }
        Press("Next");
    }
    Press("Unmute");
}

TEST_F(PictureBook, OneThatIsOnlyListenedToOpensWhatComesAfterIt)
{
    int opened = 0;
    const uint32_t listening = ContentPlayer::ItemCantBeDone.Add(nullptr, [&opened](bool) { ++opened; });
    Open(2, 2, true);
    Run(8);
    EXPECT_EQ(opened, 0);
    EXPECT_FALSE(WayOn::Open());
    Press("Next");
    EXPECT_FALSE(WayOn::Open()) << "a child who leaves now hasn't heard it";
    Run(9);
    EXPECT_EQ(opened, 1);
    EXPECT_TRUE(WayOn::Open()) << "nothing else leads out";
    EXPECT_FALSE(_outcome);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    ContentPlayer::ItemCantBeDone.Remove(listening);
}

TEST_F(PictureBook, PagesWithoutAClipAreSilent)
{
    for (const size_t pages : {1, 3}) {
        _outcome.reset();
        Open(pages, 1);
        Run(8);
        for (size_t page = 1; page < pages; ++page)
            Press("Next");
        Run(pages > 1 ? 2 : 0);
        EXPECT_EQ(_outcome.has_value(), pages == 1) << "there is time to look at the last picture";
        Run(3);
        EXPECT_EQ(_outcome, GameplayProgress::Complete) << pages;
    }
}

TEST_F(PictureBook, WithoutPicturesThereIsNothingToRead)
{
    Open(0, 0);
    ++_errorsExpected;
    Run(1);
    _screens->Owner().GetBelow<Button>()->Click();
    Run(1);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}
