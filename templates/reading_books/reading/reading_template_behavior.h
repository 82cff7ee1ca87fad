#pragma once
#include "content/inputs/reading_books_inputs.h"
#include "core/dates/timer_utility.h"
#include "engine/scene/needed.h"
#include "templates/reading_books/reading/paragraph_generator.h"
#include "templates/reading_books/recording/recording_activity.h"

class AudioPlaySlider;
class FeedbackObject;

namespace reading {

class ReadingView;
class RecordingHandler;

/// Reads a text to the child, sentence by sentence. The child can also read the text aloud, and a RecordingHandler
/// (recording_handler.h) records this.
class ReadingTemplateBehavior final : public recording::RecordingTemplate<ReadingTemplateInput> {
public:
    const ReadingTemplateInput& TemplateInput() const { return ActivityInput(); }
    ReadingView& ActiveView() const;
    void PauseListening();
    AudioPlaySlider& InitializeAudioBar(float seconds); // shows the slider of the child's recording in the header
    void FinishRecording();

private:
    void PrepareDownloadables() override;
    void ShowHeader() override;
    void OnDataResolved() override;
    void OnFrame() override;
    void OnDestroy() override;
    const char* UnsentWork() const override;

    void PopulateInput();
    void OnPlayToggleValueChange(bool isOn);
    void StartTimer();
    Routine PlayParagraphHighlighting();
    Routine OnHighlightEnd();
    Routine PlayReadingFeedback();
    Routine LoadNextState();
    void Step(int by);
    void UpdateStepButtons();
    int SentenceCount() const { return int(_annotatedParagraphs.size()) - 1; }

    Needed<ReadingView> _readingActivity;
    Needed<ReadingView> _readingAssessment;
    Needed<FeedbackObject> _feedbackObject;

    Ref<RecordingHandler> _recorder;
    std::vector<ParagraphGenerator::Lines> _annotatedParagraphs;
    Ref<Job> _reading;
    // These two are numbers of sentences, counted from 1. If the child chooses another sentence during a pause, only
    // the second number changes. The play button then starts with the chosen sentence.
    int _currentSentenceIndex = -1; // the sentence whose voice is playing or paused; -1 if there is none
    int _nextSentenceIndex = 0;     // the sentence that is shown in red; 0 if there is none
    bool _onceListeningFinish = false;

    TimerUtility _timerUtility;
    int _timeValue = 0;   // what the clock showed at the last pause, in seconds
    bool _isTimed = true; // if true, the clock runs while the voice reads; false after the voice has read the last page

    DESCRIBE(ReadingTemplateBehavior, recording::RecordingTemplate<ReadingTemplateInput>, _readingActivity,
             _readingAssessment, _feedbackObject)
};

}
