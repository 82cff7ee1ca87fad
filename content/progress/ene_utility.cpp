#include "content/progress/ene_utility.h"
#include "backend/services/student_service.h"
#include "core/extensions/strings.h"
#include "engine/storage/settings.h"
#include <algorithm>

using namespace BackendResponse;

/// Names the child, too, as brothers and sisters may have the same lesson.
static std::string ScoreKey()
{
    const auto& student = School()._currentStudent;
    return (student ? std::to_string(student->_studentId) + "/" : "") + EnEUtility::_deliverableId + "_EnEScore";
}

float EnEUtility::GetAssessmentScore() { return Settings::GetFloat(ScoreKey(), -1); }
void EnEUtility::SetAssessmentScore(float score) { Settings::Set(ScoreKey(), score); }

void EnEUtility::UpdateAssessmentScores(const std::vector<AssessmentQuestionsProgressEntity>& answers)
{
    const auto right = std::ranges::count_if(answers, &AssessmentQuestionsProgressEntity::_isAnswerCorrect);
    if (!answers.empty())
        SetAssessmentScore(float(right) / float(answers.size()) * 100);
}

/// Films first in "ENH" levels, printed pages last in all others.
static EnEUtility::Contents Arranged(const std::string& levelName, EnEUtility::Contents contents)
{
    const bool isFilmFirst = levelName.find("ENH") != std::string::npos;
    const char* moved = isFilmFirst ? "VID" : "STATIC";
    for (auto& content : contents)
        if (content._contentId.find(moved) != std::string::npos)
            std::swap(content, isFilmFirst ? contents.front() : contents.back());
    return contents;
}

EnEUtility::Contents EnEUtility::GetEnEContentsAAccordingToScore()
{
    if (!_lessonAssociatedEnE || _lessonAssociatedEnE->_levels.empty())
        return {};
    const std::vector<Level>& levels = _lessonAssociatedEnE->_levels;
    const float score = GetAssessmentScore();
    const auto fits = [score](const Level& l) {
        return l._triggeringScoreMin <= score && score < l._triggeringScoreMax;
    };
    auto found = std::ranges::find_if(levels, fits);
    if (found == levels.end())
        found = levels.begin();
    level = found->_id;
    return Arranged(found->_name, found->_contents);
}

EnEProgressDTO EnEUtility::GetEnEObject(std::string_view contentId)
{
    const auto& student = School()._currentStudent;

    EnEProgressDTO progress;
    if (_lessonAssociatedEnE)
        progress._eneId = _lessonAssociatedEnE->_id;
    progress._levelId = level;
    progress._contentId = Trimmed(contentId);
    progress._studentId = student ? std::to_string(student->_studentId) : "";
    return progress;
}
