#include "engine/sound/speaker.h"
#include "engine/sound/speech.h"
#include "engine/ui/canvas.h"
#include "engine/video/film_file.h"
#include "shell/popups/parental_lock_ui.h"
#include "shell/popups/time_up_popup.h"
#include "templates/reading_books/recording/tests/playing_recording.h"

namespace {

class Speaking : public PlayingRecording {
protected:
    void Record(std::string_view with, float seconds) const
    {
        Press(with);
        PressAsLed("Record");
        Run(seconds);
    }
    void Keep() const
    {
        Press("Stop");
        PressAsLed("Tick");
    }
    void AnswerDiscard(std::string_view button) const
    {
        Press("Close");
        Run(0.5f);
        Tap(button);
        Run(0.5f);
    }
    std::string Written(std::string_view path) const
    {
        for (const char* overlay : {"Camera", "Voice", "Viewer"})
            if (const Object* open = Seen(overlay))
                return std::string(open->Find<Text>(path)->Written());
        return "";
    }
    std::string OverlayClock() const { return Written("Clock/Number"); }
};

}

TEST_F(Speaking, AFilmArrivesUprightAndWithSoundAfterTheNetworkWasCut)
{
    Open("SpeakingTemplate_1");
    EXPECT_FALSE(Seen("Back"));
    EXPECT_FALSE(CanPress("Send"));
    Record("Film", 19);
    EXPECT_FALSE(CanPress("Stop"));
    Run(2);
    Keep();
    Press("FilmTile");
    EXPECT_EQ(OverlayClock(), "00:21");
    const Object& play = *Seen("PlayFilm");
    Press("PlayFilm");
    RunUntil([this] { return OverlayClock() == "00:03"; });
    EXPECT_EQ(CanvasGroup::OpacityOf(play), 0) << "it covers nothing while the film runs";
    Hand::Tap(Hand::PlaceOf(*Seen("Screen"), {500, 300, 0}));
    Run(1.1f);
    EXPECT_EQ(CanvasGroup::OpacityOf(play), 1);
    Press("PlayFilm");
    const std::string pausedAt = OverlayClock();
    Run(2);
    EXPECT_EQ(OverlayClock(), pausedAt);
    Press("Close");
    Http::PretendOffline = true;
    Press("Send");
    BringNetworkBack();
    ExpectCompletion();
    EXPECT_EQ(FilesOnDevice("Speaking"), 0u);

    const auto sent = AtTheSchool("SpeakingTemplate_1", "VIDEO");
    ASSERT_EQ(sent.size(), 1u);
    FilmFile film;
    ASSERT_EQ(film.Open(sent[0]), 0);
    EXPECT_TRUE(film.Sound());
    EXPECT_NEAR(film.Length(), 21.1, 0.3);

    DeviceCamera::UseFiles(sent);
    DeviceCamera& eye = Make("Eye", &_canvases->Owner()).Add<DeviceCamera>();
    ASSERT_TRUE(eye.Begin());
    RunUntil([&] { return eye.IsNewPicture(); });
    EXPECT_LT(eye.Pixels().front(), 30) << "black below";
    EXPECT_GT(eye.Pixels().end()[-4], 170) << "red above";
}

TEST_F(Speaking, TheInstructionIsSilentBeforeTheMicrophone)
{
    Open("SpeakingTemplate_1");
    const Speaker& instruction = *Seen("Instruction")->Get<Speaker>();
    RunUntil([&] { return instruction.IsPlaying(); });
    Press("Speak");
    Run(0.1f);
    EXPECT_FALSE(instruction.IsPlaying());
}

TEST_F(Speaking, AFingerMayFollowTheWordsBeforeTheyAreRecorded)
{
    Open("SpeakingTemplate_1");
    RunUntil(DoesAnybodySpeak); // it says what to do
    RunUntil([] { return !DoesAnybodySpeak(); });
    const auto isToldAfterTaps = [](const Object& thing) {
        for (int taps = 0; taps < 5 && !DoesAnybodySpeak(); ++taps, Run(2))
            Touch(thing);
        return DoesAnybodySpeak();
    };
    EXPECT_FALSE(isToldAfterTaps(*Seen("Task")->Find("Words")));
    EXPECT_TRUE(isToldAfterTaps(*Seen("Empty"))) << "it is lost";
}

