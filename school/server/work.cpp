#include "engine/scene/log.h"
#include "engine/scene/time.h"
#include "school/server/places.h"
#include "school/server/school.h"
#include "school/server/stars.h"
#include <algorithm>
#include <utility>

// Lessons, books and worksheets: what they consist of, and how far the child has got.
namespace school {

using namespace BackendResponse;

/// Adds the percentage of right answers in the lesson's assessment. The app uses it to choose the extra exercises that
/// it offers after the lesson.
static void AddScore(LessonAssociatedEnE& more, const Kept& kept, const std::string& work,
                     const std::vector<DeliverableContent>& items)
{
    for (const DeliverableContent& item : items) {
        const KeptAssessment* answers = kept._assessments.Find(AnswersIn(work, item._contentId));
        if (!answers || answers->_questions.IsEmpty() || item._status != ContentProgress::COMPLETED)
            continue;
        const auto right =
            std::ranges::count_if(answers->_questions, [](const auto& one) { return one._value._right; });
        more._assessmentStatus = ContentProgress::COMPLETED;
        more._assessmentScore = int32_t(100 * size_t(right) / answers->_questions.Count());
    }
}

static LessonAssociatedEnE EnrichmentOf(const Lesson& lesson, const KeptTask& work)
{
    LessonAssociatedEnE more;
    more._id = 1;
    more._available = true;
    more._levels = lesson._enrichment;
    for (Level& level : more._levels)
        for (LevelContents& content : level._contents)
            if (work._enrichment.Has(content._contentId))
                content._status = ContentProgress::COMPLETED;
    return more;
}

static DeliverableContent Describe(const Note& note, const KeptContent* done)
{
    DeliverableContent item;
    item._contentId = note._contentId;
    item._payload._text = ToJson(note, {._compact = true});
    item._status = ContentProgress::PENDING;
    if (done) {
        item._status = done->_status;
        item._timeSpent = int32_t(done->_seconds);
        item._rating = done->_rating;
    }
    return item;
}

static Reply ContentsOf(School& school, int64_t studentId, const std::string& id)
{
    const std::optional<Lesson> lesson = school.FindLesson(id);
    if (!lesson)
        return {364, "This lesson is no longer assigned", ""};
    const Kept kept = school.KeptOf(studentId);
    const KeptTask* begun = kept._tasks.Find(id);
    const KeptTask work = begun ? *begun : KeptTask();
    Account account;
    const Student* student = school.FindStudent(studentId, account);
    const std::vector<Place> places = student ? PlacesOf(*student, kept) : std::vector<Place>();
    const bool isLetOff = std::ranges::any_of(places, [&](const Place& p) { return p._work == id && p._isLetOff; });
    const TextMap<ContentType> types = school.ContentTypes();

    DeliverableEntity entity;
    for (const std::string& content : lesson->_contents) {
        const KeptContent* done = work._contents.Find(content);
        DeliverableContent& item =
            entity._deliverableContents.emplace_back(Describe({id, "CONTENT", studentId, content, ""}, done));
        if (isLetOff && !done)
            item._status = ContentProgress::COMPLETED;
        if (const ContentType* type = types.Find(content))
            item._contentTypeId = int32_t(*type);
    }
    for (const std::string& game : lesson->_games)
        entity._deliverableAssociatedGames.push_back({int32_t(entity._deliverableAssociatedGames.size()), game});
    if (!lesson->_enrichment.empty()) {
        entity._deliverableAssociatedEne = EnrichmentOf(*lesson, work);
        AddScore(*entity._deliverableAssociatedEne, kept, id, entity._deliverableContents);
    }
    return With(entity);
}

static Reply ContentsOfNext(School& school, int64_t studentId, const std::string& content)
{
    Account account;
    const Student* student = school.FindStudent(studentId, account);
    return ContentsOf(school, studentId, student ? WorkOn(content, *student, school.KeptOf(studentId)) : content);
}

static Reply LessonContents(School& school, const Call& call)
{
    const std::string &content = call._blanks[0], work = call.Query("deliverableId");
    const bool isNamed = work == content || work.starts_with(content + ".");
    return isNamed ? ContentsOf(school, call.StudentInQuery(), work)
                   : ContentsOfNext(school, call.StudentInQuery(), content);
}

static Reply BookContents(School& school, const Call& call)
{
    Reply reply = ContentsOfNext(school, call.Id(0), call._blanks[1]);
    if (reply._code == 364)
        reply._code = 489;
    return reply;
}

// ---- reports ----

struct Report {
    ByName<DeliverableStatus> _status;
    int64_t _timeSpent = 0;
    int32_t _feedBack = 0;
    Note _payload;
    DESCRIBE_RECORD(Report, _status, _timeSpent, _feedBack, _payload)
};
struct ContentReport {
    int64_t _timeSpent = 0; // since the book was opened; reported with a "like", and at the end
    int32_t _feedBack = 0;
    Note _payload;
    DESCRIBE_RECORD(ContentReport, _timeSpent, _feedBack, _payload)
};

static int64_t Now() { return int64_t(engine::Time::Utc()); }

/// Finished work stays finished. A real school may keep the last report, though.
static void Advance(KeptTask& task, DeliverableStatus status)
{
    if (status < task._status)
        engine::LogError("The app reports work as {} that was already {}. This school ignores that, but others may not",
                         EnumName(status), EnumName(DeliverableStatus(task._status)));
    if (!task._begunAt)
        task._begunAt = Now();
    if (task._status < DeliverableStatus::FINISHED && status == DeliverableStatus::FINISHED)
        task._finishedAt = Now();
    task._status = std::max<DeliverableStatus>(task._status, status);
}

/// Marks a content as done. If the child does the content again, `_doneAt` remains the time of the first time.
static void Complete(KeptContent& content)
{
    if (content._status != ContentProgress::COMPLETED)
        content._doneAt = Now();
    content._status = ContentProgress::COMPLETED;
}

/// Moves a test's answers to the work that the child has just finished. A plan can contain the same test twice. Answers
/// don't tell to which entry of the plan they belong, and are first saved for the first unfinished entry.
static void TakeAnswers(School& school, int64_t studentId, Kept& kept, const std::string& work, const std::string& test)
{
    Account account;
    const Student* student = school.FindStudent(studentId, account);
    const std::string given = student ? NextAnswers(school, *student, kept, test) : "", own = AnswersIn(work, test);
    const auto count = [&](const std::string& name) {
        const KeptAssessment* answers = kept._assessments.Find(name);
        return answers ? answers->_questions.Count() : 0;
    };
    if (count(given) <= count(own))
        return;
    kept._assessments[own] = KeptAssessment(*kept._assessments.Find(given));
    kept._assessments.Remove(given);
}

static Reply TaskStatus(School& school, const Call& call)
{
    const Report report = call.Body<Report>();
    if (!report._payload._studentId)
        return {400, "The payload of the deliverable is missing", ""};
    const Note& note = report._payload;
    Kept kept = school.KeptOf(note._studentId);
    KeptTask& task = kept._tasks[note._deliverableId];
    if (report._status == DeliverableStatus::FINISHED && task._status != DeliverableStatus::FINISHED)
        TakeAnswers(school, note._studentId, kept, note._deliverableId, note._contentId);
    Advance(task, report._status);
    task._seconds += report._timeSpent;
    const bool isRepeated = task._times && !report._timeSpent; // the app repeats a report if it got no answer
    task._times += report._status == DeliverableStatus::FINISHED && !isRepeated;
    school.Keep(note._studentId, kept);
    return With(task._status._value);
}

static Reply ContentDone(School& school, const Call& call)
{
    const ContentReport report = call.Body<ContentReport>();
    const Note& note = report._payload;
    const std::optional<Lesson> lesson = school.FindLesson(note._deliverableId);
    if (!note._studentId || !lesson)
        return {315, "This lesson is no longer assigned", ""};
    Kept kept = school.KeptOf(note._studentId);
    KeptTask& task = kept._tasks[note._deliverableId];
    KeptContent& content = task._contents[note._contentId];
    if (content._status != ContentProgress::COMPLETED)
        TakeAnswers(school, note._studentId, kept, note._deliverableId, note._contentId);
    Complete(content);
    content._seconds = std::max(content._seconds, report._timeSpent);
    content._times += std::exchange(content._report, call._body) != call._body;
    const bool isAll = DoneOf(*lesson, task) == int32_t(lesson->_contents.size());
    Advance(task, isAll ? DeliverableStatus::FINISHED : DeliverableStatus::STARTED);
    school.Keep(note._studentId, kept);
    return ContentsOf(school, note._studentId, note._deliverableId);
}

static Reply ContentFeedback(School& school, const Call& call)
{
    const ContentReport report = call.Body<ContentReport>();
    const Note& note = report._payload;
    if (note._deliverableId.empty()) // a book from the library isn't assigned: its rating isn't saved
        return With(DeliverableContent());
    Kept kept = school.KeptOf(note._studentId);
    KeptContent& content = kept._tasks[note._deliverableId]._contents[note._contentId];
    content._rating = report._feedBack;
    content._seconds = std::max(content._seconds, report._timeSpent);
    school.Keep(note._studentId, kept);
    DeliverableContent answer;
    answer._contentId = note._contentId;
    answer._rating = report._feedBack;
    return With(answer);
}

static bool IsEnrichedWith(const Lesson& lesson, const std::string& contentId)
{
    return std::ranges::any_of(lesson._enrichment, [&](const Level& level) {
        return std::ranges::count(level._contents, contentId, &LevelContents::_contentId) > 0;
    });
}

/// The report doesn't name the lesson, only a content of its enrichment. If several lessons have this content, this
/// takes the first one that the child has begun, and for which the content isn't done yet.
static Reply EnrichmentDone(School& school, const Call& call)
{
    const EnEProgressDTO report = call.Body<EnEProgressDTO>();
    Account account;
    const Student* student = school.FindStudent(strtoll(report._studentId.c_str(), nullptr, 10), account);
    if (!student)
        return {222, "No such student", ""};
    Kept kept = school.KeptOf(student->_studentId);
    std::string enriched;
    for (const Place& place : PlacesOf(*student, kept)) {
        const KeptTask* task = kept._tasks.Find(place._work);
        const bool isMeant = task && !task->_enrichment.Has(report._contentId);
        if ((enriched.empty() || isMeant) &&
            IsEnrichedWith(school.FindLesson(place._content).value_or(Lesson()), report._contentId))
            enriched = place._work;
        if (isMeant && enriched == place._work)
            break;
    }
    if (enriched.empty())
        return {315, "This lesson is no longer assigned", ""};
    Complete(kept._tasks[enriched]._enrichment[report._contentId]);
    school.Keep(student->_studentId, kept);
    return ContentsOf(school, student->_studentId, enriched);
}

static constexpr Route routes[] = {
    {"GET", "lesson/{}/contents", &LessonContents},
    {"GET", "student/{}/guided-reading/{}", &BookContents},
    {"POST", "student/deliverable", &TaskStatus},
    {"PUT", "student/guided-reading/status", &TaskStatus},
    {"PUT", "student/worksheet-deliverable/status", &TaskStatus},
    {"PUT", "lesson-content-student-status", &ContentDone},
    {"PUT", "student/guided-reading/content-status", &ContentDone},
    {"PUT", "student/guided-reading/content/feedback-progress", &ContentFeedback},
    {"PUT", "lesson/ene-progress-update", &EnrichmentDone},
};

Routes WorkRoutes() { return {routes, std::size(routes)}; }

}
