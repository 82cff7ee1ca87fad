#pragma once
#include "core/vocabulary/content_metadata.h"
#include "core/vocabulary/spoken_texts.h"
#include "school/server/files.h"
#include "school/server/manners.h"
#include "school/server/records.h"
#include "school/server/stars.h"
#include <memory>
#include <span>

namespace school {

/// One request to the web API, below its address.
struct Call {
    std::string _method;
    std::string _path; // "student/1001/rewards"
    TextMap<std::string> _query;
    TextMap<std::string> _headers; // names in small letters
    std::string _body;
    Texts _blanks; // what stands at the {} of the route

    int64_t Id(size_t blank) const;
    std::string Query(std::string_view key) const;
    int64_t StudentInQuery() const;
    template <class T>
    T Body() const // what can't be read stays empty
    {
        T record;
        if (!FromJson(_body, record))
            record = T();
        return record;
    }
};

/// The school's code, and the answer itself as JSON.
struct Reply {
    int32_t _code = 200;
    std::string _message;
    std::string _entity;
    bool _isForGuess = false; // who tries codes could get it, so it has to wait
};

inline constexpr int32_t UnknownLink = 306, UnknownCode = 581; // nobody signs in with that

template <class T>
Reply With(const T& entity)
{
    return {200, "", ToJson(entity)};
}

/// A small school: answers the web API from a folder of readable files, and from a school's own folder, which also
/// keeps what children send. The files are read at every request, so that a teacher may change them at any time.
class School {
public:
    School(std::string folder, std::string ownFolder);
    std::string _address;        // of the server, ends in "/"
    bool _sharesSamples = false; // with other computers, too: everybody knows their codes

    School WithoutSamples() const;
    School ForItself() const; // as before anybody asked: of all children

    /// One request. Those that answer it get a school that shows them the caller's own children only: asking for
    /// another child, or for what it did, ends the request with 401.
    Reply Ask(Call call) const;
    std::string InEnvelope(const Reply& reply) const;
    std::string Answer(Call call) const { return InEnvelope(Ask(std::move(call))); }

    Texts UnusedManners() const; // what manners.json would replace, and no answer has held so far

    std::string BucketFolder() const { return _folder + "/files"; }
    std::string UploadFolder() const { return _ownFolder + "/uploads"; }
    std::string CertificateFolder() const { return _ownFolder + "/https"; }
    std::string RemoteConfiguration() const;
    /// The sign-in parameters behind a short link, as the link service gives them; "{}" for an unknown one.
    Reply LookUpLink(std::string_view link) const;

    std::vector<Account> Accounts() const;
    Texts StudentCodes() const;
    /// Signs the student in: in the app, and as the address of its page in any browser that finds the school.
    std::string LinkOf(std::string_view studentCode) const;
    Texts Slips() const; // what is wrong in the files of teachers, a line each
    /// Files of own children for whom nothing is left to do. Each is told once, and again after a change of its plan.
    std::set<std::string> NewlyDone() const;

    std::string ToolsKey() const; // the authoring tools show it with whatever they change

    /// What stands behind "?signature=" in the address at which this file may be put.
    std::string SignatureOfUpload(std::string_view name) const;

    // ---- for the authoring tools ----
    // Only what they have changed is kept, and laid over what the content program has made: both can go on working.

    /// The content management: an object of records by id. Changed ones replace those with their id.
    std::string Templates(const std::string& name) const;
    bool ChangeTemplates(const std::string& name, const std::string& body) const;
    /// A change names the record that its author has seen: "Interactive3DBooksInfo/IB001 <digest>". Another one there
    /// now has come first.
    bool IsStillThere(std::string_view seen) const;

    /// A file of "templates/JSONs/" in the storage, from where apps renew theirs. Empty while no tool has changed it.
    std::string Published(const std::string& name) const;
    bool Publish(const std::string& name, const std::string& text) const; // false: no records by id
    /// Published books and pages that the content program doesn't know. Each is a content under its own id.
    std::vector<ContentMetadata> AuthoredContents() const;

