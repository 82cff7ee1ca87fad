#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"
#include <optional>

namespace assessment {

/// Asks the school what it knows about the questions of an assessment, for example which ones the signed-in child has
/// already answered.
class AssessmentRemoteData final : public Component {
public:
    struct Reply {
        /// Unset if the school refused the request or didn't answer.
        std::optional<BackendResponse::AssessmentEntity> _entity;
        int _statusCode = 0;
    };
    /// Sends the request and returns the school's reply.
    Answer<Reply> Get(std::string assessmentId, AssessmentType type);

private:
    void OnCreate() override;

    std::optional<Reply> _reply;

    DESCRIBE(AssessmentRemoteData, Component)
};

}
