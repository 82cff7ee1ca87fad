#include "school/server/stars.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>
#include <cstring>
#include <ctime>

namespace school {

int32_t DoneOf(const Lesson& lesson, const KeptTask& work)
{
    return int32_t(std::ranges::count_if(lesson._contents, [&](const std::string& content) {
        const KeptContent* kept = work._contents.Find(content);
        return kept && kept->_status == ContentProgress::COMPLETED;
    }));
}

int32_t StarsOf(const Lesson& lesson, const KeptTask& work)
{
    if (lesson._contents.empty())
        return 0;
    // A finished lesson has all its stars, even if a teacher has added contents to the lesson since.
    if (work._status == BackendResponse::DeliverableStatus::FINISHED)
        return lesson._stars;
    return lesson._stars * DoneOf(lesson, work) / int32_t(lesson._contents.size());
}

std::string DayOf(int64_t time)
{
    char day[16];
    const time_t seconds = time;
    tm parts;
    strftime(day, sizeof day, "%Y-%m-%d", localtime_r(&seconds, &parts));
    return day;
}

static std::string MonthOf(int64_t time) { return DayOf(time).substr(0, strlen("2026-12")); }

/// The work as it was when this month began.
static KeptTask AsBefore(KeptTask work, const std::string& month)
{
    for (TextMap<KeptContent>* contents : {&work._contents, &work._enrichment})
        for (const auto& [name, content] : TextMap(*contents))
            if (MonthOf(content._doneAt) == month)
                contents->Remove(name);
    if (MonthOf(work._finishedAt) == month)
        work._status = BackendResponse::DeliverableStatus::STARTED;
    return work;
}

static Standing WorkOut(const School& school, const Student& student, const std::string& month)
{
    const auto count = [](const Lesson& lesson, const KeptTask& work) {
        return StarsOf(lesson, work) + !work._enrichment.IsEmpty();
    };
    const Kept kept = school.KeptOf(student._studentId);
    int32_t all = 0, before = 0;
    for (const auto& [id, work] : kept._tasks) {
        const Lesson lesson = school.FindLesson(id).value_or(Lesson());
        all += count(lesson, work);
        before += count(lesson, AsBefore(work, month));
    }
    return {all - before, before, kept._avatar};
}

Standing StandingOf(const School& school, const Student& student)
{
    school.CheckAccess(student._studentId);
    std::error_code none;
    const std::string month = MonthOf(int64_t(engine::Time::Utc()));
    const auto changedAt = std::filesystem::last_write_time(school.WorkFile(student._studentId), none);
    Standings::Known& known = school.KnownStandings()._known[student._studentId];
    if (known._month != month || known._workChangedAt != changedAt)
        known = {changedAt, month, WorkOut(school, student, month)};
    Standing standing = known._standing;
    standing._before += student._previousMonthsStars;
    if (standing._picture.empty())
        standing._picture = student._avatar;
    return standing;
}

}
