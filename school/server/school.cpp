#include "school/server/school.h"
#include "core/extensions/strings.h"
#include "engine/scene/time.h"
#include "engine/storage/digests.h"
#include <algorithm>
#include <filesystem>

namespace school {

namespace fs = std::filesystem;

/// Whether the id is safe as a file's name: ids come from outside.
static bool IsPlainName(std::string_view name)
{
    for (char c : name)
        if (!isalnum(uint8_t(c)) && c != '_' && c != '-')
            return false;
    return !name.empty();
}

int64_t Call::Id(size_t blank) const { return strtoll(_blanks[blank].c_str(), nullptr, 10); }

std::string Call::Query(std::string_view key) const
{
    const std::string* value = _query.Find(key);
    return value ? *value : std::string();
}

int64_t Call::StudentInQuery() const { return strtoll(Query("studentId").c_str(), nullptr, 10); }

School::School(std::string folder, std::string ownFolder)
    : _folder(std::move(folder)), _ownFolder(std::move(ownFolder)), _key(KeyIn(_ownFolder)),
      _lastRight(std::make_shared<LastRight>(ReadKept<LastRight>(LastRightFile())))
{
    std::error_code error;
    const bool isEverybodys = (fs::status(_ownFolder, error).permissions() & fs::perms::sticky_bit) != fs::perms::none;
    if (!isEverybodys) // other users mustn't read the children's work, voices and films
        fs::permissions(_ownFolder, fs::perms::owner_all, error);
}

School School::WithoutSamples() const
{
    School other = *this;
    other._hasSamples = false;
    return other;
}

School School::ForItself() const
{
    School all = *this;
    all._callersChildren.reset();
    return all;
}

// ---- who may ask ----

namespace {

struct NoAccess {};

struct SharedWithApp {
    std::string _digestSuffix;
    DESCRIBE_RECORD(SharedWithApp, _digestSuffix)
};

}

/// Returns the account that has sent the request. The request contains the account's token. Some sample accounts have
/// no token: their requests contain a digest of the account's number instead.
std::optional<Account> School::CallerOf(const Call& call) const
{
    const std::string* token = call._headers.Find("authorization");
    const std::string* digest = call._headers.Find("authorizationrequest");
    SharedWithApp shared;
    if (digest && (!FromJson(File("servers.json"), shared) || shared._digestSuffix.empty()))
        digest = nullptr;
    const auto fits = [&](const User& user) {
        if (!user._authToken.empty() && user._authToken != "0")
            return token && *token == user._authToken;
        const std::string expected = engine::Md5(std::to_string(user._id) + shared._digestSuffix);
        return digest && *digest == engine::HexText(expected, engine::HexLetters::Capital);
    };
    for (const Account& account : Known())
        if (!account._refusal && fits(account._user))
            return account;
    return {};
}

void School::TakeAsCaller(const Account& account)
{
    _callersChildren.emplace();
    for (const Student& student : account._students)
        _callersChildren->push_back(student._studentId);
}

void School::CheckAccess(int64_t studentId) const
{
    if (_callersChildren && std::ranges::find(*_callersChildren, studentId) == _callersChildren->end())
        throw NoAccess();
}

std::string School::ToolsKey() const { return engine::HexText(Secret("tools").substr(0, 16)); }

std::string School::SignatureOfUpload(std::string_view name) const
{
    return engine::HexText(Secret("upload " + std::string(name)));
}

// ---- files ----

std::string School::WithAddresses(std::string text) const
{
    return Replaced(std::move(text), "{bucket}", _address + "bucket/");
}

std::string School::File(std::string_view name) const
{
    return WithAddresses(ReadFile(_folder + "/" + std::string(name)));
}

/// The content program's files are in the folder "made/". They aren't in the school's storage, because everybody can
/// read the storage.
std::string School::FileOrGenerated(const std::string& name) const
{
    const std::string text = File(name);
    return text.empty() ? File("made/" + name) : text;
}

std::optional<Account> School::FindAccount(std::string_view code) const
{
    for (const Account& account : Known())
        if (account._code == code)
            return account;
    return {};
}

Texts School::StudentCodes() const
{
    Texts codes;
    for (const Account& account : Known())
        codes.push_back(account._code);
    return codes;
}

template <class Fits>
const Student* School::FindAmongAll(Account& account, Fits fits) const
{
    for (const Account& known : Known()) {
        const auto found = std::ranges::find_if(known._students, fits);
        if (found == known._students.end())
            continue;
        CheckAccess(found->_studentId);
        const ptrdiff_t place = found - known._students.begin();
        account = known;
        return &account._students[size_t(place)];
    }
    return nullptr;
}

const Student* School::FindStudent(int64_t id, Account& account) const
{
    return FindAmongAll(account, [&](const Student& student) { return student._studentId == id; });
}

const Student* School::FindProfile(std::string_view id, Account& account) const
{
    return FindAmongAll(account, [&](const Student& student) { return student._id == id; });
}

std::optional<Lesson> School::FindLesson(std::string_view work) const
{
    const std::string_view contentId = work.substr(0, work.find('.'));
    Lesson lesson;
    if (!IsPlainName(contentId) || !FromJson(FileOrGenerated("lessons/" + std::string(contentId) + ".json"), lesson))
        return {};
    TrimAll(lesson._contents);
    TrimAll(lesson._games);
    return lesson;
}

std::vector<ContentMetadata> School::Contents() const
{
    std::vector<ContentMetadata> contents;
    (void)FromJson(File("files/templates/JSONs/ContentMetadata.txt"), contents);
    for (ContentMetadata& item : AuthoredContents())
        // An authored content mustn't replace an exercise.
        if (std::ranges::find(contents, item._id, &ContentMetadata::_id) == contents.end())
            contents.push_back(std::move(item));
    return contents;
}

TextMap<ContentType> School::ContentTypes() const
{
    TextMap<ContentType> types;
    for (const ContentMetadata& item : Contents())
        types[item._id] = item._contentType;
    return types;
}

std::string School::WorkFile(int64_t studentId) const { return _ownFolder + "/" + std::to_string(studentId) + ".json"; }

Kept School::KeptOf(int64_t studentId) const
{
    CheckAccess(studentId);
    return ReadKept<Kept>(WorkFile(studentId));
}

void School::Keep(int64_t studentId, const Kept& kept) const
{
    CheckAccess(studentId);
    WriteFile(WorkFile(studentId), ToJson(kept, {._leaveOutEmpty = true}));
}

std::string School::RemoteConfiguration() const
{
    const std::string values = File("configuration.json");
    return values.empty() ? "{}" : values;
}

std::string School::LinkOf(std::string_view studentCode) const
{
    // Escaped only as far as necessary, because the link has to fit into a QR code.
    return _address + "app/?link=https://link.school.test/%3Fstation%3D1%26student%3D" + std::string(studentCode);
}

Reply School::LookUpLink(std::string_view link) const
{
    std::string code(link.substr(link.rfind('/') + 1));
    code = code.substr(0, code.find('?'));
    for (char& c : code)
        c = char(toupper(uint8_t(c)));
    const std::optional<Account> account = FindAccount(code);
    if (!account)
        return {UnknownLink, "", "{}", true};
    return {200, "", R"({"data": {"station": 1, "student": ")" + code + "\"}}", account->HasChosenCode()};
}

