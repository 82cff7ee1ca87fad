#include "templates/reading_books/reading/reading_template_behavior.h"
#include "backend/services/metadata_service.h"
#include "content/activity/hud_instruction.h"
#include "content/activity/templates_common_data.h"
#include "content/feedback/audio_play_slider.h"
#include "content/feedback/feedback_object.h"
#include "content/header/hud_behaviors.h"
#include "core/audio/audio_manager.h"
#include "core/audio/voice_over_handler.h"
#include "engine/scene/screen.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/toggle.h"
#include "templates/reading_books/reading/reading_view.h"
#include "templates/reading_books/reading/recording_handler.h"
#include <utility>

namespace reading {

COMPONENT(ReadingTemplateBehavior);

using enum HudCommand;

// ---- the beginning ----

ReadingView& ReadingTemplateBehavior::ActiveView() const
{
    return ActivityInput()._learningType == LearningType::ACTIVITY ? *_readingActivity : *_readingAssessment;
}

void ReadingTemplateBehavior::PrepareDownloadables()
{
    RecordingTemplate::PrepareDownloadables();
    Progress().TotalPages = int(ActivityInput()._readingInputs.size());
    for (const ReadingTemplateInputItem& page : ActivityInput()._readingInputs)
        for (const std::string& sentence : page._sentences)
            AddAudioFromKey(sentence);
}

/// Always loads a header, even where other templates have none: the slider for the child's recording is in the header.
void ReadingTemplateBehavior::ShowHeader()
{
    const auto model = std::make_shared<ListeningHudModel>();
    model->showPlayButton = false;
    if (const ActivityInstruction* instruction = Metadata().GetActivityInstruction(Content()._id))
        SetInstruction(*model, *instruction);
    Header = LoadHeader(HudType::LISTENING_BASE);
    Header->Initialize(model);
    Tell(HIDE_AUDIO_PLAY_SLIDER);
}

void ReadingTemplateBehavior::OnDataResolved()
{
    RecordingTemplate::OnDataResolved();
    ReadingView& view = ActiveView();
    view.Show();
    _recorder = view.Get<RecordingHandler>();
    if (_recorder && !IsDoneAlready())
        _recorder->Initialize(*this);
    view._playToggle->_changed.Add(this, [this](bool isOn) { OnPlayToggleValueChange(isOn); });
    view._nextButton->_click.Add(this, [this] { Step(1); });
    view._prevButton->_click.Add(this, [this] { Step(-1); });
    Lift(*_feedbackObject);
    PopulateInput();
}

void ReadingTemplateBehavior::PopulateInput()
{
    constexpr int LongestLine = 180; // letters
    UpdateUI();
    std::vector<std::string> sentences;
    for (const std::string& key : ActivityInput()._readingInputs.at(PageIndex())._sentences)
        sentences.push_back(Metadata().GetAudible(key)._letters);
    ParagraphGenerator generator;
    generator.SetMaxCharacters(Screen::Width() / Screen::Height());
    _annotatedParagraphs = generator.CreateAnnotatedParagraphs(sentences);
    // Try longer lines: the text then has fewer lines, and its letters may be larger. Keep the lines with the largest
    // letters.
    ReadingView& view = ActiveView();
    for (float scale = view.ScaleOf(_annotatedParagraphs[0]); generator.MaxCharacters() < LongestLine;) {
        generator.AllowLongerLines();
        const auto longer = generator.CreateAnnotatedParagraphs(sentences);
        if (const float larger = view.ScaleOf(longer[0]); larger > scale)
            _annotatedParagraphs = longer, scale = larger;
    }
    view.BuildLines(_annotatedParagraphs[0]);
    ActiveView().ShowTime(_timeValue = 0);
    UpdateStepButtons();
}

// ---- listening ----

void ReadingTemplateBehavior::PauseListening() { ActiveView()._playToggle->Set(false); }

void ReadingTemplateBehavior::OnPlayToggleValueChange(bool isOn)
{
    Tell(isOn || (_recorder && _recorder->IsRecording()) ? DISABLE_SOUND_BUTTON : ENABLE_SOUND_BUTTON);
    UpdateStepButtons();
    if (!isOn) {
        _timeValue = _timerUtility.TimePassed();
        _timerUtility.StopInfiniteTimer();
        return VoiceOverHandler::instance()->PauseAudioPlayer();
    }

    if (_recorder)
        _recorder->PausePlayback();
    if (_isTimed)
        StartTimer();
    if (_currentSentenceIndex == _nextSentenceIndex)
        return VoiceOverHandler::instance()->UnPauseAudioPlayer(AudioManager::instance()->_audioPlayerTime);
    Stop(_reading);
    _reading = Start(PlayParagraphHighlighting());
}

/// Starts the clock that runs while the voice reads. While the child records, the clock shows the length of the
/// recording instead.
void ReadingTemplateBehavior::StartTimer()
{
    const auto show = [this](std::string_view time) {
        if (!_recorder || !_recorder->IsRecording())
            ActiveView()._timerTxt->SetText(time);
    };
    _timerUtility.StartInfiniteTimer(*this, show, _timeValue);
}

/// Pauses the voice if the child has pressed pause before the voice was loaded. If a spoken instruction has paused the
/// voice, the play button changes, too.
void ReadingTemplateBehavior::OnFrame()
{
    const AudioManager* audio = AudioManager::instance();
    if (_currentSentenceIndex < 0 || !audio)
        return;
    if (!ActiveView()._playToggle->Value())
        VoiceOverHandler::instance()->PauseAudioPlayer();
    else if (audio->_isAudioPlayerPaused && audio->IsFeedbackSourcePlaying())
        PauseListening();
}

/// Reads from the sentence that is shown to the end of the page.
Routine ReadingTemplateBehavior::PlayParagraphHighlighting()
{
    AudioManager::instance()->StopFeedbackSfx();
    for (int sentence = std::max(_nextSentenceIndex, 1); sentence <= SentenceCount(); ++sentence) {
        _currentSentenceIndex = _nextSentenceIndex = sentence;
        ActiveView().ShowAnnotatedParagraph(_annotatedParagraphs[size_t(sentence)]);
        const std::string& key = ActivityInput()._readingInputs.at(PageIndex())._sentences[size_t(sentence - 1)];
        const std::string voice = Metadata().GetAudible(key).GetAudioUrl();
        co_await Tried(
            Done([&voice](Action then) { VoiceOverHandler::instance()->PlayWithAudioPlayer(voice, then, 0); }));
        if (const Ref<Toggle> toggle = ActiveView()._playToggle; !toggle->Value())
            co_await Until([toggle] { return toggle->Value(); });
    }
    co_await OnHighlightEnd();
}

Routine ReadingTemplateBehavior::OnHighlightEnd()
{
    Toggle& toggle = *ActiveView()._playToggle;
    ActiveView().ShowAnnotatedParagraph(_annotatedParagraphs[0]);
    _currentSentenceIndex = -1;
    _nextSentenceIndex = 0;
    _timerUtility.StopInfiniteTimer();
    toggle.SetSilently(false);
    toggle.SetUsable(false);
    if (_recorder)
        _recorder->AllowRecording(false); // no page may turn while the child records
    if (!std::exchange(_onceListeningFinish, true)) {
        NoteDone();
        co_await Tried(PlayReadingFeedback());
    }
    co_await LoadNextState();
    toggle.SetUsable(true);
    if (_recorder)
        _recorder->AllowRecording(true);
    Tell(ENABLE_SOUND_BUTTON);
    UpdateStepButtons();
}

Routine ReadingTemplateBehavior::PlayReadingFeedback()
{
    const ActivityFeedback* feedback = Metadata().GetFeedback(CurrentQuestionStatementId());
    if (!feedback)
        co_return;
    _feedbackObject->SetText(TimerUtility::ConvertSecondsToHHSSFormat(_timerUtility.TimePassed()));
    _feedbackObject->SetFeedbackText(feedback->_text);
    _feedbackObject->Show();
    const std::string voice = feedback->GetAudioUrl();
    co_await Done([&voice](Action then) { VoiceOverHandler::instance()->PlayVO(voice, then); });
    co_await Seconds(TemplatesCommonData()._transitionDelay);
    _feedbackObject->Hide();
}

Routine ReadingTemplateBehavior::LoadNextState()
{
    _isTimed = Progress().ActivePage + 1 < Progress().TotalPages;
    if (!_isTimed)
        co_return;
    co_await FadeToNextPage(TemplatesCommonData()._transitionDelay);
    ++Progress().ActivePage;
    PopulateInput();
}

void ReadingTemplateBehavior::Step(int by)
{
    _nextSentenceIndex = std::clamp(_nextSentenceIndex + by, 0, SentenceCount());
    ActiveView().ShowAnnotatedParagraph(_annotatedParagraphs[size_t(_nextSentenceIndex)]);
    UpdateStepButtons();
}

void ReadingTemplateBehavior::UpdateStepButtons()
{
    const ReadingView& view = ActiveView();
    const bool mayStep = _onceListeningFinish && !view._playToggle->Value();
    view._nextButton->SetUsable(mayStep && _nextSentenceIndex < SentenceCount());
    view._prevButton->SetUsable(mayStep && _nextSentenceIndex > 0);
}

// ---- the child's own reading ----

AudioPlaySlider& ReadingTemplateBehavior::InitializeAudioBar(float seconds)
{
    // On each new page, the header sets up its slider again from this value.
    static_cast<ListeningHudModel&>(*Header->Model()).audioMaxValue = seconds;
    Tell(SHOW_AUDIO_PLAY_SLIDER);
    AudioPlaySlider& slider = *dynamic_cast<DefaultHudBehavior&>(*Header).audioPlayer;
    slider.InitializeAudioListeningSlider(0, seconds, false);
    return slider;
}

const char* ReadingTemplateBehavior::UnsentWork() const
{
    return _recorder && (_recorder->IsRecording() || _recorder->HoldsRecording()) ? "AUDIO" : nullptr;
}

void ReadingTemplateBehavior::FinishRecording()
{
    Stop(_reading);
    NoteDone(); // counts even if the child leaves during the praise
    _feedbackObject->Hide();
    PlayFeedback([this] { After(TemplatesCommonData()._transitionDelay / 2, [this] { Finish(); }); }, false);
}

void ReadingTemplateBehavior::OnDestroy()
{
    RecordingTemplate::OnDestroy();
    if (AudioManager* audio = AudioManager::instance())
        audio->StopAudioPlayer();
}

}
