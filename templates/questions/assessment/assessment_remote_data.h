#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"
#include <optional>

namespace assessment {

/// Asks the school for its records of the questions of one assessment, for the child that is signed in.
class AssessmentRemoteData final : public Component {
public:
    struct Reply {
        std::optional<BackendResponse::AssessmentEntity> _entity; // empty if the school refused or didn't answer
        int _statusCode = 0;
    };
    /// Completes in a later frame than the school's reply, so that the progress handlers get the reply first.
    Answer<Reply> Get(std::string assessmentId, AssessmentType type);

private:
    void OnCreate() override;

    std::optional<Reply> _reply;

    DESCRIBE(AssessmentRemoteData, Component)
};

}