TEST_F(Speaking, AVoiceReplacesTheFilmAndStopsByItselfAfterThreeMinutes)
{
    Open("SpeakingTemplate_3");
    EXPECT_FALSE(Seen("Say")) << "this one has no model to hear";
    Record("Film", 20);
    Keep();
    Record("Speak", 179);
    RunUntil([] { return UIManager::IsShowingUI<TimeUpPopupUI>(); });
    LoseFocus(); // tries to stop the recording again, while its file is being written
    UIManager::DestroyUI<TimeUpPopupUI>();
    Press("Tick");
    EXPECT_FALSE(Seen("FilmTile"));
    EXPECT_EQ(FilesOnDevice("Speaking"), 2u) << "one WAV, one MP3";

    Press("VoiceTile");
    EXPECT_EQ(OverlayClock(), "03:00");
    Press("PlayVoice");
    Run(3);
    Press("PlayVoice");
    Run(3);
    EXPECT_EQ(OverlayClock(), "00:03");
    Press("Close");
    Press("Send");
    ExpectCompletion();
    const auto sent = AtTheSchool("SpeakingTemplate_3", "AUDIO");
    ASSERT_EQ(sent.size(), 1u);
    EXPECT_NEAR(Clip::FromFile(sent[0]).Seconds(), 180, 0.1);
}

TEST_F(Speaking, ARecordingThatIsTooShortDiscardedOrDeletedLeavesNothing)
{
    Open("SpeakingTemplate_1");
    for (const char* with : {"Film", "Speak"}) {
        SCOPED_TRACE(with);
        Record(with, 10);
        EXPECT_EQ(Written("Prompt/Words"), Seen("Task")->Find<Text>("Words")->Written());
        LoseFocus();
        EXPECT_EQ(OverlayClock(), "00:00");
        EXPECT_FALSE(CanPress("Tick"));

        Press("Record");
        Run(21);
        AnswerDiscard("Second"); // no
        RunUntil([this] { return CanPress("Tick"); });
        EXPECT_FALSE(CanPress("Record"));
        AnswerDiscard("First");
        EXPECT_FALSE(CanPress("Send"));
        EXPECT_EQ(FilesOnDevice("Speaking"), 0u);
    }
    Record("Speak", 20);
    Keep();
    Press("VoiceTile");
    Press("Delete");
    EXPECT_TRUE(Seen("Empty"));
    EXPECT_EQ(FilesOnDevice("Speaking"), 0u);
}

TEST_F(Speaking, AChildWhoCantRecordCanLeave)
{
    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::RefusedForGood);
    Open("SpeakingTemplate_1");
    Press("Film");
    Confirm("KEY_GIVE_CAMERA_PERMISSION");
    UIManager::GetUI<ParentalLockUI>()->OnBackButton(); // no grown-up is there
    Run(0.5f);
    Press("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);

    Permissions::SetAnswer(Permission::Camera, PermissionAnswer::Granted);
    DeviceCamera::UseFiles({Files::SystemPath("tone.wav")}); // never gives a picture
    PlayAsQuestion(Content("SpeakingTemplate_1"), LearningType::FORMATIVE_ASSESSMENT);
    RunUntilReady();
    EXPECT_FALSE(Seen("Back"));
    Press("Film");
    Confirm("KEY_NO_CAMERA_FOUND");
    Press("Back");
    EXPECT_EQ(_reports, 2);
}

TEST_F(Speaking, ATaskThatWasDoneBeforeAsksForNothingAndLeadsBack)
{
    _wasDoneBefore = true;
    Open("SpeakingTemplate_3");
    EXPECT_FALSE(CanPress("Speak") || CanPress("Film"));
    const Speaker& instruction = *Seen("Instruction")->Get<Speaker>();
    for (int moment = 0; moment < 30; ++moment) {
        Run(0.1f);
        EXPECT_FALSE(instruction.IsPlaying());
    }
    PressAsLed("Back");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
}

TEST_F(Speaking, TheOtherCameraCanBeChosenUntilTheFilmBegins)
{
    Files::Write("dark.png", WritePng(2, 2, std::vector<uint8_t>(16, 9).data()));
    DeviceCamera::UseFiles({Files::SystemPath("seen.png"), Files::SystemPath("dark.png")});
    Open("SpeakingTemplate_1");
    Press("Film");
    const DeviceCamera& camera = *Seen("Camera")->Get<DeviceCamera>();
    Press("Flip");
    Press("Record");
    EXPECT_LT(camera.Pixels().end()[-4], 30);
    EXPECT_FALSE(CanPress("Flip"));
}
