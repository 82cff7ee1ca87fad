#include "templates/questions/assessment/assessment_behavior.h"
#include "backend/services/metadata_service.h"
#include "backend/services/student_service.h"
#include "content/activity/template_canvases.h"
#include "content/activity/templates_common_data.h"
#include "content/asking/embedded_questions.h"
#include "content/asking/listening_overlay.h"
#include "content/feedback/reading_popup_component.h"
#include "content/header/hud_behaviors.h"
#include "content/play/trouble.h"
#include "content/themes/theme_behavior.h"
#include "core/audio/audio_manager.h"
#include "engine/scene/data.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "engine/ui/devices/hand.h"
#include "shell/popups/qirel_utility.h"
#include "shell/popups/two_button_popup.h"
#include "shell/screens/ui_manager.h"
#include "templates/questions/assessment/assessment_remote_data.h"

namespace assessment {

COMPONENT(AssessmentBehavior);

using enum HudCommand;

const TemplatesCommonData& AssessmentBehavior::TemplatesCommonData()
{
    return *Packed<::TemplatesCommonData>("Prefabs/Templates/assessment/CommonData");
}

void AssessmentBehavior::Tell(HudCommand command) const
{
    if (Header)
        Header->Do(command);
}

// ---- the beginning ----

void AssessmentBehavior::PrepareDownloadables()
{
    AbstractTemplateBehaviour::PrepareDownloadables();
    _kind = &AssessmentKind::Of(ActivityInput()._assessmentType);
    for (const AssessmentInputQuestion& question : Questions()) {
        const AssessmentQuestion statement = Metadata().GetAssessmentQuestion(question._questionStatmentId);
        AddAudioFromFileName(statement._audioUrl);
        AddAudioFromFileName(statement._listeningAudio);
        if (statement._paragraphId.empty())
            continue;
        if (const ActivityInstruction* reading = Metadata().GetActivityInstruction(statement._paragraphId))
            AddAudioFromFileName(reading->fileName);
    }
}

void AssessmentBehavior::ShowHeader()
{
    // This must not happen in PrepareDownloadables(): the app would then download an instruction for each page, but an
    // assessment never plays them.
    Progress().TotalPages = int(Questions().size());
    _hudModel = _kind->GetHudModel(Progress().TotalPages);
    if (_kind->_hudType == HudType::None)
        return;
    Header = LoadHeader(_kind->_hudType);
    _hud = dynamic_cast<DefaultHudBehavior*>(Header.Get());
    Header->Initialize(_hudModel);
    Header->OnHudEvent.Add(this, [this](HudEvent event) {
        if (event == HudEvent::INSTRUCTION_BUTTON_CLICK)
            ReadingComponent().ShowReading(_currentQuestion._paragraphId, LayerOr(&TemplateCanvases::_overlayCanvas));
    });
    if (_kind->CanHaveRecordings())
        _view._listeningOverlay->Follow(*Header);
    SetHeaderTransitionState();
}

void AssessmentBehavior::OnDataResolved()
{
    AbstractTemplateBehaviour::OnDataResolved();
    Owner().Add<AssessmentRemoteData>();
    Start(GetData());
}

Routine AssessmentBehavior::GetData()
{
    if (School()._currentStudent) {
        const auto reply =
            co_await Get<AssessmentRemoteData>()->Get(ActivityInput()._id, ActivityInput()._assessmentType);
        if (!reply._entity) {
            OnDataRefused(reply._statusCode);
            co_return;
        }
        _remoteData = _kind->RemoteDataOf(*reply._entity);
        _questionsReceived.Raise();
    }
    co_await Seconds(0); // waits one frame, in which a progress handler can choose the first page
    PopulateTemplate();
}

/// Ends the assessment, or lets the child try again if there is no network. The questions can't be played without the
/// school's records, because the answers would never reach the school.
void AssessmentBehavior::OnDataRefused(int statusCode)
{
    if (statusCode == StatusCodes::ASSESSMENT_COMPLETED_ALREADY) {
        NoteDone(); // otherwise a lesson would wait for it for ever
        return QirelUtility::ShowOneButtonPopup("KEY_ASSESSMENT_COMPLETED_ALREADY", "KEY_OK",
                                                While(this, [this] { Finish(); }), "");
    }
    QirelUtility::CheckInternetConnection(While(this, [this, statusCode](bool isConnected) {
        const bool isSilent = statusCode == StatusCodes::SOMETHING_WENT_WRONG;
        const Action leave = While(this, [this] { Quit(); });
        if (isConnected)
            ContentPlayer::GiveUp(leave, isSilent ? ErrorTemporary : ErrorType::HttpError, "KEY_API_ISSUE", "");
        else
            ContentPlayer::AskAgain(While(this, [this] { Start(GetData()); }), leave);
    }));
}

std::vector<ContentProgress> AssessmentBehavior::RemoteQuestions() const
{
    std::vector<ContentProgress> questions;
    for (const auto& [content, record] : _remoteData)
        questions.push_back(record._status);
    return questions;
}

bool AssessmentBehavior::IsAskedAgain() const
{
    const auto record = _remoteData.Find(_currentQuestion._contentMetadataId);
    return record && record->_status == ContentProgress::COMPLETED;
}

void AssessmentBehavior::PopulateTemplate()
{
    _embedded->AssignCanvases(*ConfigParams().canvases);
    _embedded->OnLoaded.Add(this, [this] { OnContentLoaded(); });
    if (!RemoveCompletedQuestionsFromInput())
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    if (Questions().empty())
        return OnContentDownloadFailed("KEY_DATA_ISSUE");
    ConfigParams().allowedAttempts = std::max(ActivityInput()._difficultyLevel, 1);
    Progress().ActivePage = std::min(Progress().ActivePage, int(Questions().size()) - 1);
    Configure();
    PopulateInput();
}

/// Also tells the header how many questions are already answered. Returns false if a question has no content to play.
bool AssessmentBehavior::RemoveCompletedQuestionsFromInput()
{
    if (_kind->_answered == AssessmentKind::Answered::AreCounted)
        _hudModel->currentValue = int(std::ranges::count(RemoteQuestions(), ContentProgress::COMPLETED));
    if (_kind->_answered != AssessmentKind::Answered::AreLeftOut || _remoteData.IsEmpty())
        return true;

    std::vector<AssessmentInputQuestion> open;
    for (const AssessmentInputQuestion& question : Questions()) {
        const std::string content = Metadata().GetAssessmentQuestion(question._questionStatmentId)._contentMetadataId;
        if (content.empty())
            return false;
        const auto record = _remoteData.Find(content);
        if (!record || record->_status != ContentProgress::COMPLETED)
            open.push_back(question);
    }
    _hudModel->currentValue = int(Questions().size() - open.size());
    if (!open.empty()) // otherwise all of it is played again
        Questions() = std::move(open);
    return true;
}

void AssessmentBehavior::Configure()
{
    if (Header)
        Header->Refresh();
    Tell(DISABLE_SOUND_BUTTON);
    if (_kind->_type == AssessmentType::BASE_LINE) {
        _view._confirmationUI->Show();
        _hud->Hide(); // nothing has been asked yet
    }
}

void AssessmentBehavior::OnConfirmationUIClose()
{
    _view._confirmationUI->Hide();
    _hud->Show();
    SetHeaderTransitionState();
    OnContentLoaded();
}

/// Called when the child says that somebody else is signed in. The child must not answer in the other child's name.
void AssessmentBehavior::OnAnotherChildClick() { _askWhoIsThere ? _askWhoIsThere() : Quit(); }

// ---- when the child doesn't know what to do ----

const Object* AssessmentBehavior::Notice() const
{
    for (const Object* notice : {&*_view._confirmationUI, &*_view._allAnswered, &_view._listeningOverlay->Owner()})
        if (notice->IsShown())
            return notice;
    return nullptr;
}

void AssessmentBehavior::SayTask()
{
    if (const Object* notice = Notice())
        notice->Get<Speaker>()->Play();
    else
        AbstractTemplateBehaviour::SayTask();
}

bool AssessmentBehavior::IsWaitingForChild() const
{
    if (!Notice())
        return AbstractTemplateBehaviour::IsWaitingForChild();
    const AudioManager* audio = AudioManager::instance();
    return CanvasGroup::TakesTouches(Owner()) && !Hand::IsCovered(Owner()) && audio && !audio->IsAudioPlayerPlaying();
}

HintSequence AssessmentBehavior::GetHints()
{
    const Object* notice = Notice();
    if (!notice)
        return _embedded->HowToAnswer();
    if (notice == &_view._listeningOverlay->Owner())
        return {}; // the overlay itself shows a hand that points at the play button
    const Button& wayOn = notice == _view._allAnswered.Get() ? *_view._finishButton : *_view._beginButton;
    return HintSequence().Add(Hint::FromComponent(wayOn.Owner()));
}

// ---- one question ----

void AssessmentBehavior::PopulateInput()
{
    const AssessmentInputQuestion& question = Questions().at(size_t(Progress().ActivePage));
    _currentQuestionId = question._questionId;
    _currentQuestion = Metadata().GetAssessmentQuestion(question._questionStatmentId);

    TemplateConfigParams settings;
    settings.isCompletePreviously = ConfigParams().isCompletePreviously;
    settings.allowedAttempts = ConfigParams().allowedAttempts;
    settings.learningType = _kind->GetLearningType(question._assessmentQuestionType);
    settings.assessmentId = Content()._id;
    const auto* content = Metadata().GetContentMetadata(std::string_view(_currentQuestion._contentMetadataId));
    const auto listener = [this](const ContentMetadata&, TemplateProgress& of) { OnTemplateProgressReceived(of); };
    if (!_embedded->Load(question._assessmentQuestionType, content, settings, While(this, listener)))
        return OnContentDownloadFailed("KEY_DATA_ISSUE"); // the school gets no answer to this question
    _keeping = Start(KeepAnswer());
    UpdateUI();
}

void AssessmentBehavior::OnContentLoaded()
{
    _view._endEarly->SetShown(_kind->_type == AssessmentType::STANDALONE);
    if (_view._confirmationUI->IsShown() || !Header)
        return;
    Tell(SHOW_INSTRUCTION);
    const ContentType type = Questions().at(size_t(Progress().ActivePage))._assessmentQuestionType;
    if (type == ContentType::Reading || (_kind->CanHaveRecordings() && AssessmentKind::IsStandaloneQuestion(type)))
        StepAsideForOwnHeader();
    if (_kind->CanHaveRecordings())
        EvaluateListening();
    UpdateQuestion();
    if (_themeData)
        ThemeBehavior::Apply(*_themeData);
    Tell(ENABLE_SOUND_BUTTON);
}

void AssessmentBehavior::StepAsideForOwnHeader()
{
    _hud->Hide();
    Tell(SHOW_PROGRESS_DISPLAY);
    if (_currentQuestion._listeningAudio.empty()) // a header with a recording must stay above the listening overlay
        _hud->Owner().SetParent(_embedded->Canvases()._headerCanvas.Get(), Keep::Local);
}

/// If consecutive questions share a recording, the child has to hear it only once.
void AssessmentBehavior::EvaluateListening()
{
    const std::string& recording = _currentQuestion._listeningAudio;
    if (recording.empty())
        return Tell(HIDE_AUDIO_PLAY_SLIDER);
    if (std::exchange(_lastListeningAudio, recording) != recording)
        _view._listeningOverlay->AwaitRecording();
    static_cast<GenericHudModel&>(*_hudModel).listeningAudio = _currentQuestion.ListeningAudioUrl();
    Tell(SHOW_AUDIO_PLAY_SLIDER);
}

void AssessmentBehavior::UpdateQuestion()
{
    _hudModel->text = _currentQuestion._statement;
    _hudModel->audioFile = _currentQuestion._audioUrl;
    _hudModel->showReadingIcon = !_currentQuestion._paragraphId.empty();
    Header->Refresh();
}

/// Keeps the answer before the praise, during which the app may be closed for good.
Routine AssessmentBehavior::KeepAnswer()
{
    co_await Until([this] { return _embedded->IsAnswered(); });
    TemplateProgress score = _embedded->Progress();
    score.CalculateAccumulativeAttempts();
    if (score.TotalAttempts() < 1) // as Finish() counts it
        score.TotalAttempts() = score.CorrectAttempts() = 1;
    QuestionsProgress answers = _questionProgress;
    answers.push_back(AnswerOf(score));
    _answered.Raise(answers, IsAssessmentFinished());
    if (IsAssessmentFinished()) // only after the answer: a school may refuse answers to a finished assessment
        NoteDone();
}

BackendResponse::AssessmentQuestionsProgressEntity AssessmentBehavior::AnswerOf(TemplateProgress& progress) const
{
    BackendResponse::AssessmentQuestionsProgressEntity answer;
    answer._isAnswerCorrect = progress.CorrectAttempts() > 0;
    answer._attemptCount = progress.TotalAttempts();
    if (const auto record = _remoteData.Find(_currentQuestion._contentMetadataId))
        answer._payload = record->_payload;
    else
        answer._contentId = CurrentQuestionStatementId();
    return answer;
}

void AssessmentBehavior::OnTemplateProgressReceived(TemplateProgress& progress)
{
    Stop(_keeping);
    _view._endEarly->Hide();
    if (progress.PlayStatus == GameplayProgress::Quit)
        return Quit();
    _questionProgress.push_back(AnswerOf(progress));
    SubmitProgressAtBackend();
    if (IsAssessmentFinished())
        NoteDone();
}

void AssessmentBehavior::SubmitProgressAtBackend()
{
    if (!_assessmentProgressListener.HasListener()) // opened from the library or the archive: no reply to wait for
        return LoadNextState();
    _assessmentProgressListener.Raise(_questionProgress.empty() ? nullptr : &_questionProgress, IsAssessmentFinished());
}

// ---- between two questions, and after the last ----

void AssessmentBehavior::LoadNextState()
{
    Tell(DISABLE_SOUND_BUTTON);
    if (IsAssessmentFinished())
        return OnAssessmentFinish();
    UIManager::instance()->FadeEffect(TemplatesCommonData()._transitionDelay, While(this, [this] {
                                          if (_isEndedEarly)
                                              return Quit();
                                          _embedded->Unload();
                                          UpdateHeader();
                                          ++Progress().ActivePage;
                                          PopulateInput();
                                      }));
}

void AssessmentBehavior::UpdateHeader()
{
    if (!Header)
        return;
    ++_hudModel->currentValue;
    _hudModel->text.clear();
    _hud->Owner().SetParent(&LayerOr(&TemplateCanvases::_headerCanvas), Keep::Local);
    _hud->Show();
    _hud->Refresh();
    SetHeaderTransitionState();
}

void AssessmentBehavior::SetHeaderTransitionState()
{
    for (const HudCommand command :
         {HIDE_INSTRUCTION, HIDE_SOUND_BUTTON, HIDE_AUDIO_PLAY_SLIDER, HIDE_INSTRUCTION_BUTTON, HIDE_BACK_BUTTON})
        Tell(command);
}

void AssessmentBehavior::OnAssessmentFinish()
{
    UIManager::DestroyUI<TwoButtonPopup>(); // nothing is left that could be ended early
    const bool wasPressed = _view._footer->IsShown() && !_view._finishButton->_usable;
    if (wasPressed || _kind->_type == AssessmentType::STANDALONE) // standalone assessments end without this button
        return UnloadWithEndPopup();
    After(TemplatesCommonData()._transitionDelay / 2, [this] {
        UpdateHeader();
        _view._footer->Show();
        _view._allAnswered->Show();
        _view._finishButton->SetUsable(true);
        _embedded->Unload();
    });
}

/// Works without a network: the answers are already at the school, or stored on the device until they can be sent.
void AssessmentBehavior::OnFinishButtonClick()
{
    _view._finishButton->SetUsable(false);
    _view._allAnswered->Hide();
    _questionProgress.empty() ? UnloadWithEndPopup() : SubmitProgressAtBackend();
}

void AssessmentBehavior::OnEndEarlyClick()
{
    QirelUtility::AskBeforeLeaving(nullptr, While(this, [this] { EndEarly(); }));
}

/// Questions that are left out stay open, and can be done later.
void AssessmentBehavior::EndEarly()
{
    if (!_embedded->IsAnswered())
        return Quit();
    _isEndedEarly = true;
    _embedded->Finish(); // the praise may still go on
}
}
