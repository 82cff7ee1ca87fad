#include "school/server/places.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>

namespace school {

using Places = std::vector<Place>;

static bool IsFinished(const Student& student, const Kept& kept, const std::string& work)
{
    const KeptTask* task = kept._tasks.Find(work);
    return student.HadFinished(work) || (task && task->_status == BackendResponse::DeliverableStatus::FINISHED);
}

bool IsOver(const Student& student, int64_t doneAt)
{
    const bool hasBegun = student._begins <= DayOf(int64_t(engine::Time::Utc()));
    return hasBegun && DayOf(doneAt) < student._begins;
}

static bool IsOver(const Student& student, const Kept& kept, const std::string& work)
{
    const KeptTask* task = kept._tasks.Find(work);
    return task && IsOver(student, std::max(task->_begunAt, task->_finishedAt));
}

static Places InPlan(const Student& student)
{
    Places places;
    for (const auto* sections : {&student._weeks, &student._lessons, &student._books, &student._worksheets})
        for (const Section& section : *sections)
            for (const std::string& content : section._contents)
                places.push_back({section._title, content, ""});
    return places;
}

static std::vector<Section> WeeksOf(const Places& places)
{
    std::vector<Section> weeks;
    for (const Place& place : places) {
        auto week = std::ranges::find(weeks, place._week, &Section::_title);
        if (week == weeks.end())
            week = weeks.insert(week, {place._week, {}});
        week->_contents.push_back(place._content);
    }
    return weeks;
}

/// From one place to another, when a teacher changes the plan. What is finished stays with a lesson only if that was
/// moved or its week has got another title; else it is to be done again.
static bool IsMoved(const std::vector<Section>& before, const std::vector<Section>& now, const Place& from,
                    const Place& to)
{
    const auto holdsAll = [](const Section& week, const Section& other) {
        return std::ranges::all_of(other._contents,
                                   [&](const std::string& id) { return std::ranges::count(week._contents, id) > 0; });
    };
    for (size_t i = 0; i < std::min(before.size(), now.size()); ++i)
        if (before[i]._title == from._week && now[i]._title == to._week && holdsAll(now[i], before[i]))
            return true;
    return std::ranges::count(now, from._week, &Section::_title) > 0 ||
           std::ranges::count(before, to._week, &Section::_title) > 0;
}

/// What was done before belongs to what stands there now: a child that joins another group needn't do it again.
static bool IsNewPlan(const Student& student, const Kept& kept)
{
    return kept._places.empty() || kept._learns != student._learns;
}

/// "Lesson_ba", and "Lesson_ba.2" for the second time.
static std::string NewWork(const Student& student, const Kept& kept, const Places& taken, const std::string& content)
{
    for (int time = 1;; ++time) {
        const std::string work = time == 1 ? content : content + "." + std::to_string(time);
        // The first test of all was answered before anything was assigned.
        const bool isBaseline = work == student._baseline && !kept._tasks.Has(work);
        if (!isBaseline && !std::ranges::count(taken, work, &Place::_work) && !IsOver(student, kept, work) &&
            (IsNewPlan(student, kept) || !IsFinished(student, kept, work)))
            return work;
    }
}

Places PlacesOf(const Student& student, const Kept& kept)
{
    Places places = InPlan(student), left = IsNewPlan(student, kept) ? Places() : kept._places;
    const std::vector<Section> before = WeeksOf(left), now = WeeksOf(places);
    const auto takeWork = [&](auto fits) {
        for (Place& place : places) {
            const auto found = std::ranges::find_if(left, [&](const Place& old) {
                return old._content == place._content && fits(old, place) && !IsOver(student, kept, old._work);
            });
            if (!place._work.empty() || found == left.end())
                continue;
            place._work = found->_work;
            left.erase(found);
        }
    };
    takeWork([](const Place& old, const Place& place) { return old._week == place._week; });
    takeWork([&](const Place& old, const Place& place) {
        return !IsFinished(student, kept, old._work) || IsMoved(before, now, old, place);
    });
    for (Place& place : places)
        if (place._work.empty())
            place._work = NewWork(student, kept, places, place._content);
    return places;
}

std::string WorkOn(const std::string& content, const Student& student, const Kept& kept)
{
    std::string work = content;
    for (const Place& place : kept._places) {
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
    for (const Place& place : kept._places) {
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