// ---- requests ----

/// Whether the path fits a route such as "student/{}/rewards". `blanks` gets the parts at the {}.
static bool Fits(std::string_view route, std::string_view path, Texts& blanks)
{
    blanks.clear();
    while (path.ends_with('/') && !route.ends_with('/'))
        path.remove_suffix(1);
    for (;;) {
        const size_t slash = path.find('/'), routeSlash = route.find('/');
        const std::string_view part = path.substr(0, slash);
        if (route.substr(0, routeSlash) == "{}")
            blanks.emplace_back(part);
        else if (route.substr(0, routeSlash) != part)
            return false;
        if (slash == path.npos || routeSlash == route.npos)
            return slash == path.npos && routeSlash == route.npos;
        path.remove_prefix(slash + 1);
        route.remove_prefix(routeSlash + 1);
    }
}

std::vector<Routes> AllRoutes()
{
    return {SignInRoutes(),     AssignedRoutes(), WorkRoutes(), FreePlayRoutes(),
            AssessmentRoutes(), GameRoutes(),     OtherRoutes()};
}

static Reply Find(School& school, Call& call)
{
    for (const Routes& routes : AllRoutes())
        for (size_t i = 0; i < routes._count; ++i) {
            const Route& route = routes._first[i];
            if (route._method == call._method && Fits(route._path, call._path, call._blanks))
                return route._answer(school, call);
        }
    return {400, "The school doesn't know the request " + call._method + " " + call._path, ""};
}

namespace {

struct Envelope {
    int32_t _status = 200;
    int32_t _statusCode = 200;
    std::string _message;
    OpaqueJson _entity;
    int64_t _timeStamp = 0;
    DESCRIBE_RECORD(Envelope, _status, _statusCode, _message, _entity, _timeStamp)
};

}

Manners School::OwnManners() const
{
    Manners manners;
    (void)FromJson(File("manners.json"), manners);
    return manners;
}

Texts School::UnusedManners() const
{
    const Manners manners = OwnManners();
    Texts unused;
    for (const TextMap<std::string>* all : {&manners._members, &manners._saysInstead})
        for (const auto& [usual, own] : *all)
            if (!_usedManners->contains(usual))
                unused.push_back(usual);
    return unused;
}

std::string School::InEnvelope(const Reply& reply) const
{
    Envelope envelope;
    envelope._statusCode = reply._code;
    envelope._message = reply._message;
    envelope._entity._text = reply._entity;
    envelope._timeStamp = int64_t(engine::Time::Utc() * 1000);
    const std::string answer = ToJson(envelope), manners = File("manners.json");
    return manners.empty() ? answer : OwnManners().Say(answer, *_usedManners);
}

Reply School::Ask(Call call) const
{
    call._body = OwnManners().Understand(std::move(call._body));
    School forCaller = *this;
    forCaller.TakeAsCaller(CallerOf(call).value_or(Account()));
    try {
        return Find(forCaller, call);
    } catch (const NoAccess&) {
        return {401, "This account may not see that student", ""};
    }
}

}
