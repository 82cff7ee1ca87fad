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
    Needed<Button> _finishButton; // not usable at first
    Needed<Object> _footer;
    Needed<Object> _allAnswered;
    Needed<Object> _endEarly;       // beside each question of a standalone assessment
    Needed<Object> _confirmationUI; // before a baseline
    Needed<Button> _beginButton;    // in it
    Needed<ListeningOverlay> _listeningOverlay;
    DESCRIBE_RECORD(AssessmentView, _finishButton, _footer, _allAnswered, _endEarly, _confirmationUI, _beginButton,
                    _listeningOverlay)
};

/// Plays the questions of an assessment. After each answer it waits for whoever reports to the school.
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
    HintSequence GetHints() override; // how it is done, never what is right

    // Bound to the buttons.
    void OnConfirmationUIClose();
    void OnAnotherChildClick();
    void OnFinishButtonClick();
    void OnEndEarlyClick();

private:
    void PrepareDownloadables() override;
    void ShowHeader() override;
    void OnDataResolved() override;

    // The beginning
    Routine GetData();
    void OnDataRefused(int statusCode);
    void PopulateTemplate();
    [[nodiscard]] bool RemoveCompletedQuestionsFromInput();
    void Configure();

    // One question
    void PopulateInput();
    void OnContentLoaded();
    void StepAsideForOwnHeader();
    void EvaluateListening();
    void UpdateQuestion();
    Routine KeepAnswer();
    BackendResponse::AssessmentQuestionsProgressEntity AnswerOf(TemplateProgress& progress) const;
    void OnTemplateProgressReceived(TemplateProgress& progress);

    // Between two, and after the last
    void UpdateHeader();
    void SetHeaderTransitionState();
    void OnAssessmentFinish();
    void EndEarly();

    std::vector<AssessmentInputQuestion>& Questions() { return ActivityInput()._assesmentQuestions; }
    const Object* Notice() const; // that lies over the questions, or none
    bool IsAssessmentFinished() { return Progress().ActivePage + 1 >= int(Questions().size()); }
    void Tell(HudCommand command) const; // the header, if there is one

    AssessmentView _view;
    Needed<EmbeddedQuestions> _embedded;
    Ref<Job> _keeping;

    Maybe<const AssessmentKind> _kind;
    Ref<DefaultHudBehavior> _hud;
    std::shared_ptr<ProgressHudModel> _hudModel;
    AssessmentKind::Records _remoteData; // empty without a child
    AssessmentQuestion _currentQuestion;
    std::string _lastListeningAudio;
    bool _isEndedEarly = false;          // once the present answer is with the school
    QuestionsProgress _questionProgress; // that the school hasn't accepted yet

    DESCRIBE(AssessmentBehavior, AbstractTemplateBehaviour<AssessmentInput>, _view, _embedded, OnConfirmationUIClose,
             OnAnotherChildClick, OnFinishButtonClick, OnEndEarlyClick)
};

}
