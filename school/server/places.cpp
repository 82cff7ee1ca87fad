#include "school/server/places.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>

namespace school {

using BackendResponse::DeliverableStatus;

static std::string Today() { return DayOf(int64_t(engine::Time::Utc())); }

bool IsOver(const std::string& begins, int64_t doneAt) { return begins <= Today() && DayOf(doneAt) < begins; }

bool IsFinished(const Student& student, const Kept& kept, const std::string& work)
{
    const KeptTask* task = kept._tasks.Find(work);
    return student.HadFinished(work) || (task && task->_status == DeliverableStatus::FINISHED);
}

/// "Lesson_ba", and "Lesson_ba.2" for the second time.
static std::string WorkIn(const Section& week, const std::string& content, const Student& student, const Kept& kept,
                          const std::vector<Place>& before)
{
    const auto counts = [&](const std::string& work) {
        const KeptTask* task = kept._tasks.Find(work);
        const int64_t doneAt = task ? std::max(task->_begunAt, task->_finishedAt) : 0;
        const bool isBegun = task || student.HadFinished(work);
        return !std::ranges::count(before, work, &Place::_work) &&
               !(isBegun && (IsOver(student._begins, doneAt) || IsOver(week._begins, doneAt)));
    };
    if (student.HadFinished(content) && counts(content))
        return content;
    for (const auto& [work, task] : kept._tasks) // in the order in which they were begun
        if (std::string_view(work).substr(0, work.find('.')) == content && IsFinished(student, kept, work) &&
            counts(work))
            return work;
    for (int time = 1;; ++time) {
        const std::string work = time == 1 ? content : content + "." + std::to_string(time);
        // The first test of all was answered before anything was assigned.
        const bool isBaseline = work == student._baseline && !kept._tasks.Has(work);
        if (!isBaseline && counts(work))
            return work;
    }
}

std::vector<Place> PlacesOf(const Student& student, const Kept& kept)
{
    std::vector<Place> places;
    for (size_t week = 0; week < student._weeks.size(); ++week)
        if (const Section& section = student._weeks[week]; section._begins <= Today())
            for (const std::string& content : section._contents)
                places.push_back({week, content, WorkIn(section, content, student, kept, places)});
    return places;
}

std::string WorkOn(const std::string& content, const Student& student, const Kept& kept)
{
    std::string work = content;
    for (const Place& place : PlacesOf(student, kept)) {
        if (place._content != content)
            continue;
        work = place._work;
        if (!IsFinished(student, kept, work))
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
        if (!IsFinished(student, kept, place._work) && !(item && item->_status == ContentProgress::COMPLETED))
            break;
    }
    return answers;
}

}
