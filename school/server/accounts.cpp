#include "engine/storage/digests.h"
#include "school/server/school.h"
#include <algorithm>
#include <filesystem>
#include <ranges>

// Who learns here. The samples came with the project. A school's own children have short files in its own folder; their
// codes, numbers and tokens come from the file's name and the school's key: nothing to enter, to mix up or to guess.
namespace school {

namespace fs = std::filesystem;

// ---- what comes from the key ----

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
    constexpr std::string_view Signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789"; // that nobody mixes up
    std::string code;
    for (char byte : Secret("code " + std::string(name)).substr(0, CodeLength))
        code += Signs[uint8_t(byte) % Signs.size()];
    return code;
}

static bool IsCode(std::string_view name)
{
    return name.size() == CodeLength && std::ranges::all_of(name, [](uint8_t c) { return isupper(c) || isdigit(c); });
}

bool Account::HasOwnCode() const { return fs::path(_file).stem() == _code; }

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

/// While a teacher is changing a file, and may have forgotten a comma, it holds as it was.
std::string School::LastSound(const std::string& file) const
{
    std::string text = ReadFile(file);
    Records members;
    std::string& known = (*_soundFiles)[file];
    if (!fs::exists(file) || FromJson(text, members))
        known = text;
    return known.empty() ? text : known;
}

/// A copy is none: it has another name, or lies elsewhere.
static bool IsSample(const Account& account)
{
    const fs::path file = account._file;
    return account._sample == file.stem() && file.parent_path().filename() == "accounts";
}

/// From the general to the special: what every child has, what those share who learn the same, and its own.
Student School::ChildFrom(const std::string& text) const
{
    Student child;
    (void)FromJson(text, child);
    const std::string plan = child._learns.empty() && child.Assigned().empty() ? "year" : child._learns;
    child = {};
    for (const std::string& layer : {File("child.json"), Plan(plan), text})
        (void)FromJson(layer, child);
    for (auto* sections : {&child._weeks, &child._lessons, &child._books, &child._worksheets})
        for (Section& section : *sections)
            TrimAll(section._contents);
    return child;
}

std::string School::Plan(const std::string& name) const
{
    const std::string own = LastSound(_ownFolder + "/plans/" + name + ".json");
    return own.empty() ? File("made/plans/" + name + ".json") : own;
}

std::optional<Account> School::ReadAccount(const std::string& file) const
{
    const std::string text = WithAddresses(LastSound(file));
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

// ---- what tells them apart ----

static bool HasChild(const Account& account, int64_t number)
{
    return std::ranges::count(account._students, number, &Student::_studentId) > 0;
}

static bool AreMixedUp(const Account& one, const Account& other)
{
    return one._code == other._code ||
           std::ranges::any_of(one._students, [&](const Student& child) { return HasChild(other, child._studentId); });
}

/// What waits on a tablet is sent as that account's, so a number that older files name stays. Copied files bring one
/// along that belongs to others.
static void LeaveOutForeignNumbers(std::vector<Account>& own, const std::vector<Account>& samples)
{
    const auto number = [](const Account& account) { return account._user._id; };
    for (Account& account : own | std::views::reverse) // the first keeps it
        if (std::ranges::count(samples, number(account), number) ||
            std::ranges::count(own, number(account), number) > 1)
            account._user._id = 0;
}

/// A child's work is kept by its number, so the file may name that. A copied file brings a sample's along.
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
        if (child._name.empty()) // else nobody knows whose card it is
            child._name = name;
        const int64_t given = std::exchange(child._studentId, 0);
        const auto hasIt = [&](const Account& other) { return HasChild(other, given); };
        const bool isItsOwn = given && !hasIt(account) && std::ranges::none_of(samples, hasIt);
        child._studentId = isItsOwn ? given : NumberFor("child " + std::to_string(i) + " " + name);
        child._id = "p" + std::to_string(child._studentId);
    }
}

/// Of whom none is known to be the copy, none gets in. But a child that was here before its file was copied goes on:
/// while the school is open, `holders` tells from which file each child came.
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
                doubles.push_back(accounts[i]._file + " and " + accounts[j]._file +
                                  " are the same child: leave out \"_studentId\" in the copy, or give it another name");
            }
    std::erase_if(accounts, [&](const Account& account) { return isRefused[&account - accounts.data()]; });
    for (const Account& account : accounts)
        for (const Student& child : account._students)
            holders[std::to_string(child._studentId)] = account._file;
}

std::vector<Account> School::ReadAccounts(Texts& doubles) const
{
    std::vector<Account> samples, own;
    for (const std::string& folder : {_folder + "/accounts", _folder + "/made/accounts", _ownFolder + "/children"})
        for (const fs::path& file : FilesIn(folder))
            if (std::optional<Account> account = ReadAccount(file))
                (IsSample(*account) ? samples : own).push_back(std::move(*account));
    for (Account& account : samples)
        account._code = account._sample;
    LeaveOutForeignNumbers(own, samples);
    for (Account& account : own)
        Identify(account, samples);
    RefuseDoubles(own, *_filesOfChildren, doubles);
    if (_hasSamples)
        own.insert(own.end(), samples.begin(), samples.end());
    return own;
}

std::vector<Account> School::Accounts() const
{
    Texts doubles;
    return ReadAccounts(doubles);
}

/// What teachers write.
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
