#include "engine/scene/log.h"
#include "engine/storage/digests.h"
#include "school/server/school.h"
#include <algorithm>
#include <filesystem>
#include <ranges>
#include <sys/stat.h>

// The accounts of those who learn here. The samples come with the project. A school's own children have short files in
// its own folder. Their codes, numbers and tokens are computed from the file's name and the school's key, so that
// nobody has to enter them, and nobody can mix them up or guess them.
namespace school {

namespace fs = std::filesystem;

// ---- computed from the key ----

std::string School::KeyIn(const std::string& folder)
{
    constexpr size_t Size = 32;
    const std::string path = folder + "/key";
    std::string key = ReadIfThere(path).value_or("");
    if (key.size() != Size)
        WriteFile(path, key = engine::RandomBytes(Size));
    return key;
}

std::string School::Secret(std::string_view purpose) const { return engine::HmacSha512(_key, purpose); }

int64_t School::NumberFor(std::string_view purpose) const
{
    int64_t number = 0;
    for (char byte : Secret(purpose).substr(0, 7))
        number = number << 8 | uint8_t(byte);
    return 100'000'000 + number % 900'000'000;
}

static constexpr size_t CodeLength = 12;

std::string School::CodeFor(std::string_view name) const
{
    constexpr std::string_view Signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // without those that are easily mixed up
    std::string code;
    for (char byte : Secret("code " + std::string(name)).substr(0, CodeLength))
        code += Signs[uint8_t(byte) % Signs.size()];
    return code;
}

static bool IsCode(std::string_view name)
{
    return name.size() == CodeLength && std::ranges::all_of(name, [](uint8_t c) { return isupper(c) || isdigit(c); });
}

bool Account::HasChosenCode() const { return fs::path(_file).stem() == _code; }

// ---- files ----

static std::vector<fs::path> FilesIn(const std::string& folder)
{
    std::vector<fs::path> files;
    std::error_code none;
    for (const auto& file : fs::directory_iterator(folder, none))
        if (file.path().extension() == ".json" && !file.path().filename().string().starts_with('.'))
            files.push_back(file.path());
    std::ranges::sort(files);
    return files;
}

/// While a teacher is changing a file, and it has a mistake such as a missing comma, its last correct text is used.
std::string School::TextOf(const std::string& file) const
{
    const std::string text = ReadFile(file);
    if (!file.starts_with(_ownFolder + "/"))
        return text;
    std::string& right = _lastRight->_texts[file.substr(_ownFolder.size() + 1)];
    if (text != right && IsRight(text))
        right = text;
    return right.empty() ? text : right;
}

/// Returns false, and doesn't throw, if the name is too long for a file. This happens if a teacher has typed a list of
/// lessons in place of a plan's name.
static bool IsThere(const fs::path& file)
{
    std::error_code none;
    return fs::exists(file, none);
}

static constexpr const char* PlansOfSamples = "made/plans/";

/// A copy of a sample is no sample: it has another name, or is in another folder.
static bool IsSample(const Account& account)
{
    const fs::path file = account._file;
    return account._sample == file.stem() && file.parent_path().filename() == "accounts";
}

bool School::HasWork(const Student& child) const
{
    const TextMap<ContentType> types = ContentTypes();
    return std::ranges::any_of(child.Assigned(), [&](const std::string& id) { return types.Has(id); });
}

/// Reads from the general to the special: what every child has, then the plan that several share, then its own text.
Student School::ChildFrom(const std::string& text) const
{
    Student child;
    const auto read = [&](std::initializer_list<std::string> layers) {
        child = {};
        for (const std::string& layer : layers)
            (void)FromJson(layer, child);
        GatherWeeks(child);
    };
    read({text});
    const std::string plan = child._learns.empty() && child.Assigned().empty() ? "year" : child._learns;
    read({File("child.json"), Plan(plan), text});
    // If there is neither a usable plan nor other work, use the plan "year". Otherwise, the app would tell the child
    // that everything is done.
    if (!WasEverRight(plan) && !HasWork(child))
        read({File("child.json"), Plan("year"), text});
    return child;
}

/// Finds a plan's file even if its name contains invisible characters, which children's files needn't repeat.
std::string School::OwnPlan(const std::string& name) const
{
    const std::string plain = "plans/" + name + ".json";
    if (!IsThere(_ownFolder + "/" + plain))
        for (const fs::path& file : FilesIn(_ownFolder + "/plans"))
            if (AsMeant(file.stem()) == name)
                return "plans/" + file.filename().string();
    return plain;
}

bool School::HasPlan(const std::string& name) const
{
    return IsThere(_ownFolder + "/" + OwnPlan(name)) || !File(PlansOfSamples + name + ".json").empty();
}

bool School::WasEverRight(const std::string& plan) const
{
    const std::string* own = _lastRight->_texts.Find(OwnPlan(plan));
    return plan.empty() || (own && !own->empty()) || !File(PlansOfSamples + plan + ".json").empty();
}

/// Teachers may rename or delete a plan's file while children still learn the plan. If no sample plan has the same
/// name, the file's last correct text is then returned.
std::string School::Plan(const std::string& name) const
{
    const std::string own = _ownFolder + "/" + OwnPlan(name), made = File(PlansOfSamples + name + ".json");
    return name.empty() || (!made.empty() && !IsThere(own)) ? made : TextOf(own);
}

std::optional<Account> School::ReadAccount(const std::string& file) const
{
    const std::string text = WithAddresses(TextOf(file));
    Account account;
    Family family;
    if (!FromJson(text, account) || !FromJson(text, family))
        return {};
    account._file = file;
    if (family._students.empty() && !IsSample(account))
        family._students = {{text}};
    account._students.clear();
    for (const OpaqueJson& child : family._students)
        account._students.push_back(ChildFrom(child._text));
    return account;
}

// ---- telling children apart ----

static bool HasChild(const Account& account, int64_t number)
{
    return std::ranges::count(account._students, number, &Student::_studentId) > 0;
}

static bool AreMixedUp(const Account& one, const Account& other)
{
    return one._code == other._code ||
           std::ranges::any_of(one._students, [&](const Student& child) { return HasChild(other, child._studentId); });
}

/// Removes an account's number if a sample or an earlier file has the same number: the file is then a copy. All other
/// numbers must stay, because tablets may still have unsent results with these numbers.
static void LeaveOutForeignNumbers(std::vector<Account>& own, const std::vector<Account>& samples)
{
    const auto number = [](const Account& account) { return account._user._id; };
    for (Account& account : own | std::views::reverse) // the first keeps it
        if (std::ranges::count(samples, number(account), number) ||
            std::ranges::count(own, number(account), number) > 1)
            account._user._id = 0;
}

/// Sets the account's code, numbers and token. If the file contains a child's number, the child keeps this number,
/// because the child's work is saved under it. Numbers that were copied from a sample are replaced.
void School::Identify(Account& account, const std::vector<Account>& samples) const
{
    const std::string name = fs::path(account._file).stem();
    const bool isTaken = std::ranges::count(samples, name, &Account::_code) > 0;
    account._code = IsCode(name) && !isTaken ? name : CodeFor(name);
    if (!account._user._id)
        account._user._id = NumberFor("account " + name);
    account._user._authToken = engine::HexText(Secret("token " + name));
    for (size_t i = 0; i < account._students.size(); ++i) {
        Student& child = account._students[i];
        if (child._name.empty()) // the printed card with the child's code needs a name
            child._name = name;
        const int64_t given = std::exchange(child._studentId, 0);
        const auto hasIt = [&](const Account& other) { return HasChild(other, given); };
        const bool isItsOwn = given && !hasIt(account) && std::ranges::none_of(samples, hasIt);
        child._studentId = isItsOwn ? given : NumberFor("child " + std::to_string(i) + " " + name);
        child._id = "p" + std::to_string(child._studentId);
    }
}

/// If two files name the same child, nobody knows which is the copy, so neither is let in. But a child who was here
/// before its file was copied can still sign in: `holders` tells from which file each child came.
static void RefuseDoubles(std::vector<Account>& accounts, TextMap<std::string>& holders, Texts& doubles)
{
    const auto wasHere = [&](const Account& account) {
        const auto isHolder = [&](const Student& child) {
            const std::string* file = holders.Find(std::to_string(child._studentId));
            return file && *file == account._file;
        };
        return !account._students.empty() && std::ranges::all_of(account._students, isHolder);
    };
    std::vector<bool> isRefused(accounts.size());
    for (size_t i = 0; i < accounts.size(); ++i)
        for (size_t j = 0; j < i; ++j)
            if (AreMixedUp(accounts[i], accounts[j])) {
                for (size_t each : {i, j})
                    isRefused[each] = isRefused[each] || !wasHere(accounts[each]);
                doubles.push_back(
                    accounts[i]._file + " and " + accounts[j]._file +
                    " describe the same child. Remove \"_studentId\" from the copy. If it has none, rename the copy");
            }
    std::erase_if(accounts, [&](const Account& account) { return isRefused[&account - accounts.data()]; });
    for (const Account& account : accounts)
        for (const Student& child : account._students)
            holders[std::to_string(child._studentId)] = account._file;
}

Register School::ReadAccounts() const
{
    for (const fs::path& plan : FilesIn(_ownFolder + "/plans"))
        (void)TextOf(plan); // before the children's files, which are checked against the plans
    std::vector<Account> samples, own;
    for (const std::string& folder : {_folder + "/accounts", _folder + "/made/accounts", _ownFolder + "/children"})
        for (const fs::path& file : FilesIn(folder))
            if (std::optional<Account> account = ReadAccount(file))
                (IsSample(*account) ? samples : own).push_back(std::move(*account));
    for (Account& account : samples)
        account._code = account._sample;
    LeaveOutForeignNumbers(own, samples);
    const TextMap<ContentType> contents = ContentTypes();
    for (Account& account : own) {
        Identify(account, samples);
        for (Student& child : account._students) {
            for (Section& week : child._weeks)
                CallById(week._contents, contents);
            CallById(child._finished, contents);
        }
    }
    Register all;
    RefuseDoubles(own, _lastRight->_holders, all._doubles);
    all._own = own.size();
    all._accounts = std::move(own);
    std::ranges::move(samples, std::back_inserter(all._accounts));
    return all;
}

std::string School::StateOfFiles(bool& isSettled) const
{
    std::string state = _address;
    const time_t now = time(nullptr);
    isSettled = true;
    for (const std::string& folder : {_folder, _folder + "/accounts", _folder + "/made/accounts",
                                      _folder + "/made/plans", _ownFolder + "/children", _ownFolder + "/plans"})
        for (const fs::path& file : FilesIn(folder)) {
            struct stat about{};
            stat(file.c_str(), &about);
            const timespec& changed = about.st_ctim; // st_mtim isn't enough: a copy can have the original's
            state +=
                file.string() + " " + std::to_string(changed.tv_sec) + "." + std::to_string(changed.tv_nsec) + "\n";
            isSettled = isSettled && changed.tv_sec + 1 < now;
        }
    return state;
}

/// Forgets everything about children whose files are gone.
static void Forget(LastRight& lastRight, const fs::path& ownFolder)
{
    const auto isThere = [&](const std::string& file) { return IsThere(ownFolder / file); };
    for (const auto& [file, text] : TextMap(lastRight._texts))
        if (!file.starts_with("plans/") && !isThere(file))
            lastRight._texts.Remove(file);
    for (const auto& [child, file] : TextMap(lastRight._holders))
        if (!isThere(file))
            lastRight._holders.Remove(child);
}

std::span<const Account> School::Known() const
{
    bool isSettled = false;
    std::string files = StateOfFiles(isSettled);
    if (!_register->_isSettled || _register->_files != files) {
        const std::string before = ToJson(*_lastRight);
        *_register = ReadAccounts();
        Forget(*_lastRight, _ownFolder);
        _register->_files = std::move(files);
        _register->_isSettled = isSettled;
        try {
            if (const std::string now = ToJson(*_lastRight); now != before)
                WriteFile(LastRightFile(), now);
        } catch (const StorageFault& fault) { // the school stays open, and has this only in memory
            engine::LogError("{}", fault.what());
        }
    }
    return std::span(_register->_accounts).first(_hasSamples ? _register->_accounts.size() : _register->_own);
}

std::vector<Account> School::Accounts() const
{
    const std::span<const Account> known = Known();
    return {known.begin(), known.end()};
}

/// The files that teachers write.
Texts School::OwnFiles() const
{
    Texts files;
    for (const std::string& folder : {_folder + "/accounts", _ownFolder + "/children", _ownFolder + "/plans"})
        for (const fs::path& file : FilesIn(folder)) {
            Account account;
            (void)FromJson(ReadFile(file), account);
            account._file = file;
            if (!IsSample(account))
                files.push_back(file);
        }
    return files;
}

}
