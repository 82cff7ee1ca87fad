#include "backend/requests/build.h"
#include "backend/requests/requests.h"

namespace Requests {

RequestFor<AssessmentEntity> Lessons::GetAssessmentQuestions(Id studentId, const Text& assessmentId,
                                                             AssessmentType type)
{
    return Get("assessment/content/" + Part(assessmentId) + "/questions?studentId=" + Part(studentId) +
               "&entityType=" + std::string(EnumName(type)));
}

RequestFor<AssessmentEntity> Lessons::PostAssessmentQuestionsProgress(const Answers& answers)
{
    return Report(Put("assessment-question-student-progress", answers));
}

RequestFor<AssessmentEntity> Lessons::PostAssessmentBankQuestionsProgress(const Answers& answers)
{
    return Report(Post("student/assessment-bank/question-progress", answers));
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
    return Report(Post("student/assessment-bank/question-progress", progress));
}

}
