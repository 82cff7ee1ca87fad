#pragma once
#include "backend/records/assessments.h"
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Button;
class CanvasGroup;
class Text;
}

/// The assessment bank, from which the child can choose an assessment. It shows one at a time. Finished assessments are
/// shown, too, but can't be started again.
class AssignedAssessmentsUI final : public Component {
public:
    void OnDataResolved(const BackendResponse::ABAssessment& assessments);
    void ShowIncompletSection() { ShowSection(false); }
    void ShowCompleteSection() { ShowSection(true); }

    void MoveToAssessment(int direction); // 1: the next, -1: the previous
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
