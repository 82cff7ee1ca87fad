#pragma once
#include "backend/records/assessments.h"
#include "backend/records/deliverables.h"
#include "backend/records/games_path.h"
#include "backend/records/login.h"
#include "backend/records/student_assets.h"
#include "core/extensions/strings.h"
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <algorithm>
#include <utility>

// The records in the school's files. Teachers write the files of accounts and lessons. The school itself writes what
// each child has done, as a record of the type Kept.
namespace school {

using Texts = std::vector<std::string>;
using Records = TextMap<OpaqueJson>; // the keys are ids

/// A part of a plan, usually a week.
struct Section {
    std::string _title;
    Texts _contents; // ids
    /// The day on which the section appears, such as "2027-01-11". A section can repeat an earlier lesson: what the
    /// child did before this day doesn't count here.
    std::string _begins = "";
    DESCRIBE_RECORD(Section, _title, _contents, _begins)
};

inline void TrimAll(Texts& ids)
{
    for (std::string& id : ids)
        id = AsMeant(std::move(id));
}

/// One child, with everything that the teacher has assigned or set.
struct Student : Profile {
    /// The name of the child's plan: "spring" for the file plans/spring.json. Several children can share a plan. The
    /// plan's file can set the same members as a child's own file. If both set a member, the child's own value is used.
    std::string _learns;
    std::vector<Section> _weeks; // lessons, books and worksheets together
    std::string _begins; // the first day of a new school year, "2027-09-01"; from then on, earlier work doesn't count
    // Older files have these three lists instead of _weeks. The first entry of each list belongs to the first week, and
    // so on.
    std::vector<Section> _lessons, _books, _worksheets;
    /// The ids of lessons, books and worksheets that count as finished, even if the child hasn't done them. If the plan
    /// contains a lesson twice, only the first time counts as finished. To skip both times, write the id twice.
    Texts _finished;
    std::string _earlier; // the heading above the work that the child finished in earlier weeks
    Texts _assessmentBank;
    std::string _baseline; // the id of the assessment that the child takes before anything else
    int32_t _previousMonthsStars = 0;
    int32_t _gameMinutesADay = 60;
    bool _academy = false;
    Texts Assigned() const // returns the ids of everything in _weeks
    {
        Texts ids;
        for (const Section& week : _weeks)
            ids.insert(ids.end(), week._contents.begin(), week._contents.end());
        return ids;
    }
    DESCRIBE_RECORD(Student, _learns, _weeks, _begins, _lessons, _books, _worksheets, _finished, _earlier,
                    _assessmentBank, _baseline, _previousMonthsStars, _gameMinutesADay, _academy)
};

/// Call this after reading a child from a file. It moves the lists of older files into _weeks, and removes invisible
/// characters and surrounding spaces from all ids, names and days.
inline void GatherWeeks(Student& child)
{
    for (auto* sections : {&child._lessons, &child._books, &child._worksheets}) {
        child._weeks.resize(std::max(child._weeks.size(), sections->size()));
        for (size_t i = 0; i < sections->size(); ++i) {
            const Section& from = (*sections)[i];
            Section& week = child._weeks[i];
            if (week._contents.empty())
                week._title = from._title;
            week._contents.insert(week._contents.end(), from._contents.begin(), from._contents.end());
        }
        sections->clear();
    }
    for (Section& week : child._weeks) {
        TrimAll(week._contents);
        week._begins = AsMeant(week._begins);
    }
    TrimAll(child._finished);
    TrimAll(child._assessmentBank);
    for (std::string* typed : {&child._learns, &child._begins, &child._baseline})
        *typed = AsMeant(*typed);
}

/// Replaces each name, which is a content's id as a teacher has typed it, with the exact id. The two can differ: the
/// ids of some older pages contain invisible characters, but GatherWeeks() has removed such characters from the names.
inline void CallById(Texts& names, const TextMap<ContentType>& contents)
{
    for (std::string& name : names)
        if (!contents.Has(name))
            for (const auto& [id, type] : contents)
                if (AsMeant(id) == name)
                    name = id;
}

/// A family's account: a file in accounts/ or children/. The file lists the family's children in "_students". If there
/// is only one child, the file can leave out this list and contain the child's members directly: {"_name": "Sara"}
struct Account {
    /// Marks a sample account. This only works if the value is the name of the account's own file, without ".json", and
    /// the file is in a folder accounts/. A teacher's copy has another name or is in children/, and is therefore an
    /// ordinary account.
    std::string _sample;
    int32_t _refusal = 0; // if not 0, every sign-in is refused with this status code and _message
    std::string _message;
    User _user;
    std::vector<Student> _students;
    std::string _file, _code; // the file's path, and the code that the child types to sign in
    /// Returns true if a person has chosen the code. Such a code could be guessed. The codes that the school makes
    /// can't.
    bool HasChosenCode() const;
    DESCRIBE_RECORD(Account, _sample, _refusal, _message, _user, _students)
};

/// All accounts, as read from the files. The school keeps them in memory, because reading the files of a whole class
/// takes a while.
struct Register {
    std::string _files; // names and times of the files that were read; if they differ now, the files must be read again
    /// If false, the files must be read again, even if `_files` shows no change. For example, this is false just after
    /// a file was changed, because a second change could get the same time as the first.
    bool _isSettled = false;
    std::vector<Account> _accounts; // first the school's own accounts, then the samples
    size_t _own = 0;                // the number of the school's own accounts
    Texts _doubles;                 // messages for teachers; each names two files that describe the same child
};

/// Keeps the last correct text of each file that teachers write. While a file has a mistake, the school uses this text
/// instead. The texts are saved on the disk, because most teachers change their files while the school's server is off.
struct LastRight {
    /// The files' texts. The keys are the files' paths within the folder that contains the teachers' files and the
    /// children's work, such as "children/sara.json".
    TextMap<std::string> _texts;
    /// The keys are the children's numbers. Each value is the path of the file that describes this child.
    TextMap<std::string> _holders;
    DESCRIBE_RECORD(LastRight, _texts, _holders)
};

/// The children in an account's file, each as the JSON text that is written there.
struct Family {
    std::vector<OpaqueJson> _students;
    DESCRIBE_RECORD(Family, _students)
};

/// The file lessons/<content id>.json. It lists what a lesson or book consists of, in the order in which it is played.
struct Lesson {
    Texts _contents;
    Texts _games;
    std::vector<BackendResponse::Level> _enrichment;
    int32_t _stars = 3;
    DESCRIBE_RECORD(Lesson, _contents, _games, _enrichment, _stars)
};

// ---- what a child did ----

struct KeptContent {
    ByName<ContentProgress> _status;
    int64_t _doneAt = 0; // seconds since 1970
    int64_t _seconds = 0;
    int32_t _rating = 0;
    int32_t _times = 0;  // how often an app has reported it as done
    std::string _report; // the last report, to recognise it if the app sends it again
    DESCRIBE_RECORD(KeptContent, _status, _doneAt, _seconds, _rating, _times, _report)
};

struct KeptTask {
    ByName<BackendResponse::DeliverableStatus> _status;
    int64_t _begunAt = 0;
    int64_t _finishedAt = 0; // seconds since 1970
    int64_t _seconds = 0;
    int32_t _times = 0; // how often an app has reported the whole task as finished, not just one of its contents
    TextMap<KeptContent> _contents;
    TextMap<KeptContent> _enrichment;
    DESCRIBE_RECORD(KeptTask, _status, _begunAt, _finishedAt, _seconds, _times, _contents, _enrichment)
};

struct KeptAnswer {
    ByName<ContentProgress> _status;
    bool _right = false;
    int32_t _attempts = 0;
    int64_t _seconds = 0;
    DESCRIBE_RECORD(KeptAnswer, _status, _right, _attempts, _seconds)
};

struct KeptAssessment {
    TextMap<KeptAnswer> _questions; // the keys are the questions' ids
    int64_t _answeredAt = 0;        // when the child last answered a question
    DESCRIBE_RECORD(KeptAssessment, _questions, _answeredAt)
};

struct KeptGame {
    int32_t _coins = 0;
    int32_t _level = 0;
    int64_t _minutes = 0; // games are reported in whole minutes
    DESCRIBE_RECORD(KeptGame, _coins, _level, _minutes)
};

/// One entry of a child's plan, and the name under which the child's work on it is saved (places.h).
struct Place {
    size_t _week;         // index of the week in the plan
    std::string _content; // the content's id
    std::string _work; // the name for the saved work: "Lesson_ba", or "Lesson_ba.2" for the same lesson's second time
    bool _isLetOff = false; // true if the child needn't do it, because the child's file lists it in "_finished"
};

/// What a child has done: the file <student id>.json in the school's own folder.
struct Kept {
    std::string _avatar;
    TextMap<KeptTask> _tasks; // the keys are names like "Lesson_ba", or "Lesson_ba.2" for the same lesson's second time
    Texts _days;              // the last days on which the child opened the home screen
    TextMap<KeptAssessment> _assessments;
    TextMap<KeptGame> _games;
    std::string _gameDay; // the day to which _gameMinutesOfDay belongs
    int64_t _gameMinutesOfDay = 0;
    TextMap<BackendResponse::StudentAssets> _assets;
    OpaqueJson _city;
    OpaqueJson _device;
    DESCRIBE_RECORD(Kept, _avatar, _tasks, _days, _assessments, _games, _gameDay, _gameMinutesOfDay, _assets, _city,
                    _device)
};

/// The school sends this note with everything that it assigns. The app returns the note with each report, so that the
/// school knows to which child and which work the report belongs.
struct Note {
    std::string _deliverableId; // the name under which the work is saved, such as "Lesson_ba.2"
    std::string _type;
    int64_t _studentId = 0;
    std::string _contentId;
    std::string _assessmentId;
    DESCRIBE_RECORD(Note, _deliverableId, _type, _studentId, _contentId, _assessmentId)
};

}
