#include "home/deliverables/assigned_assessments_ui.h"
#include "backend/analytics/analytics_service.h"
#include "content/progress/content_play_progress_handler.h"
#include "engine/text/text.h"
#include "engine/ui/button.h"
#include "engine/ui/canvas.h"
#include "shell/boot/app_launcher.h"

COMPONENT(AssignedAssessmentsUI);

void AssignedAssessmentsUI::OnDataResolved(const BackendResponse::ABAssessment& assessments)
{
    _incomplete = assessments._assessmentsIncompleted;
    _completed = assessments._assessmentsCompleted;
    if (!assessments._assessments.empty()) { // the school hasn't sorted them
        _incomplete.clear();
        _completed.clear();
    }
    for (const BackendResponse::Assessment& one : assessments._assessments)
        (one._assignmentStatus == "FINISHED" ? _completed : _incomplete).push_back(one);
}

void AssignedAssessmentsUI::ShowSection(bool finished)
{
    _shown = finished ? &_completed : &_incomplete;
    SetShown(!_shown->empty());
    if (_shown->empty())
        return;
    SelectAssessment(0);
    _startNow->SetShown(!finished);
}

void AssignedAssessmentsUI::SelectAssessment(int number)
{
    _number = number;
    const BackendResponse::Assessment& assessment = (*_shown)[size_t(number)];
    _header->SetText(assessment._title);
    for (int i = 0; i < int(_stars.size()); ++i)
        _stars[size_t(i)]->SetShown(i < assessment._stars);
    _previous->SetUsable(number > 0);
    _next->SetUsable(number + 1 < int(_shown->size()));
}

void AssignedAssessmentsUI::MoveToAssessment(int direction)
{
    const int number = _number + direction;
    if (number < 0 || number >= int(_shown->size()))
        return;
    SelectAssessment(number);
    Statistics().ReportEventNavigateAssessmentBank((*_shown)[size_t(number)]._assessmentId);
}

void AssignedAssessmentsUI::StartAssessment()
{
    if (_shown != &_incomplete || _incomplete.empty())
        return;
    const BackendResponse::Assessment& assessment = _incomplete[size_t(_number)];
    AppLauncher::AssessmentBankAssessment = std::make_shared<BackendResponse::Assessment>(assessment);
    const ContentPlayInfo info{"", "Assesment Bank", assessment._assessmentId};
    ContentPlayProgressHandler::GetAssessmentBankHandler(assessment._assessmentId, info).Play();
}
