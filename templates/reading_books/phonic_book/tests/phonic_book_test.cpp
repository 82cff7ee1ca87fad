#include "content/activity/tests/playing_activity.h"
#include "content/hints/reminder.h"
#include "content/inputs/playable_input.h"
#include "content/play/item_done.h"
#include "core/arabic/rtl_text.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/app.h"
#include "engine/scene/data.h"
#include "engine/scene/knots.h"
#include "engine/sound/speech.h"
#include "engine/ui/devices/hand.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/ui_manager.h"
#include "templates/reading_books/phonic_book/karoke_behavior.h"

namespace {
using namespace phonic_book;

class PhonicBook : public PlayingActivity {
protected:
    ~PhonicBook() override { Pages() = _samplePages; }
    static std::vector<PhonicBookPage>& Pages()
    {
        return const_cast<PhonicBookData*>(PlayableInput<PhonicBookData>(Content("PhonicBook_1")))->_phonicBookPages;
    }
    void Open()
    {
        Play(Content("PhonicBook_1"));
        RunUntil([this] { return Seen("Cover"); });
        Run(1.1f);
    }
    void Turn() const
    {
        Touch(*Seen("Next"));
        Run(4.2f);
    }
    float Coloured(std::string_view side) const
    {
        const Object& line = *Seen(side)->Find("Line/Player");
        return line.Find("Sung")->Size()._x / line.Size()._x;
    }
    void RunToTheEnd() const
    {
        for (int second = 0; second < 15 && !_outcome; ++second)
            Run(1);
    }

    const std::vector<PhonicBookPage> _samplePages = Pages();
};

}

TEST(KaraokeTiming, KeyFramesOfItsOwnOrEvenlyOverTheNarration)
{
    const std::pair<std::vector<CustomKeyFrame>, float> afterOneOfFourSeconds[] = {{{}, 0.25f},
                                                                                   {{{1, 1}}, 0.25f},
                                                                                   {{{0, 0}, {1, 1}}, 0.25f},
                                                                                   {{{0, 0}, {2, 1}}, 0.5f},
                                                                                   {{{0, 0}, {1, 0.8f}, {3, 1}}, 0.8f}};
    for (const auto& [frames, share] : afterOneOfFourSeconds)
        EXPECT_NEAR(CurveAt(TimingOf(frames, 4), 1), share, 0.001);
}

TEST_F(PhonicBook, IsColouredWhileItIsReadAndEndsWithItsLastPage)
{
    Open();
    Run(1.3f);
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying());
    EXPECT_NEAR(Coloured("Back0"), 0.5, 0.1);
    Run(3);
    EXPECT_FLOAT_EQ(Coloured("Back0"), 1);
    EXPECT_FLOAT_EQ(Coloured("Back1"), 0);

    Hand::Drag({500, 500}, {1500, 500});
    Run(1);
    Touch(*Seen("Next")); // too soon
    Run(6);
    EXPECT_FLOAT_EQ(Coloured("Back1"), 1);
    EXPECT_FLOAT_EQ(Coloured("Back2"), 0);
    Touch(*Seen("Previous"));
    Run(1.2f);
    for (size_t page = 1; page < Pages().size(); ++page) {
        ASSERT_FALSE(_outcome);
        Turn();
    }
    RunToTheEnd();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PhonicBook, AChildWhoTurnsBackHearsTheEarlierPageAgainAndStaysInTheBook)
{
    Pages().resize(2);
    Open();
    Run(6);
    Turn();
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying());
    Touch(*Seen("Previous"));
    Run(1.2f);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
    EXPECT_FLOAT_EQ(Coloured("Back0"), 0);
    Run(2);
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying());
    EXPECT_GT(Coloured("Back0"), 0);
    Run(20);
    EXPECT_FALSE(_outcome);
    Turn();
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying()) << "it wasn't read to its end";
    RunToTheEnd();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PhonicBook, AChildWhoReadsAloneHasReadTheBookOnlyAfterALookAtTheLastPage)
{
    Pages().resize(2);
    for (const auto& [look, outcome] : {std::pair{0.2f, GameplayProgress::Quit}, {4.f, GameplayProgress::Complete}}) {
        Open();
        Touch(*Seen("Sound"));
        Touch(*Seen("Next"));
        Run(1 + look);
        Touch(*Seen("Cover")->Parent()->Find("Back"));
        Run(0.1f);
        EXPECT_EQ(_outcome, outcome);
        _outcome.reset();
    }
}

