#include "content/tests/playing.h"
#include "backend/student/student_service_impl.h"
#include "shell/language/localized_text.h"
#include "shell/popups/one_button_popup.h"
#include <fmt/format.h>

using ContentPlayer::EngineTask;

namespace {

/// Notes what goes to the school.
class NotingService final : public StudentServiceImpl {
public:
    explicit NotingService(std::string& notes) : _notes(notes) {}
    void PostABAssessmentQuestionProgress(const std::string& assessmentId, const std::string& questionId,
                                          int64_t timeSpent, bool isFirstQuestion, bool isLastQuestion,
                                          bool isAnswerCorrect) override
    {
        _notes += questionId + (isFirstQuestion ? " first" : "") + (isLastQuestion ? " last" : "") + ";";
        StudentServiceImpl::PostABAssessmentQuestionProgress(assessmentId, questionId, timeSpent, isFirstQuestion,
                                                             isLastQuestion, isAnswerCorrect);
    }
    void PostAssessmentQuestionsProgress(
        const std::vector<BackendResponse::AssessmentQuestionsProgressEntity>& answers) override
    {
        _notes += std::to_string(answers.size()) + (answers[0]._deliverablePayload._text.empty() ? ";" : " done;");
        StudentServiceImpl::PostAssessmentQuestionsProgress(answers);
    }
    void PutGuidedReadingDeliverableStatus(BackendResponse::DeliverableStatus status,
                                           const OpaqueJson& payload) override
    {
        _notes += std::string(EnumName(status)) + ";";
        StudentServiceImpl::PutGuidedReadingDeliverableStatus(status, payload);
    }
    void PutGuidedReadingDeliverableContentProgress(int64_t timeSpent, const OpaqueJson& payload) override
    {
        _notes += timeSpent > 1 ? "item after a while;" : "item;";
        StudentServiceImpl::PutGuidedReadingDeliverableContentProgress(timeSpent, payload);
    }
    void PostGameProgress(const std::string& gameId, int32_t coins, int64_t timeSpent, int32_t level) override
    {
        _notes += fmt::format("{} {} coins {} minutes level {};", gameId, coins, timeSpent, level);
        StudentServiceImpl::PostGameProgress(gameId, coins, timeSpent, level);
    }

private:
    std::string& _notes;
};

}

Playing::Playing()
    : AtHome([]() -> std::shared_ptr<IStudentService> { return std::make_shared<NotingService>(_reported); })
{
    _reported.clear();
    _task.reset();
    _opens = true;
    for (const char* scene : {"TemplateScene", "CommonGameScene", "MiniGameEngineScene"}) {
        Pack(std::string("Scenes/") + scene, "[]");
        ContentPlayer::EngineSceneAction(scene, [](const EngineTask& task) {
            _task = task;
            return _opens ? &Make("Activity", nullptr) : nullptr;
        });
    }
}

void Playing::Begin(Handler& handler)
{
    _task.reset();
    handler.Play();
    RunUntil([] { return _task.has_value(); });
    ContentPlayer::ActionOnLevelDataLoaded.Raise(true);
    Run(0.02f);
}

void Playing::End(GameplayProgress progress, const GamePlayParams* params)
{
    _task->_progressListener(_task->_metadata, progress, 3, params);
}

std::string Playing::Message()
{
    RunUntil([] { return UIManager::IsShowingUI<OneButtonPopup>(); });
    const std::string said = Says("Message");
    for (const char* key :
         {"KEY_SOMETHING_WRONG", "KEY_API_ISSUE", "KEY_DATA_ISSUE", "KEY_LESSON_UNASSIGNED", "KEY_FAILED_API_CALL_MSG",
          "KEY_ASSESSMENT_COMPLETED_ALREADY", "KEY_STUDENT_ACCOUNT_DELETED_DEACTIVATED"})
        if (said == Localized(key))
            return key;
    return said;
}

void Playing::PressOk()
{
    Tap("Ok");
    Run(0.5f);
}
