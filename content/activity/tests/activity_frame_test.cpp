#include "content/activity/abstract_template_behaviour.h"
#include "content/activity/options/text_option.h"
#include "content/activity/question_text.h"
#include "content/activity/templates_common_data.h"
#include "content/activity/tests/playing_activity.h"
#include "content/assets/remote_assets_resolver.h"
#include "content/inputs/questions_inputs.h"
#include "core/audio/audio_manager.h"
#include "core/audio/audios_resolver.h"
#include "core/vocabulary/storage_addresses.h"
#include "engine/net/http.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"
#include "shell/language/localized_text.h"
#include "shell/popups/no_internet_popup.h"
#include "shell/popups/one_button_popup.h"

namespace {

bool WantsFiles = false;
std::string Heard;

/// A template that adds "resolved" to Heard when it has all its data.
class Trial final : public AbstractTemplateBehaviour<MCQInput> {
public:
    using AbstractActivity::ActivityInput;
    using ActivityBase::CurrentInstructionId;
    using ActivityBase::InstructionIdFromPageIndex;
    using ActivityBase::IsSpeaking;
    using ActivityBase::PlayAudioFromURL;
    using ActivityBase::RemoteAssetsResolver;

private:
    void PrepareDownloadables() override
    {
        AbstractTemplateBehaviour::PrepareDownloadables();
        Progress().TotalPages = WantsFiles; // a page has a spoken instruction to fetch
    }
    void OnDataResolved() override
    {
        AbstractTemplateBehaviour::OnDataResolved();
        Heard += "resolved ";
    }
    DESCRIBE(Trial, AbstractTemplateBehaviour<MCQInput>)
};
COMPONENT(Trial);

/// A template whose first page fails, before or after the child's answer.
class Breaking final : public AbstractTemplateBehaviour<MCQInput> {
public:
    static inline bool _isAnswered;

private:
    void PrepareDownloadables() override
    {
        AbstractTemplateBehaviour::PrepareDownloadables();
        Progress().TotalPages = 2;
    }
    void OnDataResolved() override
    {
        AbstractTemplateBehaviour::OnDataResolved();
        Start(PlayPages());
    }
    Routine PlayPage() override
    {
        co_await Seconds(0.1f);
        if (_isAnswered)
            ClosePage(true);
        co_await Break();
    }
    Routine Break()
    {
        co_await NextFrame();
        Ref<Object>()->Hide();
    }
    DESCRIBE(Breaking, AbstractTemplateBehaviour<MCQInput>)
};
COMPONENT(Breaking);

class ActivityFrame : public PlayingActivity {
protected:
    ActivityFrame()
    {
        _template = "Trial";
        Pack("Prefabs/Templates/Trial", R"({ "rect": {}, "Trial": {} })");
        WantsFiles = false;
        Heard.clear();
    }
    Trial& Template() const { return dynamic_cast<Trial&>(*_activity); }
    const ContentMetadata& _content = Content("MCQ_10"); // its first page has a question
};

}

TEST_F(ActivityFrame, PagesNameTheirInstructions)
{
    Play(_content);
    RunUntilReady();
    EXPECT_EQ(Template().InstructionIdFromPageIndex(0), _content._id);
    EXPECT_EQ(Template().CurrentInstructionId(), _content._id + "_i_0");
    Template().Progress().ActivePage = 3;
    EXPECT_EQ(Template().CurrentInstructionId(), _content._id + "_i_3");
    EXPECT_EQ(Template().InstructionIdFromPageIndex(3), _content._id + "_i_3");
}

TEST_F(ActivityFrame, BeginsInOrder)
{
    const uint32_t listening = ContentPlayer::ActionOnLevelDataLoaded.Add(nullptr, [](bool) { Heard += "told "; });
    for (const bool wantsFiles : {false, true}) {
        WantsFiles = wantsFiles;
        Heard.clear();
        Play(_content);
        EXPECT_EQ(bool(Seen("Progress")), wantsFiles) << "a bar only where there is something to fetch";
        RunUntilReady();
        EXPECT_EQ(Heard, wantsFiles ? "told resolved " : "resolved told ");
        EXPECT_FALSE(Seen("Progress"));
        _canvases->Destroy();
    }
    ContentPlayer::ActionOnLevelDataLoaded.Remove(listening);
}