TEST_F(PhonicBook, AChildWhoPutsTheTabletAwayAtTheLastPageNeedntBeginAgain)
{
    int done = 0;
    const uint32_t listening = ContentPlayer::ItemDone.Add(nullptr, [&done] { ++done; });
    Pages().resize(2);
    Open();
    Touch(*Seen("Sound"));
    for (const int expected : {0, 1}) {
        App::SetPaused(true);
        App::SetPaused(false);
        EXPECT_EQ(done, expected);
        Turn(); // the second time, there is no page left to turn
    }
    ContentPlayer::ItemDone.Remove(listening);
}

TEST_F(PhonicBook, CallsToBeTurnedOnceItIsReadUnlessAPopupLiesOverIt)
{
    Open();
    const auto& task = dynamic_cast<TaskGiver&>(*_activity);
    EXPECT_FALSE(task.IsWaitingForChild());
    RunUntil([&task] { return task.IsWaitingForChild(); });
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying());
    UIManager::LoadUI<OneButtonPopup>();
    Run(1);
    EXPECT_FALSE(task.IsWaitingForChild());
    UIManager::DestroyUI<OneButtonPopup>();
}

TEST_F(PhonicBook, AChildWhoHasSwitchedTheVoiceOffMayFollowTheWordsWithAFinger)
{
    Open();
    Touch(*Seen("Sound"));
    for (const std::string_view page : {"Back0", "Back1"}) {
        for (int word = 0; word < 8; ++word, Run(2)) {
            Touch(*Seen(page)->Find("Line"));
            EXPECT_FALSE(DoesAnybodySpeak()) << page;
        }
        Turn();
    }
}

TEST_F(PhonicBook, OnePageWithoutTextsCompletes)
{
    Pages() = {{Pages()[0]._imageFileName, {}}};
    Open();
    RunToTheEnd();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PhonicBook, EarnsThreeStarsOnlyWhenReadToItsEnd)
{
    Pages() = {Pages()[1]};
    _canvases = Copy(*Packed("Prefabs/Templates/TemplateCanvases"), nullptr).Get<TemplateCanvases>();
    TemplateConfigParams settings;
    settings.canvases = _canvases;
    for (const bool leaves : {true, false}) {
        int stars = -1;
        Object& book = Copy(*Packed("Prefabs/Templates/PhonicBook"), _canvases->_contentCanvas.Get());
        book.Get<IActivityTemplate>()->Load(
            Content("PhonicBook_1"), settings,
            [&stars](const ContentMetadata&, GameplayProgress, int earned, const GamePlayParams*) { stars = earned; });
        RunUntil([this] { return Seen("Cover"); });
        if (leaves)
            book.Get<IActivityTemplate>()->Quit();
        Run(10);
        EXPECT_EQ(stars, leaves ? 0 : 3);
    }
}

TEST_F(PhonicBook, SoundOffAndOnLosesNoEnd)
{
    Pages() = {Pages()[1]};
    Open();
    Run(0.6f);
    Touch(*Seen("Sound"));
    Run(8);
    EXPECT_FALSE(AudioManager::instance()->IsVoPlaying() || _outcome);
    Touch(*Seen("Sound"));
    RunToTheEnd();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PhonicBook, ALineIsHeardWholeWhenTheSoundComesOnRightAfterATurn)
{
    Pages() = {Pages()[0], Pages()[0]};
    Open();
    Run(2);
    Touch(*Seen("Sound"));
    Touch(*Seen("Next"));
    Run(1.3f);
    Touch(*Seen("Sound"));
    Run(1.5f);
    EXPECT_FALSE(_outcome);
    EXPECT_TRUE(AudioManager::instance()->IsVoPlaying());
    RunToTheEnd();
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(PhonicBook, OnlyADoubleTapSendsTheControlsAwayAndBackQuits)
{
    Open();
    for (const auto& [pause, areThere] : {std::pair{0.7f, true}, {0.2f, false}, {0.2f, true}}) {
        Hand::Tap({1000, 900});
        Run(pause);
        Hand::Tap({1000, 900});
        Run(1);
        EXPECT_EQ(Seen("Next")->Parent()->Anchored()._y == 0, areThere);
    }
    Touch(*Seen("Cover")->Parent()->Find("Back"));
    Run(0.1f);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(PhonicBook, ALineCanBeSpeltOut)
{
    Open();
    KarokeBehavior& line = *Seen("Back2")->GetBelow<KarokeBehavior>();
    const auto text = [&line](std::string_view path) { return line.Find<RtlText>(path)->Written(); };
    line.Start(line.PlayHighlighting());
    Run(0.5f);
    EXPECT_LT(text("Player/Sung/Overlay").size(), text("Player/Base").size());
    Run(4);
    EXPECT_EQ(text("Player/Sung/Overlay"), text("Player/Base"));
}