    // ---- for those that answer ----
    void TakeAsCaller(const Account& account); // who has just shown its code
    void CheckAccess(int64_t studentId) const;
    std::optional<Account> FindAccount(std::string_view code) const;
    const Student* FindStudent(int64_t id, Account& account) const; // lies in the account then
    const Student* FindProfile(std::string_view id, Account& account) const;
    std::optional<Lesson> FindLesson(std::string_view work) const; // also by its content
    std::vector<ContentMetadata> Contents() const;
    TextMap<ContentType> ContentTypes() const;
    std::string File(std::string_view name) const; // {bucket} replaced; empty if there is none
    std::string Planned(const std::string& name) const;
    std::string Plan(const std::string& name) const; // what children learn who share it
    bool HasPlan(const std::string& name) const;
    bool WasEverRight(const std::string& plan) const;
    std::string WorkFile(int64_t studentId) const;
    Standings& KnownStandings() const { return *_standings; }
    Kept KeptOf(int64_t studentId) const;
    void Keep(int64_t studentId, const Kept& kept) const;

private:
    Manners OwnManners() const;
    static std::string KeyIn(const std::string& folder);
    std::string Secret(std::string_view purpose) const;
    int64_t NumberFor(std::string_view purpose) const; // nine digits
    std::string CodeFor(std::string_view name) const;
    std::string LastRightFile() const { return _ownFolder + "/last-right.json"; }
    std::string TextOf(const std::string& file) const;
    bool IsRight(const std::string& text) const;
    std::string OwnPlan(const std::string& name) const; // the file in its own folder
    bool HasWork(const Student& child) const;
    bool HasNewHome(const Student& child) const;
    bool IsNewlyDone(const Student& child) const;
    std::string StateOfFiles(bool& isSettled) const;
    std::span<const Account> Known() const; // until the next question
    Student ChildFrom(const std::string& text) const;
    std::optional<Account> ReadAccount(const std::string& file) const;
    void Identify(Account& account, const std::vector<Account>& samples) const;
    Register ReadAccounts() const;
    Texts OwnFiles() const;
    std::string WithAddresses(std::string text) const;
    template <class Fits>
    const Student* FindAmongAll(Account& account, Fits fits) const;
    Records MadeRecords(const std::string& name) const;
    Records KeptRecords(const std::string& file) const;
    Records NewRecords(const std::string& file) const;
    std::string PublishedVersions() const;
    bool PublishVersions(const std::string& text) const;
    void EnterAuthoredInputs() const;
    std::optional<Account> CallerOf(const Call& call) const;
    /// By student: what its home was made from when last looked at, and the plan with which it was told as done.
    using KnownHomes = std::map<int64_t, std::pair<std::string, std::optional<Texts>>>;
    std::string _folder;
    std::string _ownFolder;
    std::string _key; // all of the school's secrets come from it
    bool _hasSamples = true;
    std::shared_ptr<Standings> _standings = std::make_shared<Standings>();
    std::shared_ptr<Register> _register = std::make_shared<Register>();
    std::shared_ptr<LastRight> _lastRight;
    std::shared_ptr<Texts> _slips = std::make_shared<Texts>(); // the last ones told
    std::shared_ptr<KnownHomes> _homes = std::make_shared<KnownHomes>();
    std::shared_ptr<std::set<std::string>> _usedManners = std::make_shared<std::set<std::string>>();
    std::optional<std::vector<int64_t>> _callersChildren; // none: the school itself asks
};

/// A row of the table of requests: "student/{}/rewards" and who answers.
struct Route {
    std::string_view _method;
    std::string_view _path;
    Reply (*_answer)(School&, const Call&);
};

struct Routes {
    const Route* _first;
    size_t _count;
};
Routes SignInRoutes();
Routes AssignedRoutes();
Routes WorkRoutes();
Routes FreePlayRoutes();
Routes AssessmentRoutes();
Routes GameRoutes();
Routes OtherRoutes();
std::vector<Routes> AllRoutes();

}
