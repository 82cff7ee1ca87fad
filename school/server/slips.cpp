#include "core/extensions/strings.h"
#include "engine/scene/time.h"
#include "school/server/school.h"
#include <algorithm>
#include <filesystem>

// Finds mistakes in the files that teachers write. Otherwise, nobody might notice a mistake: the child's home screen
// would only show less work.
namespace school {

namespace {

class Proofreader {
public:
    Proofreader(const School& school, Texts& slips) : _school(school), _types(school.ContentTypes()), _slips(slips) {}
    void Read(const std::string& file);
    /// Returns true if the school can use this text of a teacher's file. Returns false if the text is unclear, or if it
    /// only assigns contents that don't exist.
    bool IsUsable(const std::string& text);

private:
    void ReadMembers(const engine::Kind& kind, const std::string& json);
    bool IsUsableFor(const std::string& child);
    void Note(const std::string& slip) { _slips.push_back(_file + ": " + slip); }

    const School& _school;
    const TextMap<ContentType> _types;
    Texts& _slips;
    std::string _file;
};

/// The engine words its errors for engineers.
std::string ForTeachers(std::string error)
{
    const size_t line = error.rfind(", line ");
    if (error.find("improper structure") != error.npos) // the library says this of every misplaced comma
        return "a comma, straight quote (\") or bracket is missing, or there is one too many" +
               (line == error.npos ? "" : ", in" + error.substr(line + 1) + " or just before it");
    constexpr std::pair<const char*, const char*> Texts[] = {
        {"A string is opened, but never closed.", "a quote is missing"},
        {"the text is empty", "the file is empty"},
        {"a text was expected", "its value must be a text in quotes"},
        {"a list was expected", "its value must be a list in [ ]"},
        {"a record in {} was expected", "its value must be in { }, as the examples in school/README.md show"},
        {"a whole number was expected", "its value must be a whole number without quotes"},
        {"true or false was expected", "its value must be true or false, without quotes"},
        {"something follows the value", "there is something after the last }"},
    };
    for (const auto& [engines, plain] : Texts)
        error = Replaced(std::move(error), engines, plain);
    return error;
}

void Proofreader::Read(const std::string& file)
{
    _file = file;
    (void)IsUsable(ReadFile(file));
}

bool Proofreader::IsUsable(const std::string& text)
{
    Family family;
    std::string error;
    if (!FromJson(text, family, &error)) {
        Note(ForTeachers(error));
        return false;
    }
    const bool isOne = family._students.empty();
    const size_t slips = _slips.size();
    ReadMembers(isOne ? engine::KindOf<Student> : engine::KindOf<Account>, text);
    bool isUsable = _slips.size() == slips;
    if (isOne)
        family._students = {{text}};
    for (const OpaqueJson& child : family._students)
        isUsable = IsUsableFor(child._text) && isUsable;
    return isUsable;
}

/// Returns true if the text is empty, or a day such as "2027-09-01". Returns false if the day is more than a year from
/// now, because the teacher has then probably mistyped the year.
static bool IsDay(const std::string& text)
{
    tm noon{};
    (void)strptime(text.c_str(), "%Y-%m-%d", &noon);
    noon.tm_hour = 12;
    noon.tm_isdst = -1; // the system finds out whether it is summer time then
    const time_t day = mktime(&noon);
    return text.empty() || (DayOf(day) == text && double(day) < engine::Time::Utc() + 366 * 24 * 3600);
}

/// Notes members that the school doesn't know, as it would ignore them.
void Proofreader::ReadMembers(const engine::Kind& kind, const std::string& json)
{
    std::vector<OpaqueJson> entries;
    if (kind._sort == engine::Sort::List && FromJson(json, entries))
        for (const OpaqueJson& entry : entries)
            ReadMembers(*kind._element, entry._text);
    Records members;
    if (kind._sort != engine::Sort::Record || !FromJson(json, members))
        return;
    for (const auto& [name, value] : members) {
        const engine::Members known = kind._members();
        const auto member =
            std::ranges::find(known, name, [](const engine::Member& each) { return std::string(each._name); });
        if (member != known.end())
            ReadMembers(*member->_kind, value._text);
        else if (name != "//")
            Note("the school doesn't know \"" + name + "\". Is it misspelt?");
    }
}

bool Proofreader::IsUsableFor(const std::string& json)
{
    Student child;
    std::string error;
    const bool isReadable = FromJson(json, child, &error);
    GatherWeeks(child);
    const bool hasPlan = child._learns.empty() || _school.HasPlan(child._learns),
               hasDay = IsDay(child._begins) && std::ranges::all_of(child._weeks, &IsDay, &Section::_begins);
    const std::string forLessons = // many teachers write lessons into "_learns"
        R"(. To assign lessons without a plan, leave out "_learns" and write )"
        R"("_weeks": [{"_contents": ["Lesson_ba", "Lesson_9"]}])";
    if (!isReadable)
        Note(ForTeachers(error) + (error.starts_with("_learns:") ? forLessons : ""));
    if (!hasPlan)
        Note("there is no plan \"" + child._learns + "\"" + forLessons);
    if (!hasDay)
        Note("\"_begins\" must be a day, written like 2027-09-01, and at most a year from now");
    Texts ids = child.Assigned();
    if (!child._baseline.empty())
        ids.push_back(child._baseline);
    std::ranges::copy(child._finished, std::back_inserter(ids));
    CallById(ids, _types);
    const size_t slips = _slips.size();
    for (const std::string& id : ids) {
        const ContentType* type = _types.Find(id);
        const std::optional<Lesson> lesson = _school.FindLesson(id);
        if (!type || (IsLesson(*type) && !lesson))
            Note("nothing called \"" + id + "\" can be assigned. Is it misspelt?");
        else if (lesson && lesson->_contents.empty())
            Note("\"" + id + "\" can't be assigned, because it is empty");
    }
    return isReadable && hasPlan && hasDay && _school.WasEverRight(child._learns) &&
           (ids.empty() || _slips.size() - slips < ids.size()); // false if all ids are wrong
}

}

/// Finds files that the school doesn't read, because their names don't end in ".json". Some text editors add ".txt" to
/// a name without showing it. Backup copies and other files that text editors make for themselves aren't reported.
static void FindUnread(const std::string& folder, Texts& slips)
{
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        const std::string name = entry.path().filename();
        if (!name.starts_with('.') && !name.ends_with('~') && !name.ends_with('#') &&
            entry.path().extension() != ".json")
            slips.push_back(entry.path().string() +
                            ": the school doesn't read this file, because its name doesn't end in .json");
    }
}

bool School::IsRight(const std::string& text) const
{
    Texts slips;
    return Proofreader(*this, slips).IsUsable(text);
}

Texts School::Slips() const
{
    (void)Known();
    Texts slips = _register->_doubles;
    for (const char* folder : {"/children", "/plans"})
        FindUnread(_ownFolder + folder, slips);
    Proofreader reader(*this, slips);
    for (const std::string& file : OwnFiles()) {
        reader.Read(file);
        if (!file.starts_with(_ownFolder)) // it was written before schools had a folder of their own
            slips.push_back(file + ": move this file to " + _ownFolder +
                            "/children, where other users of this computer can't read it");
    }
    // A mistake can disappear although no teacher has changed a file: a file may name a page that an author has only
    // now published. The school must then read the files again.
    if (std::exchange(*_slips, slips) != slips)
        _register->_isSettled = false;
    return slips;
}

}
