#include "content/feedback/audio_play_slider.h"
#include "content/play/item_done.h"
#include "shell/popups/time_up_popup.h"
#include "shell/popups/two_button_popup.h"
#include "templates/reading_books/recording/tests/playing_recording.h"

namespace {

class Reading : public PlayingRecording {
protected:
    std::string RedText() const
    {
        std::string red;
        for (const Text* line : Seen("Page")->GetAllBelow<Text>()) {
            const std::string_view text = line->Written();
            if (const size_t from = text.find(">color/<"); from != text.npos)
                red += text.substr(from, text.find(" >red") - from);
        }
        return red;
    }
    /// Listens until the page has been read; returns how many sentences were red.
    int Listen() const
    {
        Press("Listen");
        int sentences = 0;
        for (std::string red = RedText(); !red.empty() && sentences < 9; red = RedText(), ++sentences)
            RunUntil([&] { return RedText() != red; });
        return sentences;
    }
    void Record(float seconds) const
    {
        Press("Record");
        Run(seconds);
        Press("Stop");
    }
    static bool IsAsked() { return UIManager::IsShowingUI<ContentDiscardPopUp>(); }
    void GoBackAndSay(const char* button) const // "First" is yes
    {
        Press("Back");
        RunUntil(IsAsked);
        Run(0.5f);
        Tap(button);
        RunUntil([] { return !IsAsked(); });
    }
    static size_t Recordings() { return FilesOnDevice("AudioCache", "1001_Reading_"); }
};

}

TEST_F(Reading, BothPagesAreReadAndCanThenBeSteppedThrough)
{
    Open("Reading_2");
    EXPECT_FALSE(CanPress("Next"));
    Press("Listen");
    Run(2);
    Press("Listen");
    const std::string first = RedText(), time = Clock();
    Run(8);
    EXPECT_EQ(RedText(), first);
    EXPECT_EQ(Clock(), time);
    EXPECT_EQ(Listen(), 3);
    EXPECT_TRUE(Seen("Heard"));
    Touch(*Seen("Listen")); // mustn't hold up the next page

    RunUntil([this] { return CanPress("Listen"); });
    Run(2);
    EXPECT_EQ(_activity->Progress().ActivePage, 1);
    EXPECT_EQ(Clock(), "00:00");
    EXPECT_FALSE(CanPress("Previous"));
    const auto lines = Seen("Page")->GetAllBelow<Text>();
    EXPECT_GT(lines[0]->Owner().Position()._y, lines[1]->Owner().Position()._y + 100);
    EXPECT_EQ(Listen(), 3);

    for (int step = 0; step < 3; ++step)
        Press("Next");
    EXPECT_FALSE(CanPress("Next"));
    Press("Previous");
    EXPECT_EQ(Listen(), 2) << "from the one that is shown";
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Complete);
}

TEST_F(Reading, FiveMinutesArriveAtTheSchool)
{
    Open("Reading_1");
    Press("Record");
    Run(19);
    EXPECT_FALSE(CanPress("Stop"));
    const float normal = Seen("Ring")->Get<Graphic>()->Tint()._r;
    Run(251);
    EXPECT_EQ(Seen("Ring")->Get<Graphic>()->Tint()._r, normal);
    Run(2);
    EXPECT_NE(Seen("Ring")->Get<Graphic>()->Tint()._r, normal);
    RunUntil([] { return UIManager::IsShowingUI<TimeUpPopupUI>(); });
    EXPECT_EQ(Clock(), "05:00");
    EXPECT_FALSE(Seen("Send")->Get<Button>()->IsUsable()) << "before the MP3 exists";
    UIManager::DestroyUI<TimeUpPopupUI>();
    Press("Send");
    ExpectCompletion();

    const auto sent = AtTheSchool("Reading_1", "AUDIO");
    ASSERT_EQ(sent.size(), 1u);
    const auto samples = Clip::FromFile(sent[0]).GetSamples();
    EXPECT_NEAR(samples->Seconds(), 301, 0.1);
    EXPECT_GT(*std::ranges::max_element(samples->_values), 5000);
    EXPECT_EQ(Recordings(), 0u);
}

