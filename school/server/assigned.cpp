#include "engine/scene/log.h"
#include "engine/scene/time.h"
#include "school/server/places.h"
#include "school/server/school.h"
#include "school/server/stars.h"
#include <algorithm>
#include <filesystem>
#include <functional>
#include <span>

// What the home screen shows: assigned lessons, books and worksheets, and finished ones. There is room for two sections
// of assigned work and two sections of finished work.
namespace school {

using namespace BackendResponse;

static constexpr size_t MostSections = 2;

enum class WorkKind { Lesson, Book, Worksheet }; // in the order that they have in a week
static constexpr const char* NamesOfKinds[] = {"LESSON", "GUIDED_READING", "WORKSHEET"};

struct Work {
    DeliverableDTO _task;
    WorkKind _kind{};
    size_t _week = 0; // in the plan
    std::string _title;
    int64_t _finishedAt = 0;
    bool _mayWait = false;
    bool IsFinished() const { return _task._deliverableStatus == DeliverableStatus::FINISHED; }
    bool NeedsGrownUp() const { return _kind == WorkKind::Worksheet; }
};

static WorkKind KindOfWork(ContentType type)
{
    return IsWorksheet(type) ? WorkKind::Worksheet : IsGuidedReading(type) ? WorkKind::Book : WorkKind::Lesson;
}

static DeliverableDTO Describe(const School& school, const Student& student, const KeptTask* work, const Place& place,
                               WorkKind kind)
{
    DeliverableDTO task;
    task._id = place._work;
    task._contentId = place._content;
    task._createdAt = "2024-09-01T08:00:00";
    const Note note{place._work, NamesOfKinds[int(kind)], student._studentId, place._content, ""};
    task._payload._text = ToJson(note, {._compact = true});

    const Lesson lesson = school.FindLesson(place._content).value_or(Lesson{{}, {}, {}, 0});
    task._gameAvailable = !lesson._games.empty();
    task._eneAvailable = !lesson._enrichment.empty();
    task._maxStarsScore = lesson._stars;
    if (work) {
        task._deliverableStatus = work->_status;
        task._starsScored = StarsOf(lesson, *work);
        task._eneStars = !work->_enrichment.IsEmpty();
    }
    if (place._isLetOff) {
        task._deliverableStatus = DeliverableStatus::FINISHED;
        task._starsScored = lesson._stars;
    }
    return task;
}

static constexpr size_t DaysOfPatience = 5; // a week at school

/// Returns true if later weeks may appear although this lesson isn't finished. Some items can't be done, for example
/// because a file or the tablet's microphone is missing. Therefore, later weeks appear once the last item is done, or
/// once the child has opened the home screen on DaysOfPatience days without getting any further in the lesson.
static bool MayWait(const Lesson& lesson, const std::string& name, const Kept& kept)
{
    const KeptTask* work = kept._tasks.Find(name);
    if (!work)
        return false;
    int64_t newest = work->_begunAt;
    size_t done = 0; // the number of the last item that is done, counted from 1
    for (size_t i = 0; i < lesson._contents.size(); ++i) {
        if (const KeptAssessment* answers = kept._assessments.Find(AnswersIn(name, lesson._contents[i])))
            newest = std::max(newest, answers->_answeredAt);
        if (const KeptContent* item = work->_contents.Find(lesson._contents[i]);
            item && item->_status == ContentProgress::COMPLETED) {
            newest = std::max(newest, item->_doneAt);
            done = i + 1;
        }
    }
    return done == lesson._contents.size() ||
           (kept._days.size() == DaysOfPatience && DayOf(newest) < kept._days.front());
}

/// All work, week by week. Contents that the school doesn't know aren't shown, so they mustn't hold up a week either.
static std::vector<Work> AllWorkOf(const School& school, const Student& student)
{
    const Kept kept = school.KeptOf(student._studentId);
    const TextMap<ContentType> types = school.ContentTypes();
    std::vector<Work> all;
    for (const Place& place : PlacesOf(student, kept)) {
        const ContentType* type = types.Find(place._content);
        const std::optional<Lesson> lesson = school.FindLesson(place._content);
        if (!type || (lesson && lesson->_contents.empty())) // nobody could ever finish it
            continue;
        const KeptTask* work = kept._tasks.Find(place._work);
        const WorkKind kind = KindOfWork(*type);
        all.push_back({Describe(school, student, work, place, kind), kind, place._week,
                       student._weeks[place._week]._title, work ? work->_finishedAt : 0,
                       MayWait(lesson.value_or(Lesson{{place._content}, {}, {}}), place._work, kept)});
    }
    std::ranges::stable_sort(all, {}, [](const Work& work) { return std::pair(work._week, work._kind); });
    return all;
}

/// The first weeks in which something is left for the child itself.
static std::vector<size_t> WeeksToDo(const std::vector<Work>& open)
{
    std::vector<size_t> weeks;
    for (const Work& work : open)
        if (!work.NeedsGrownUp() && !work._mayWait && !std::ranges::count(weeks, work._week))
            weeks.push_back(work._week);
    weeks.resize(std::min(weeks.size(), MostSections));
    if (weeks.empty() && !open.empty())
        weeks.push_back(open.back()._week);
    return weeks;
}

/// Returns the unfinished work of the weeks that the child sees now. Work that is left over from earlier weeks is added
/// to the last of these weeks: lessons and books after the week's own, worksheets at the very end.
static std::vector<DeliverableCategory> Open(std::vector<Work> all)
{
    std::erase_if(all, &Work::IsFinished);
    const std::vector<size_t> weeks = WeeksToDo(all);
    std::vector<DeliverableCategory> sections(weeks.size());
    std::vector<Work> leftOver;
    for (const Work& work : all) {
        const size_t place = size_t(std::ranges::find(weeks, work._week) - weeks.begin());
        if (place < weeks.size()) {
            sections[place]._title = work._title;
            sections[place]._contents.push_back(work._task);
        } else if (work._week < weeks.back()) {
            leftOver.push_back(work);
        }
    }
    ptrdiff_t own = std::ranges::count_if(
        all, [&](const Work& work) { return work._week == weeks.back() && !work.NeedsGrownUp(); });
    for (const Work& work : leftOver) {
        std::vector<DeliverableDTO>& last = sections.back()._contents;
        last.insert(work.NeedsGrownUp() ? last.end() : last.begin() + own++, work._task);
    }
    return sections;
}

/// The week of the newest work comes first, and below it all other weeks.
static std::vector<DeliverableCategory> Finished(std::vector<Work> all, const std::string& earlier)
{
    std::erase_if(all, std::not_fn(&Work::IsFinished));
    std::ranges::reverse(all);
    std::ranges::stable_sort(all, std::greater(), &Work::_finishedAt);

    std::vector<DeliverableCategory> sections;
    const auto add = [&](std::span<const Work> works) {
        if (works.empty())
            return;
        const bool isOneWeek = std::ranges::count(works, works[0]._week, &Work::_week) == std::ssize(works);
        DeliverableCategory& section = sections.emplace_back(isOneWeek || earlier.empty() ? works[0]._title : earlier,
                                                             std::vector<DeliverableDTO>());
        for (const Work& work : works)
            section._contents.push_back(work._task);
    };
    const size_t newest = all.empty() ? 0 : all[0]._week;
    const auto others = std::ranges::stable_partition(all, [&](const Work& work) { return work._week == newest; });
    add({all.begin(), others.begin()});
    add(others);
    return sections;
}

static bool IsDoneForChild(const std::vector<Work>& all)
{
    const auto isOver = [](const Work& work) { return work.NeedsGrownUp() || work.IsFinished(); };
    return std::ranges::all_of(all, isOver) && !std::ranges::all_of(all, &Work::NeedsGrownUp);
}

static Deliverables Sorted(const std::vector<Work>& all, const Student& student)
{
    Deliverables sorted{Open(all), Finished(all, student._earlier)};
    if (IsDoneForChild(all)) // only worksheets are left, for the parents: show them below the finished work
        for (const DeliverableCategory& week : std::exchange(sorted._incompleteDeliverables, {}))
            std::ranges::copy(week._contents, std::back_inserter(sorted._completedDeliverables.back()._contents));
    return sorted;
}

/// Returns the part of the plan that has begun. If it changes and the child still has nothing to do, the teacher is
/// told again. Future weeks are left out: a teacher who has just added a week needn't be told.
static Texts PlanByNow(const School& school, const Student& child)
{
    Texts plan = child._finished; // removing an entry also counts as a change of the plan
    for (const Place& place : PlacesOf(child, school.KeptOf(child._studentId)))
        plan.push_back(place._content + " " + child._weeks[place._week]._begins);
    return plan;
}

bool School::HasChanged(const Student& child) const
{
    std::error_code none;
    const auto changedAt = std::filesystem::last_write_time(WorkFile(child._studentId), none);
    const std::string state =
        DayOf(int64_t(engine::Time::Utc())) + ToJson(child) + std::to_string(changedAt.time_since_epoch().count());
    return std::exchange((*_homes)[child._studentId].first, state) != state;
}

bool School::IsNewlyDone(const Student& child) const
{
    std::optional<Texts> plan; // empty while something is left
    if (Sorted(AllWorkOf(*this, child), child)._incompleteDeliverables.empty())
        plan = PlanByNow(*this, child);
    return std::exchange((*_homes)[child._studentId].second, plan) != plan && plan;
}

std::set<std::string> School::NewlyDone() const
{
    constexpr int MostAtOnce = 10; // children per call, as requests wait meanwhile; the next call checks the others
    int looked = 0;
    std::set<std::string> files;
    for (const Account& account : WithoutSamples().Accounts())
        for (const Student& child : account._students)
            try {
                if (looked == MostAtOnce || !HasChanged(child))
                    continue;
                ++looked;
                if (IsNewlyDone(child))
                    files.insert(std::filesystem::path(account._file).filename().string() +
                                 (account._students.size() > 1 ? " (" + child._name + ")" : ""));
            } catch (const StorageFault& fault) { // one child's work can't be read: go on with the others
                engine::LogError("{}", fault.what());
            }
    return files;
}

/// Notes that the child has opened the home screen. On a full disk this fails, but the child gets in all the same.
static void NoteVisit(const School& school, const Student& student)
{
    Kept kept = school.KeptOf(student._studentId);
    const std::string today = DayOf(int64_t(engine::Time::Utc()));
    if (std::ranges::count(kept._days, today))
        return;
    kept._days.push_back(today);
    if (kept._days.size() > DaysOfPatience)
        kept._days.erase(kept._days.begin());
    try {
        school.Keep(student._studentId, kept);
    } catch (const StorageFault& fault) {
        engine::LogError("{}", fault.what());
    }
}

static Reply AllWork(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindStudent(call.Id(0), account);
    if (!student)
        return {270, "No such student", ""};
    NoteVisit(school, *student);
    return With(Sorted(AllWorkOf(school, *student), *student));
}

static std::vector<Work> OnlyOf(WorkKind kind, std::vector<Work> all)
{
    std::erase_if(all, [&](const Work& work) { return work._kind != kind; });
    return all;
}

static Reply AllBooks(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindStudent(call.Id(0), account);
    if (!student)
        return {222, "No such student", ""};
    const std::vector<Work> books = OnlyOf(WorkKind::Book, AllWorkOf(school, *student));
    return books.empty() ? Reply{270, "Nothing is assigned", ""} : With(Sorted(books, *student));
}

static Reply AllWorksheets(School& school, const Call& call)
{
    Account account;
    const Student* student = school.FindStudent(call.Id(0), account);
    if (!student)
        return {306, "No such student", ""};
    return With(Sorted(OnlyOf(WorkKind::Worksheet, AllWorkOf(school, *student)), *student));
}

static constexpr Route routes[] = {
    {"GET", "student/{}/deliverables", &AllWork},
    {"GET", "student/{}/guided-reading", &AllBooks},
    {"GET", "student/{}/worksheet-deliverables", &AllWorksheets},
};

Routes AssignedRoutes() { return {routes, std::size(routes)}; }

}