TEST_F(ActivityFrame, ShowsWhatItsUseAllows)
{
    const struct {
        LearningType _type;
        bool _header, _question, _background;
    } cases[] = {
        {LearningType::ACTIVITY, true, true, true},
        {LearningType::EMBEDDED_ACTIVITY, false, true, false},
        {LearningType::BASELINE_ASSESSMENT, false, true, false},
        {LearningType::FORMATIVE_ASSESSMENT, false, false, false},
        {LearningType::SUMMATIVE_ASSESSMENT, false, true, false},
        {LearningType::STANDALONE_ASSESSMENT, true, true, false},
    };
    for (const auto& [type, header, question, background] : cases) {
        SCOPED_TRACE(EnumName(type));
        PlayAsQuestion(_content, type);
        EXPECT_EQ(bool(Template().Header), header);
        EXPECT_EQ(bool(Seen("QuestionText")), question);
        EXPECT_EQ(_canvases->_backgroundCanvas->ChildCount() > 0, background);
        _reports = 0;
        Template().ShowResult();
        EXPECT_EQ(_reports, type != LearningType::ACTIVITY) << "praise comes first";
        _canvases->Destroy();
    }
}

TEST_F(ActivityFrame, AnActivityThatCantBePlayedSaysSoAndQuits)
{
    ContentMetadata unknown = _content;
    unknown._id = "MCQ_999";
    Play(unknown);
    ASSERT_TRUE(UIManager::IsShowingUI<OneButtonPopup>());
    EXPECT_EQ(Says("Message"), Localized("KEY_DATA_ISSUE"));
    Tap("Ok");
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    EXPECT_FALSE(_activity);
    ++_errorsExpected;
}

TEST_F(ActivityFrame, APageThatBreaksIsntWon)
{
    _template = "Breaking";
    Pack("Prefabs/Templates/Breaking", R"({ "rect": {}, "Breaking": {} })");
    for (const bool isAnswered : {false, true}) {
        Breaking::_isAnswered = isAnswered;
        _outcome.reset();
        Play(_content);
        Run(2);
        EXPECT_EQ(UIManager::IsShowingUI<OneButtonPopup>(), !isAnswered);
        if (!isAnswered)
            Tap("Ok");
        RunUntil([this] { return _outcome.has_value(); });
        EXPECT_EQ(_outcome, isAnswered ? GameplayProgress::Complete : GameplayProgress::Quit);
    }
    _errorsExpected += 3;
}

TEST_F(ActivityFrame, GoesOnWhenTheNetworkIsBack)
{
    engine::Http::PretendOffline = true;
    WantsFiles = true;
    Play(_content);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    EXPECT_EQ(Heard, "");
    engine::Http::PretendOffline = false;
    Tap("Retry");
    RunUntilReady();
    EXPECT_EQ(Heard, "resolved ");
    _errorsExpected = ErrorCount(); // each failed download logs an error
}

TEST_F(ActivityFrame, CanBeLeftWhileTheNetworkStaysAway)
{
    engine::Http::PretendOffline = true;
    WantsFiles = true;
    Play(_content);
    RunUntil([] { return UIManager::IsShowingUI<NoInternetPopup>(); });
    Input::InjectKey(Key::Escape, true);
    RunUntil([this] { return !_activity; });
    Input::InjectKey(Key::Escape, false);
    EXPECT_EQ(_outcome, GameplayProgress::Quit);
    EXPECT_FALSE(UIManager::IsShowingUI<NoInternetPopup>());
    engine::Http::PretendOffline = false;
    _errorsExpected = ErrorCount();
}

TEST_F(ActivityFrame, ACutOffVoiceDoesntSilenceTheNext)
{
    Play(_content);
    RunUntilReady();
    const std::string voice = StorageAddresses::OfFile("Qirelora-VO/Instructions/MCQ_start.mp3");
    bool isHeard = false;
    Template().PlayAudioFromURL(voice, [&] { isHeard = true; });
    RunUntil([] { return AudioManager::instance()->IsFeedbackSourcePlaying(); });
    Template().PlayAudioFromURL(voice, [] { ADD_FAILURE() << "one is speaking"; });

    AudioManager::instance()->StopFeedbackSfx();
    EXPECT_FALSE(Template().IsSpeaking());
    EXPECT_FALSE(isHeard);
    Template().PlayAudioFromURL(voice, [&] { isHeard = true; });
    RunUntil([&] { return isHeard; });
}

