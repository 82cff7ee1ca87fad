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

// The records in the school's files. Teachers write accounts and lessons; what children do is saved as `Kept`.
namespace school {

using Texts = std::vector<std::string>;
using Records = TextMap<OpaqueJson>; // by id

/// A part of a plan, usually a week.
struct Section {
    std::string _title;
    Texts _contents;          // ids
    std::string _begins = ""; // "2027-01-11": the section appears then, and what was done before has to be done again
    DESCRIBE_RECORD(Section, _title, _contents, _begins)
};

inline void TrimAll(Texts& ids)
{
    for (std::string& id : ids)
        id = AsMeant(std::move(id));
}

/// One child, with everything that the teacher has assigned or set.
struct Student : Profile {
    std::string _learns; // name of a file in plans/, with the members of this record that several children share
    std::vector<Section> _weeks; // lessons, books and worksheets together
    std::string _begins;         // "2027-09-01": what was done before that day has to be done again
    // Only in older files. The first entry of each list belongs to the first week, and so on.
    std::vector<Section> _lessons, _books, _worksheets;
    Texts _finished;      // ids of what the child needn't do; an id lets the child off once, so it may be listed twice
    std::string _earlier; // heading of what was finished in former weeks
    Texts _assessmentBank;
    std::string _baseline; // the assessment to take before anything else
    int32_t _previousMonthsStars = 0;
    int32_t _gameMinutesADay = 60;
    bool _academy = false;
    Texts Assigned() const // all ids
    {
        Texts ids;
        for (const Section& week : _weeks)
            ids.insert(ids.end(), week._contents.begin(), week._contents.end());
        return ids;
    }
    DESCRIBE_RECORD(Student, _learns, _weeks, _begins, _lessons, _books, _worksheets, _finished, _earlier,
                    _assessmentBank, _baseline, _previousMonthsStars, _gameMinutesADay, _academy)
};

/// Call this after reading a child from a file: it puts all that belongs to a week together.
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

/// Replaces each name by the id that is meant. The ids of older pages may contain invisible characters, which teachers
/// don't type.
inline void CallById(Texts& names, const TextMap<ContentType>& contents)
{
    for (std::string& name : names)
        if (!contents.Has(name))
            for (const auto& [id, type] : contents)
                if (AsMeant(id) == name)
                    name = id;
}

/// A file in accounts/ or children/. For a single child it may directly have the child's members: {"_name": "Sara"}
struct Account {
    std::string _sample;  // only in samples: the file's name. In a copy it doesn't fit, so the copy is no sample
    int32_t _refusal = 0; // if set, every sign-in is refused with this status code and _message
    std::string _message;
    User _user;
    std::vector<Student> _students;
    std::string _file, _code; // the file's path, and what the child types
    bool HasOwnCode() const;  // true if a person has chosen the code: that could be guessed, the school's codes can't
    DESCRIBE_RECORD(Account, _sample, _refusal, _message, _user, _students)
};

/// All accounts, as read from the files. They are remembered, as reading a whole class takes a while.
struct Register {
    std::string _files;             // names and times of the files that were read
    bool _isSettled = false;        // false if a file has just been changed: the next change might get the same time
    std::vector<Account> _accounts; // the school's own accounts, then the samples
    size_t _own = 0;                // how many of them are the school's own
    Texts _doubles;                 // for teachers: a message for every two files that describe the same child
};

/// The last correct text of each of the teachers' files, which is used while somebody is changing the file. It is saved
/// on the disk, since most teachers write while the school is closed.
struct LastRight {
    TextMap<std::string> _texts;   // by the file's name in the school's own folder
    TextMap<std::string> _holders; // by a child's number: the file that the child came from
    DESCRIBE_RECORD(LastRight, _texts, _holders)
};

/// The file of an account, read so that each child's text stays as it is written.
struct Family {
    std::vector<OpaqueJson> _students;
    DESCRIBE_RECORD(Family, _students)
};

/// lessons/<content id>.json: what a lesson or book consists of, in order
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
    int32_t _times = 0;  // how often it was reported as done
    std::string _report; // the last report; the app sends it again if the answer got lost
    DESCRIBE_RECORD(KeptContent, _status, _doneAt, _seconds, _rating, _times, _report)
};

struct KeptTask {
    ByName<BackendResponse::DeliverableStatus> _status;
    int64_t _begunAt = 0;
    int64_t _finishedAt = 0; // seconds since 1970
    int64_t _seconds = 0;
    int32_t _times = 0; // how often it was reported as finished, if it is a single content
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
    TextMap<KeptAnswer> _questions; // by question id
    int64_t _answeredAt = 0;        // when the last answer came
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
    size_t _week;           // in the plan
    std::string _content;   // its id
    std::string _work;      // "Lesson_ba", or "Lesson_ba.2" if the plan has this lesson twice
    bool _isLetOff = false; // the child's file lists it in "_finished"
};

/// What a child has done: the file <student id>.json in the school's own folder.
struct Kept {
    std::string _avatar;
    TextMap<KeptTask> _tasks; // by work: "Lesson_ba", and "Lesson_ba.2" if it was assigned again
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

/// The school's own note on a deliverable, its contents and questions. The app hands it back with each report.
struct Note {
    std::string _deliverableId; // the work on a lesson, book or worksheet
    std::string _type;
    int64_t _studentId = 0;
    std::string _contentId;
    std::string _assessmentId;
    DESCRIBE_RECORD(Note, _deliverableId, _type, _studentId, _contentId, _assessmentId)
};

}
