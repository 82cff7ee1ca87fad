#include "backend/client/app_calls.h"
#include "backend/requests/requests.h"
#include "backend/student/student_service_impl.h"

using namespace BackendResponse;

constexpr int32_t NoStudentForAssessments = 306; // the school no longer knows the child

// ---- questions ----

void StudentServiceImpl::GetAssessmentQuestions(int64_t studentId, const std::string& assessmentId, AssessmentType type)
{
    Ask(Requests::Lessons::GetAssessmentQuestions(studentId, assessmentId, type),
        &StudentServiceImpl::GetAssessmentQuestionsResponse, _aboutAssessments);
}

void StudentServiceImpl::GetAssessmentBankQuestions(int64_t studentId, const std::string& assessmentId)
{
    Ask(Requests::AssessmentQuestions::GetABAssessmentQuestions(studentId, assessmentId),
        &StudentServiceImpl::GetAssessmentQuestionsResponse, _aboutAssessments);
}

void StudentServiceImpl::GetAssessmentQuestionsResponse(const ResponseMessage<AssessmentEntity>& answer)
{
    if (answer._statusCode == NoStudentForAssessments)
        return AppCalls::Call(AppCalls::StudentRecordNotFound);
    _assessmentQuestionsReceivedEvent.Raise(answer.IsGood(), answer.Entity(), ErrorType::None, answer._statusCode);
}

// ---- answers of the child ----

/// 330: the assessment was played again from the archive, which is fine.
static bool IsAccepted(int32_t code)
{
    return code == StatusCodes::SUCCESS || code == StatusCodes::ASSESSMENT_FAILURE_FROM_ARCHIVES;
}

void StudentServiceImpl::PostAssessmentQuestionsProgress(const std::vector<AssessmentQuestionsProgressEntity>& answers)
{
    Post(Requests::Lessons::PostAssessmentQuestionsProgress(answers),
         &StudentServiceImpl::PostAssessmentQuestionsProgressResponse);
}

void StudentServiceImpl::PostAssessmentQuestionsProgressResponse(const ResponseMessage<AssessmentEntity>& answer)
{
    if (IsAccepted(answer._statusCode))
        _assessmentQuestionsProgressPostEvent.Raise(true, answer.Entity(), ErrorType::None, 200);
    else
        _assessmentQuestionsProgressPostEvent.Raise(false, nullptr, answer._errorType, answer._statusCode);
}

void StudentServiceImpl::PostABAssessmentQuestionProgress(const std::string& assessmentId,
                                                          const std::string& questionId, int64_t timeSpent,
                                                          bool isFirstQuestion, bool isLastQuestion,
                                                          bool isAnswerCorrect)
{
    const AssessmentPayload payload{questionId,      "COMPLETED",    timeSpent,
                                    isFirstQuestion, isLastQuestion, isAnswerCorrect};
    Post(Requests::QuestionProgress::PostABAssessmentQuestionProgress({StudentId(), assessmentId, payload}),
         &StudentServiceImpl::PostABAssessmentQuestionsProgressResponse);
}

void StudentServiceImpl::PostABAssessmentQuestionsProgressResponse(const ResponseMessage<std::string>& answer)
{
    if (IsAccepted(answer._statusCode))
        _assessmentQuestionsProgressPostEvent.Raise(true, nullptr, ErrorType::None, 200);
    else
        _assessmentQuestionsProgressPostEvent.Raise(false, nullptr, answer._errorType, answer._statusCode);
}

// ---- which assessments there are ----

void StudentServiceImpl::GetBaselineAssessment()
{
    Ask(Requests::Lessons::GetBaselineAssessment(std::to_string(StudentId())), &StudentServiceImpl::BaselineListener);
}

void StudentServiceImpl::BaselineListener(const ResponseMessage<BaselineAssessmentWrapper>& answer)
{
    using enum BaselineStatus;
    switch (answer._statusCode) {
    case StatusCodes::SUCCESS: return _baselineReceiveEvent.Raise(Success, answer.Entity(), ErrorType::None);
    case NoStudentForAssessments: return AppCalls::Call(AppCalls::StudentRecordNotFound);
    case StatusCodes::NO_BASELINE_ASSESSMENT:
        return _baselineReceiveEvent.Raise(SuccessWithNoAssessment, nullptr, ErrorType::None);
    default: _baselineReceiveEvent.Raise(Failed, nullptr, answer._errorType);
    }
}

void StudentServiceImpl::GetABStudentAssessments()
{
    Ask(Requests::AssessmentBank::GetABStudentAssessments(std::to_string(StudentId())),
        &StudentServiceImpl::ABAssessmentListener);
}

void StudentServiceImpl::ABAssessmentListener(const ResponseMessage<ABAssessment>& answer)
{
    _aBAssessmentEvent.Raise(answer.IsGood(), answer.Entity());
}
