#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
}

/// The child's own choice of assessments, one at a time. Finished ones can be looked at, not started.
class AssignedAssessmentsUI final : public Component {
public:
    void OnDataResolved(const BackendResponse::ABAssessment& assessments);
    void ShowIncompletSection() { ShowSection(false); }
    void ShowCompleteSection() { ShowSection(true); }

    void MoveToAssessment(int direction); // 1: the next
    void StartAssessment();

private:
    using Assessments = std::vector<BackendResponse::Assessment>;
    void ShowSection(bool finished);
    void SelectAssessment(int number);

    Needed<Text> _header;
    Needed<CanvasGroup> _next, _previous; // the arrows
    Needed<Button> _startNow;
    std::vector<Ref<Object>> _stars;

    Assessments _incomplete, _completed;
    Assessments* _shown = &_incomplete;
    int _number = 0;

    DESCRIBE(AssignedAssessmentsUI, Component, _header, _next, _previous, _startNow, _stars, MoveToAssessment,
             StartAssessment)
};
