#include "templates/questions/assessment/assessment_remote_data.h"
#include "backend/services/student_service.h"

namespace assessment {

COMPONENT(AssessmentRemoteData);

void AssessmentRemoteData::OnCreate()
{
    School()._assessmentQuestionsReceivedEvent.Add(
        this, [this](bool success, const BackendResponse::AssessmentEntity* entity, ErrorType, int statusCode) {
            if (_reply)
                return;
            _reply = Reply{{}, statusCode};
            if (success)
                _reply->_entity = entity ? *entity : BackendResponse::AssessmentEntity();
        });
}

Answer<AssessmentRemoteData::Reply> AssessmentRemoteData::Get(std::string assessmentId, AssessmentType type)
{
    _reply.reset();
    const int64_t student = School()._currentStudent->_studentId;
    if (type == AssessmentType::ASSESSMENT_BANK)
        School().GetAssessmentBankQuestions(student, assessmentId);
    else
        School().GetAssessmentQuestions(student, assessmentId, type);
    co_await Until([this] { return _reply.has_value(); });
    co_return *_reply;
}

}
