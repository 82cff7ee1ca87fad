#include "engine/scene/time.h"
#include "school/server/places.h"
#include "school/server/school.h"
#include <algorithm>
#include <filesystem>
#include <fmt/ranges.h>

// What teachers have mistyped in a school's own files. Nobody else would hear of it: a child's home would only be
// emptier.
namespace school {

namespace {

class Proofreader {
public:
    Proofreader(const School& school, Texts& slips) : _school(school), _types(school.ContentTypes()), _slips(slips) {}
    void Read(const std::string& file);
    bool CanHold(const std::string& text); // else nobody knows what it was to say, or it says nothing

private:
    void ReadMembers(const engine::Kind& kind, const std::string& json);
    bool CanHoldFor(const std::string& child);
    void Note(const std::string& slip) { _slips.push_back(_file + ": " + slip); }

    const School& _school;
    const TextMap<ContentType> _types;
    Texts& _slips;
    std::string _file;
};

void Proofreader::Read(const std::string& file)
{
    _file = file;
    (void)CanHold(ReadFile(file));
}

bool Proofreader::CanHold(const std::string& text)
{
    Family family;
    std::string error;
    if (!FromJson(text, family, &error)) {
        Note(error);
        return false;
    }
    const bool isOne = family._students.empty();
    const size_t slips = _slips.size();
    ReadMembers(isOne ? engine::KindOf<Student> : engine::KindOf<Account>, text);
    bool canHold = _slips.size() == slips;
    if (isOne)
        family._students = {{text}};
    for (const OpaqueJson& child : family._students)
        canHold = CanHoldFor(child._text) && canHold;
    return canHold;
}

/// Else its week would never come. One that is far off has a mistyped year.
static bool IsDay(const std::string& text)
{
    tm noon{};
    (void)strptime(text.c_str(), "%Y-%m-%d", &noon);
    noon.tm_hour = 12;
    noon.tm_isdst = -1; // nobody knows yet if the clocks are changed then
    const time_t day = mktime(&noon);
    return text.empty() || (DayOf(day) == text && double(day) < engine::Time::Utc() + 366 * 24 * 3600);
}

/// One that the school doesn't know would be passed over.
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
            Note("nothing is called \"" + name + "\"");
    }
}

bool Proofreader::CanHoldFor(const std::string& json)
{
    Student child;
    std::string error;
    const bool isReadable = FromJson(json, child, &error),
               hasPlan = child._learns.empty() || _school.HasPlan(child._learns),
               hasDay = IsDay(child._begins) && std::ranges::all_of(child._weeks, &IsDay, &Section::_begins);
    GatherWeeks(child);
    if (!isReadable)
        Note(error);
    if (!hasPlan)
        Note("there is no plan \"" + child._learns + "\"");
    if (!hasDay)
        Note("\"_begins\" is a day, such as 2027-09-01, and at most a year from now");
    Texts ids = child.Assigned();
    if (!child._baseline.empty())
        ids.push_back(child._baseline);
    std::ranges::copy(child._finished, std::back_inserter(ids));
    const size_t slips = _slips.size();
    for (const std::string& id : ids) {
        const ContentType* type = _types.Find(id);
        const std::optional<Lesson> lesson = _school.FindLesson(id);
        if (!type || (IsLesson(*type) && !lesson))
            Note("there is no \"" + id + "\"");
        else if (lesson && lesson->_contents.empty())
            Note("nobody can finish \"" + id + "\": it has no items");
    }
    return isReadable && hasPlan && hasDay && _school.WasEverRight(child._learns) &&
           (ids.empty() || _slips.size() - slips < ids.size()); // a lesson may be misspelt
}

}

/// Some editors add ".txt" to a name, and don't show it. What they keep for themselves is no slip.
static void FindUnread(const std::string& folder, Texts& slips)
{
    std::error_code none;
    for (const auto& entry : std::filesystem::directory_iterator(folder, none)) {
        const std::string name = entry.path().filename();
        if (!name.starts_with('.') && !name.ends_with('~') && entry.path().extension() != ".json")
            slips.push_back(entry.path().string() + ": only files whose name ends in .json are read");
    }
}

/// Of what the former plan names. It may have got another title, and more.
static bool HoldsTheSame(const Section& week, const Section& other, const Student& former)
{
    return std::ranges::all_of(former.Assigned(), [&](const std::string& id) {
        return std::ranges::count(week._contents, id) > 0 == std::ranges::count(other._contents, id) > 0;
    });
}

/// Who gives a lesson again, or deletes the week in which it was done first, may not know that it counts as done.
std::string School::GivenInVain(const std::string& file, const std::string& formerText) const
{
    Student former, plan;
    (void)FromJson(formerText, former);
    (void)FromJson(_lastRight->_texts[file], plan);
    GatherWeeks(former);
    GatherWeeks(plan);
    if (former._weeks.empty()) // nothing is given again by a first plan, or by one that is copied for a child
        return "";
    TextMap<int> children; // for whom it is done in a week where it wasn't, less those who have it to do
    int64_t newest = 0;
    for (const Account& account : std::span(_register->_accounts).first(_register->_own))
        for (Student child : account._students) {
            if (account._file != _ownFolder + "/" + file && file != "plans/" + child._learns + ".json")
                continue;
            const Kept kept = ForItself().KeptOf(child._studentId);
            child._weeks = former._weeks;
            const std::vector<Place> before = PlacesOf(child, kept);
            child._weeks = plan._weeks;
            for (const Place& place : PlacesOf(child, kept)) {
                const auto isHere = [&](const Place& other) {
                    return other._content == place._content && IsFinished(child, kept, other._work) &&
                           HoldsTheSame(plan._weeks[place._week], former._weeks[other._week], former);
                };
                if (!IsFinished(child, kept, place._work)) {
                    --children[place._content];
                } else if (std::ranges::none_of(before, isHere)) {
                    ++children[place._content];
                    const KeptTask* task = kept._tasks.Find(place._work);
                    newest = std::max(newest, task ? task->_finishedAt : 0);
                }
            }
        }
    Texts done;
    for (const auto& [content, most] : children)
        if (most > 0)
            done.push_back(content);
    constexpr const char* Told =
        "{}/{}: counts as done, since most have finished it: {}. To give it again, name it in a "
        "new week with \"_begins\": \"{}\"";
    const std::string dayAfter = DayOf(newest + 24 * 3600);
    return done.empty() ? "" : fmt::format(Told, _ownFolder, file, fmt::join(done, ", "), dayAfter);
}

bool School::IsRight(const std::string& text) const
{
    Texts slips;
    return Proofreader(*this, slips).CanHold(text);
}

Texts School::Slips() const
{
    Texts slips;
    (void)Known();
    slips = _register->_doubles;
    for (const char* folder : {"/children", "/plans"})
        FindUnread(_ownFolder + folder, slips);
    for (const auto& [file, slip] : _register->_givenInVain)
        if (!slip.empty())
            slips.push_back(slip);
    Proofreader reader(*this, slips);
    for (const std::string& file : OwnFiles()) {
        reader.Read(file);
        if (!file.starts_with(_ownFolder)) // as it was before there was such a folder
            slips.push_back(file + ": move it to " + _ownFolder + "/children, where nobody else reads it");
    }
    return slips;
}

}