TEST_F(ActivityFrame, EndsOnce)
{
    Play(_content);
    Template().ShowResult();
    Run(1);
    EXPECT_TRUE(Seen("Panel")) << "the praise";
    EXPECT_EQ(_reports, 0);
    Template().Header->OnHudEvent.Raise(HudEvent::BACK);
    EXPECT_EQ(_outcome, GameplayProgress::Complete) << "a child who leaves during the praise has finished";
    Run(3);
    EXPECT_EQ(_reports, 1);
    EXPECT_FALSE(_activity) << "it has unloaded itself";

    PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
    _activity->Finish();
    _activity->Finish();
    EXPECT_EQ(_reports, 2);
    EXPECT_EQ(_correct, 1) << "nothing was asked, so it was right";
    EXPECT_EQ(_total, 1);
    EXPECT_TRUE(_activity) << "its host unloads it";
}

TEST_F(ActivityFrame, LeftAsItsLastFileArrivesItShowsNothing)
{
    WantsFiles = true;
    Play(_content);
    int missing = Template().RemoteAssetsResolver().AssetsCount();
    const uint32_t listening = AudiosResolver::_onFileDownloaded.Add(nullptr, [&](std::string_view) {
        if (--missing == 0)
            _activity->Quit();
    });
    RunUntil([this] { return _reports > 0; });
    AudiosResolver::_onFileDownloaded.Remove(listening);
    Run(0.2f);
    EXPECT_EQ(Heard, "");
    EXPECT_FALSE(Seen("Progress")) << "its cover has gone with it";
}

TEST_F(ActivityFrame, EachPlayHasAnInputOfItsOwn)
{
    Play(_content);
    Template().ActivityInput()._inputs.clear();
    _canvases->Destroy();
    Play(_content);
    EXPECT_FALSE(Template().ActivityInput()._inputs.empty());
}

TEST_F(ActivityFrame, ItsCoverLeavesHeadersFree)
{
    WantsFiles = true;
    Play(_content);
    Run(0.02f);
    const Object* back = Seen("Back");
    EXPECT_TRUE(Pointers::TopmostUi(back->WorldPosition().Flat())->GetAbove<IHud>()) << "its own";
    _canvases->Destroy();

    PlayAsQuestion(_content, LearningType::SUMMATIVE_ASSESSMENT);
    ASSERT_TRUE(Seen("Progress"));
    for (Canvas* layer : _canvases->Owner().GetAllBelow<Canvas>())
        EXPECT_EQ(layer->Owner().Parent(), &_canvases->Owner()) << "nothing is lifted above the layers of its host";
}

TEST_F(ActivityFrame, LockedItLetsNoTouchThroughToItsHost)
{
    constexpr Point Middle{1024, 768};
    PlayAsQuestion(_content, LearningType::EMBEDDED_ACTIVITY);
    for (const bool isLocked : {true, true, false}) {
        _activity->SetUIInteractivity(!isLocked);
        Run(0.02f);
        const Object* touched = Pointers::TopmostUi(Middle);
        EXPECT_EQ(touched ? touched->NameText() : "", isLocked ? "TouchShield" : "");
    }
}

TEST_F(ActivityFrame, AnOptionThatIsCutOffStillCallsBack)
{
    Play(_content);
    RunUntilReady();
    IActivityOption* option = _activity->TemplatesCommonData().InstantiateTextOption(Template().Owner());
    option->PopulateFromKey("LTRS0401");
    int ends = 0;
    const auto speak = [&] {
        option->PlayOptionAudio([&] { ++ends; });
        RunUntil([] { return AudioManager::instance()->IsFeedbackSourcePlaying(); });
    };
    speak();
    AudioManager::instance()->StopFeedbackSfx();
    Run(0.05f);
    EXPECT_EQ(ends, 1);

    speak();
    _activity->Quit();
    Run(3);
    EXPECT_EQ(ends, 1) << "but not into an activity that is gone";
}
