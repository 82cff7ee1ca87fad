#pragma once
#include "content/activity/abstract_template_behaviour.h"
#include "content/progress/assessment.h"
#include "core/vocabulary/spoken_texts.h"
#include "engine/scene/needed.h"
#include "templates/questions/assessment/assessment_kinds.h"

namespace engine {
class Button;
}
class DefaultHudBehavior;
class EmbeddedQuestions;
class ListeningOverlay;

namespace assessment {

struct AssessmentView {
    Needed<Button> _finishButton; // can't be tapped until all questions are answered
    Needed<Object> _footer;
    Needed<Object> _allAnswered;
    Needed<Object> _endEarly;       // a button that ends the assessment early; only for AssessmentType::STANDALONE
    Needed<Object> _confirmationUI; // shown before a baseline assessment
    Needed<Button> _beginButton;    // in _confirmationUI
    Needed<ListeningOverlay> _listeningOverlay;
    DESCRIBE_RECORD(AssessmentView, _finishButton, _footer, _allAnswered, _endEarly, _confirmationUI, _beginButton,
                    _listeningOverlay)
};

/// Plays the questions of an assessment. Each answer is sent to the school before the next question appears.
class AssessmentBehavior final : public AbstractTemplateBehaviour<AssessmentInput>, public IAssessment {
public:
    const ::TemplatesCommonData& TemplatesCommonData() override;

    std::vector<ContentProgress> RemoteQuestions() const override;
    bool IsAskedAgain() const override;
    void SetActivePage(int page) override { Progress().ActivePage = page; }
    void ClearQuestionProgress() override { _questionProgress.clear(); }
    void LoadNextState() override;
    void SubmitProgressAtBackend() override;
    void SayTask() override;
    bool IsWaitingForChild() const override;
    HintSequence GetHints() override; // shows how to answer, but never which answer is right

    // These functions are called when the child taps a button.
    void OnConfirmationUIClose();
    void OnAnotherChildClick();
    void OnFinishButtonClick();
    void OnEndEarlyClick();

private:
    void PrepareDownloadables() override;
    void ShowHeader() override;
    void OnDataResolved() override;

    // At the beginning:
    Routine GetData();
    void OnDataRefused(int statusCode);
    void PopulateTemplate();
    [[nodiscard]] bool RemoveCompletedQuestionsFromInput();
    void Configure();

    // For each question:
    void PopulateInput();
    void OnContentLoaded();
    void StepAsideForOwnHeader();
    void EvaluateListening();
    void UpdateQuestion();
    Routine KeepAnswer();
    BackendResponse::AssessmentQuestionsProgressEntity AnswerOf(TemplateProgress& progress) const;
    void OnTemplateProgressReceived(TemplateProgress& progress);

    // Between two questions, and after the last one:
    void UpdateHeader();
    void SetHeaderTransitionState();
    void OnAssessmentFinish();
    void EndEarly();

    std::vector<AssessmentInputQuestion>& Questions() { return ActivityInput()._assesmentQuestions; }
    const Object* Notice() const; // returns the message that covers the questions now, or null
    bool IsAssessmentFinished() { return Progress().ActivePage + 1 >= int(Questions().size()); }
    void Tell(HudCommand command) const; // passes a command to the header, if there is one

    AssessmentView _view;
    Needed<EmbeddedQuestions> _embedded;
    Ref<Job> _keeping;

    Maybe<const AssessmentKind> _kind;
    Ref<DefaultHudBehavior> _hud;
    std::shared_ptr<ProgressHudModel> _hudModel;
    AssessmentKind::Records _remoteData; // empty if no child is signed in
    AssessmentQuestion _currentQuestion;
    std::string _lastListeningAudio;
    bool _isEndedEarly = false;          // true if the child has chosen to end the assessment early
    QuestionsProgress _questionProgress; // answers that the school hasn't accepted yet

    DESCRIBE(AssessmentBehavior, AbstractTemplateBehaviour<AssessmentInput>, _view, _embedded, OnConfirmationUIClose,
             OnAnotherChildClick, OnFinishButtonClick, OnEndEarlyClick)
};

}
