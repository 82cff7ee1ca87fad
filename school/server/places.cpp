#include "school/server/places.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>

namespace school {

using BackendResponse::DeliverableStatus;

static std::string Today() { return DayOf(int64_t(engine::Time::Utc())); }

bool IsTooOld(const std::string& begins, int64_t doneAt) { return begins <= Today() && DayOf(doneAt) < begins; }

static DeliverableStatus StatusOf(const Place& place, const Kept& kept)
{
    if (place._isLetOff)
        return DeliverableStatus::FINISHED;
    const KeptTask* task = kept._tasks.Find(place._work);
    return task ? task->_status : KeptTask()._status;
}

bool IsFinished(const Place& place, const Kept& kept) { return StatusOf(place, kept) == DeliverableStatus::FINISHED; }

/// Returns the time at which the child began the first lesson, book or worksheet, or the present time if there is none.
/// Answers from before this time can belong to the baseline, the assessment that comes before all lessons.
static int64_t FirstBegunAt(const Kept& kept)
{
    int64_t first = int64_t(engine::Time::Utc());
    for (const auto& [work, task] : kept._tasks)
        first = task._begunAt ? std::min(first, task._begunAt) : first;
    return first;
}

/// Returns false if the child did this work before the present school year or the given week began. The child then has
/// to do the work again.
static bool Counts(const std::string& work, const Section& week, const Student& student, const Kept& kept)
{
    const KeptTask* task = kept._tasks.Find(work);
    const int64_t doneAt = task ? std::max(task->_begunAt, task->_finishedAt) : 0;
    return !task || (!IsTooOld(student._begins, doneAt) && !IsTooOld(week._begins, doneAt));
}

std::vector<Place> PlacesOf(const Student& student, const Kept& kept)
{
    std::vector<Place> places;
    const auto fits = [&](const std::string& work, const Section& week) {
        const KeptAssessment* answers = kept._tasks.Has(work) ? nullptr : kept._assessments.Find(work);
        const bool isBaseline = answers && answers->_answeredAt <= FirstBegunAt(kept);
        return !isBaseline && !std::ranges::count(places, work, &Place::_work) && Counts(work, week, student, kept);
    };
    for (size_t i = 0; i < student._weeks.size(); ++i)
        if (const Section& week = student._weeks[i]; week._begins <= Today())
            for (const std::string& content : week._contents) {
                const auto before = std::ranges::count(places, content, &Place::_content);
                std::string work = content;
                for (int time = 2; !fits(work, week); ++time)
                    work = content + "." + std::to_string(time);
                places.push_back({i, content, work, std::ranges::count(student._finished, content) > before});
            }
    // If a teacher has deleted one of two entries for a lesson, the other entry gets the work that is further on.
    for (const auto& [work, task] : kept._tasks)
        for (Place& place : places)
            if (work.starts_with(place._content + ".") && task._status > StatusOf(place, kept) &&
                fits(work, student._weeks[place._week]))
                place._work = work;
    return places;
}

std::string WorkOn(const std::string& content, const Student& student, const Kept& kept)
{
    std::string work = content;
    for (const Place& place : PlacesOf(student, kept)) {
        if (place._content != content)
            continue;
        work = place._work;
        if (!IsFinished(place, kept))
            break;
    }
    return work;
}

std::string AnswersIn(std::string_view work, const std::string& test)
{
    const size_t time = work.find('.');
    return time == work.npos ? test : test + std::string(work.substr(time));
}

std::string NextAnswers(const School& school, const Student& student, const Kept& kept, const std::string& test)
{
    std::string answers = test;
    for (const Place& place : PlacesOf(student, kept)) {
        const std::optional<Lesson> lesson = school.FindLesson(place._content);
        if (place._content != test && !(lesson && std::ranges::count(lesson->_contents, test)))
            continue;
        answers = AnswersIn(place._work, test);
        const KeptTask* work = kept._tasks.Find(place._work);
        const KeptContent* item = work ? work->_contents.Find(test) : nullptr;
        if (!IsFinished(place, kept) && !(item && item->_status == ContentProgress::COMPLETED))
            break;
    }
    return answers;
}

}
