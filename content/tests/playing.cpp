#include "content/tests/playing.h"
#include "backend/student/student_service_impl.h"
#include "shell/language/localized_text.h"
#include "shell/popups/one_button_popup.h"
#include "shell/screens/scene_manager.h"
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
{
    _reported.clear();
    ServiceMaker<IStudentService>::_make = []() -> std::shared_ptr<IStudentService> {
        return std::make_shared<NotingService>(_reported);
    };
    for (const char* scene : {"DeliverablesScene", "FreeplayCategories", "DeliverableContentsScene", "ContentTester",
                              "TemplateScene", "CommonGameScene", "MiniGameEngineScene", "VideoEngineScene"})
        Pack(std::string("Scenes/") + scene, "[]");
    for (const char* scene : {"TemplateScene", "CommonGameScene", "MiniGameEngineScene"})
        ContentPlayer::EngineSceneAction(scene, [](const EngineTask& task) {
            _task = task;
            return _opens ? &Make("Activity", nullptr) : nullptr;
        });
    _task.reset();
    _opens = true;

    _bundles = &Make("Bundles", nullptr).Add<ABDownloadManager>();
    _bundles->Owner().SurviveScenes();
    Profile maryam;
    maryam._id = "p1001";
    maryam._studentId = Maryam;
    Student()._currentStudent = maryam;

    bool isReady = false;
    IMetadataService& metadata = ServiceFactory::instance().MetadataService();
    metadata._initializationEvent.Add(nullptr, [&] { isReady = true; });
    metadata.Initialize(*_client);
    RunUntil([&] { return isReady; });
    metadata._initializationEvent.RemoveAll();

    SceneManager::_instance().PushScene(StudentScene());
    SceneManager::_instance().PushScene(NormalDeliverableContentsScene(Lesson(), {}));
    Run(0.02f);
}

Playing::~Playing()
{
    _bundles->Destroy();
    SceneManager::_instance().PushScene(StudentScene()); // whatever still plays goes
    Run(0.1f);
    RunUntilAnswered();
}

BackendResponse::DeliverableDTO Playing::Lesson(Status status)
{
    BackendResponse::DeliverableDTO lesson;
    lesson._id = lesson._contentId = "Lesson_1";
    lesson._deliverableStatus = status;
    lesson._payload._text =
        R"({"_deliverableId":"Lesson_1","_type":"LESSON","_studentId":1001,"_contentId":"Lesson_1"})";
    return lesson;
}

BackendResponse::DeliverableContent Playing::Item(const std::string& id)
{
    BackendResponse::DeliverableContent item;
    item._contentId = id;
    if (const auto* content = ServiceFactory::instance().MetadataService().GetContentMetadata(std::string_view(id)))
        item._contentTypeId = int32_t(content->_contentType);
    item._payload._text =
        R"({"_deliverableId":"Lesson_1","_type":"CONTENT","_studentId":1001,"_contentId":")" + id + "\"}";
    return item;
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

void Playing::RunUntilIn(std::string_view scene)
{
    RunUntil([scene] { return Scenes::Current() == scene; });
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

school::KeptTask Playing::Kept() const
{
    const school::Kept kept = _school.KeptOf(Maryam);
    const school::KeptTask* task = kept._tasks.Find("Lesson_1");
    return task ? *task : school::KeptTask();
}
