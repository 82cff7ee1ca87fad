#pragma once
#include "core/vocabulary/template_input.h"
#include "engine/storage/json.h"
#include <optional>

namespace BackendResponse {

enum class DifficultyLevel : int32_t { Easy = 1, Medium, Hard };
DESCRIBE_ENUM(DifficultyLevel, Easy, Medium, Hard)

enum class AssessmentDifficultyLevel : int32_t { EASY = 1, MEDIUM, HIGH };
DESCRIBE_ENUM(AssessmentDifficultyLevel, EASY, MEDIUM, HIGH)

struct AssessmentQuestionsDto {
    ContentProgress _status{};
    int32_t _sequence = 0;
    std::string _contentId;
    std::string _questionId;
    std::string _assessmentId;
    OpaqueJson _payload;
    std::string _questionAssociationId;
    std::string _questionContentId;
    ContentType _contentTypeId{};
    std::optional<AssessmentDifficultyLevel> _difficultyLevelEn;
    DESCRIBE_RECORD(AssessmentQuestionsDto, _status, _sequence, _contentId, _questionId, _assessmentId, _payload,
                    _questionAssociationId, _questionContentId, _contentTypeId, _difficultyLevelEn)
};

struct AssessmentEntity {
    std::vector<AssessmentQuestionsDto> _assessmentQuestionResDtoCollection;
    std::string _assessmentId;
    int64_t _studentId = 0;
    std::vector<AssessmentQuestionsDto> _questions;
    DESCRIBE_RECORD(AssessmentEntity, _assessmentQuestionResDtoCollection, _assessmentId, _studentId, _questions)
};

/// How the child answered one question.
struct AssessmentQuestionsProgressEntity {
    int64_t _timeSpent = 0;
    int32_t _attemptCount = 0;
    bool _isAnswerCorrect = false;
    OpaqueJson _payload;
    OpaqueJson _deliverablePayload;
    std::string _contentId;
    std::string _questionId;
    std::string status; // the name of a ContentProgress value
    bool _firstQuestion = false;
    bool _lastQuestion = false;
    bool _answerCorrect = false;
    DESCRIBE_RECORD(AssessmentQuestionsProgressEntity, _timeSpent, _attemptCount, _isAnswerCorrect, _payload,
                    _deliverablePayload, _contentId, _questionId, status, _firstQuestion, _lastQuestion, _answerCorrect)
};

// ---- the baseline assessment, which a child takes before the first lesson ----

struct BaselineAssessmentDTO {
    std::string _textAr;
    std::string _textEn;
    std::string _gradeId;
    std::string _contentId;
    ContentType _contentTypeId{};
    std::string _assessmentId;
    DESCRIBE_RECORD(BaselineAssessmentDTO, _textAr, _textEn, _gradeId, _contentId, _contentTypeId, _assessmentId)
};

struct BaselineAssessmentWrapper {
    std::optional<BaselineAssessmentDTO> _baselineAssessment;
    DESCRIBE_RECORD(BaselineAssessmentWrapper, _baselineAssessment)
};

// ---- the assessment bank, from which children choose assessments themselves ----

struct Assessment {
    std::string _assessmentId;
    std::string _title;
    int32_t _gradeId = 0;
    std::string _startDate;
    std::string _assignmentStatus;
    int32_t _stars = 0;
    DifficultyLevel _difficultyLevel{};
    LearningType _learningType{};
    DESCRIBE_RECORD(Assessment, _assessmentId, _title, _gradeId, _startDate, _assignmentStatus, _stars,
                    _difficultyLevel, _learningType)
};

struct ABAssessment {
    int64_t _studentId = 0;
    std::vector<Assessment> _assessments;
    std::vector<Assessment> _assessmentsIncompleted;
    std::vector<Assessment> _assessmentsCompleted;
    DESCRIBE_RECORD(ABAssessment, _studentId, _assessments, _assessmentsIncompleted, _assessmentsCompleted)
};

struct AssessmentPayload {
    std::string _questionId;
    std::string _status; // the name of a ContentProgress value
    int64_t _timeSpent = 0;
    bool _firstQuestion = false;
    bool _lastQuestion = false;
    bool _answerCorrect = false;
    DESCRIBE_RECORD(AssessmentPayload, _questionId, _status, _timeSpent, _firstQuestion, _lastQuestion, _answerCorrect)
};

struct ABAssessmentPayload {
    int64_t _studentId = 0;
    std::string _assessmentId;
    AssessmentPayload _payload;
    DESCRIBE_RECORD(ABAssessmentPayload, _studentId, _assessmentId, _payload)
};

}
