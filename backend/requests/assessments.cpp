#include "backend/requests/build.h"
#include "backend/requests/requests.h"

/// An answer as it is sent: texts that aren't set are null, not empty.
struct GivenAnswer {
    using Said = std::optional<std::string>;
    int64_t _timeSpent;
    int32_t _attemptCount;
    bool _isAnswerCorrect;
    OpaqueJson _payload, _deliverablePayload;
    Said _contentId, _questionId, status;
    bool _firstQuestion, _lastQuestion, _answerCorrect;
    DESCRIBE_RECORD(GivenAnswer, _timeSpent, _attemptCount, _isAnswerCorrect, _payload, _deliverablePayload, _contentId,
                    _questionId, status, _firstQuestion, _lastQuestion, _answerCorrect)
};

static std::vector<GivenAnswer> AsSent(const Requests::Answers& answers)
{
    const auto said = [](const std::string& text) { return text.empty() ? GivenAnswer::Said() : text; };
    std::vector<GivenAnswer> sent;
    for (const auto& one : answers)
        sent.push_back({one._timeSpent, one._attemptCount, one._isAnswerCorrect, one._payload, one._deliverablePayload,
                        said(one._contentId), said(one._questionId), said(one.status), one._firstQuestion,
                        one._lastQuestion, one._answerCorrect});
    return sent;
}

static RequestMessage ReportOf(RequestMessage request, Requests::Answers answers)
{
    for (auto& answer : answers)
        answer._timeSpent = 0;
    request._bodyWithoutTime = ToJson(AsSent(answers));
    return Report(std::move(request));
}

namespace Requests {

RequestFor<AssessmentEntity> Lessons::GetAssessmentQuestions(Id studentId, const Text& assessmentId,
                                                             AssessmentType type)
{
    return Get("assessment/content/" + Part(assessmentId) + "/questions?studentId=" + Part(studentId) +
               "&entityType=" + std::string(EnumName(type)));
}

RequestFor<AssessmentEntity> Lessons::PostAssessmentQuestionsProgress(const Answers& answers)
{
    return ReportOf(Put("assessment-question-student-progress", AsSent(answers)), answers);
}

RequestFor<AssessmentEntity> Lessons::PostAssessmentBankQuestionsProgress(const Answers& answers)
{
    return ReportOf(Post("student/assessment-bank/question-progress", AsSent(answers)), answers);
}

RequestFor<BackendResponse::BaselineAssessmentWrapper> Lessons::GetBaselineAssessment(const Text& studentId)
{
    return Get("student/" + Part(studentId) + "/ba");
}

RequestFor<BackendResponse::ABAssessment> AssessmentBank::GetABStudentAssessments(const Text& studentId)
{
    return GetLasting("student/assessment-bank/" + Part(studentId));
}

RequestFor<AssessmentEntity> AssessmentQuestions::GetABAssessmentQuestions(Id studentId, const Text& assessmentId)
{
    return Get("student/assessment-bank/questions?studentId=" + Part(studentId) +
               "&assessmentId=" + Part(assessmentId));
}

RequestFor<Text>
QuestionProgress::PostABAssessmentQuestionProgress(const BackendResponse::ABAssessmentPayload& progress)
{
    RequestMessage report = Report(Post("student/assessment-bank/question-progress", progress));
    BackendResponse::ABAssessmentPayload untimed = progress;
    untimed._payload._timeSpent = 0;
    report._bodyWithoutTime = ToJson(untimed);
    return report;
}

}
