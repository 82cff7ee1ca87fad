#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"
#include <optional>

namespace assessment {

/// Asks the school for its records of the questions of one assessment, for the child that is signed in.
class AssessmentRemoteData final : public Component {
public:
    struct Reply {
        std::optional<BackendResponse::AssessmentEntity> _entity; // none: refused, or no answer
        int _statusCode = 0;
    };
    /// Answers in a later frame than the school: the progress handlers have heard it by then.
    Answer<Reply> Get(std::string assessmentId, AssessmentType type);

private:
    void OnCreate() override;

    std::optional<Reply> _reply;

    DESCRIBE(AssessmentRemoteData, Component)
};

}