TEST_F(Reading, AnInterruptedRecordingCanBeHeardButNotSentAndNoneIsLeftBehind)
{
    Open("Reading_1");
    Press("Record");
    Run(12);
    LoseFocus();
    EXPECT_FALSE(Seen("Send"));

    AudioPlaySlider& slider = *Seen("Player")->Get<AudioPlaySlider>();
    EXPECT_NEAR(slider.SliderMaxValue(), 12, 0.2);
    Touch(*Seen("Player")->Find("Way"));
    Press("Replay");
    Run(2);
    EXPECT_NEAR(slider.SliderValue(), 8, 0.5);
    Run(5);
    EXPECT_EQ(slider.SliderValue(), 0);

    Record(20);
    RunUntil([this] { return CanPress("Send"); });
    EXPECT_EQ(Recordings(), 2u) << "one WAV, one MP3";
    Press("Record");
    GoBackAndSay("Second");
    EXPECT_TRUE(Microphone::IsListening()) << "it goes on";
    GoBackAndSay("First");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    Run(0.1f);
    EXPECT_EQ(Recordings(), 0u);
    EXPECT_FALSE(Microphone::IsListening());
}

TEST_F(Reading, NoPageTurnsUnderARecording)
{
    Open("Reading_2");
    Press("Record");
    EXPECT_FALSE(CanPress("Listen"));
    Run(21);
    Press("Stop");
    EXPECT_EQ(Listen(), 3);
    EXPECT_FALSE(CanPress("Record"));
    RunUntil([this] { return CanPress("Record"); });
    EXPECT_EQ(_activity->Progress().ActivePage, 1);
}

TEST_F(Reading, SendingSurvivesALostNetworkAndAFailureAndTakesAlreadyThereAsSuccess)
{
    Open("Reading_1");
    Record(20);
    Http::PretendOffline = true;
    _door.Say("student/asset", R"({"_statusCode": 500})");
    Press("Send");
    BringNetworkBack();
    Confirm("KEY_SOMETHING_WRONG");
    EXPECT_EQ(Recordings(), 2u);

    _door.Say("student/asset", R"({"_statusCode": 485})");
    Press("Send");
    Confirm("KEY_ASSEST_ALREADY_AVAILABLE");
    EXPECT_EQ(Recordings(), 0u);
    ExpectCompletion();
}

TEST_F(Reading, AnUnsentRecordingIsLostOnlyWhenTheChildSaysSo)
{
    Open("Reading_1");
    Record(20);
    RunUntil([this] { return CanPress("Send"); });
    GoBackAndSay("Second");
    EXPECT_FALSE(_outcome);
    EXPECT_EQ(Recordings(), 2u);

    Http::PretendOffline = true;
    Press("Send");
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Run(0.5f);
    UIManager::GetUI<NoInternetPopup>()->Leave();
    RunUntil([this] { return CanPress("Send"); });
    EXPECT_EQ(Recordings(), 2u) << "it can be sent later";
    GoBackAndSay("First");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    Run(0.1f);
    EXPECT_EQ(Recordings(), 0u);
}

TEST_F(Reading, SaysWhenTheMicrophoneIsRefused)
{
    Permissions::SetAnswer(Permission::Microphone, PermissionAnswer::RefusedForGood);
    Open("Reading_1");
    Press("Record");
    Confirm("KEY_GIVE_MIC_PERMISSION");
    EXPECT_FALSE(Microphone::IsListening());
}

TEST_F(Reading, SaysWhenTheMicrophoneGivesNothing)
{
    Open("Reading_1");
    TapSeen("Record");
    Microphone::UseFile("");
    Run(7);
    Confirm("KEY_NO_MICROPHONE_FOUND");
    EXPECT_FALSE(Seen("Send"));
    EXPECT_FALSE(Seen("Replay")) << "there is nothing to hear";

    bool isOver = false;
    const uint32_t listening = ContentPlayer::TroubleIsOver.Add(nullptr, [&isOver] { isOver = true; });
    Microphone::UseFile(Files::SystemPath("tone.wav"));
    Record(20);
    RunUntil([this] { return CanPress("Send"); });
    EXPECT_TRUE(isOver);
    ContentPlayer::TroubleIsOver.Remove(listening);
}

TEST_F(Reading, AChildThatTheSchoolHasRemovedIsToldSoWhileSending)
{
    Open("Reading_1");
    Record(20);
    _door.Say("student/asset", R"({"_statusCode": 222})");
    Press("Send");
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    Run(1);
    EXPECT_EQ(Says("Message"), Localized("KEY_STUDENT_ACCOUNT_DELETED_DEACTIVATED"));
    EXPECT_TRUE(Hand::CanReach(UIManager::LoadUI<OneButtonPopup>().Owner().GetBelow<Button>()->Owner()));
}
