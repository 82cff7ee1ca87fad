#pragma once
#include "core/vocabulary/content_type.h"
#include "core/vocabulary/enumerations.h"

/// Base of the records that tell a template what to play. There is one record for each content item.
struct BaseTemplate {
    std::string _id;
    LearningType _learningType{};
    DESCRIBE_RECORD(BaseTemplate, _id, _learningType)
};

/// One question of an assessment.
struct AssessmentInputQuestion {
    std::string _questionStatmentId; // the id of an AssessmentQuestion
    std::string _questionId;         // the school's id of the question
    ContentProgress _status{};
    ContentType _assessmentQuestionType{}; // the template that plays it
    DESCRIBE_RECORD(AssessmentInputQuestion, _questionStatmentId, _questionId, _status, _assessmentQuestionType)
};

struct AssessmentInput : BaseTemplate {
    std::string _grade;
    int32_t _difficultyLevel = 0;
    AssessmentType _assessmentType{};
    std::vector<AssessmentInputQuestion> _assesmentQuestions; // in the order in which they are played
    DESCRIBE_RECORD(AssessmentInput, _grade, _difficultyLevel, _assessmentType, _assesmentQuestions)
};
