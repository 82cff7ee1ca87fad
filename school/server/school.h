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
    Texts _blanks; // the parts of the path that are {} in the route

    int64_t Id(size_t blank) const;
    std::string Query(std::string_view key) const;
    int64_t StudentInQuery() const;
    template <class T>
    T Body() const // empty if it can't be read
    {
        T record;
        if (!FromJson(_body, record))
            record = T();
        return record;
    }
};

/// The school's status code and message, and the answer itself as JSON.
struct Reply {
    int32_t _code = 200;
    std::string _message;
    std::string _entity;
    bool _isForGuess = false; // the answer has to wait, as it could help somebody who tries out codes
};

inline constexpr int32_t UnknownLink = 306, UnknownCode = 581; // status codes: no child has this link, or this code

template <class T>
Reply With(const T& entity)
{
    return {200, "", ToJson(entity)};
}

/// A small school, which answers the web API. `folder` has the contents and the sample children, `ownFolder` the files
/// that a teacher writes and the work that children send. Files are read at every request, so that a teacher may change
/// them at any time.
class School {
public:
    School(std::string folder, std::string ownFolder);
    std::string _address;        // of the server, ends in "/"
    bool _sharesSamples = false; // lets other computers use the samples, too, although everybody knows their codes

    School WithoutSamples() const;
    School ForItself() const; // a school that shows all children, not only a caller's

    /// Answers one request. The functions that do this get a copy of the school which knows the caller's children. If
    /// they ask it for another child, or for that child's work, the answer is 401.
    Reply Ask(Call call) const;
    std::string InEnvelope(const Reply& reply) const;
    std::string Answer(Call call) const { return InEnvelope(Ask(std::move(call))); }

    Texts UnusedManners() const; // what manners.json would replace, but no answer has contained so far

    std::string BucketFolder() const { return _folder + "/files"; }
    std::string UploadFolder() const { return _ownFolder + "/uploads"; }
    std::string CertificateFolder() const { return _ownFolder + "/https"; }
    std::string RemoteConfiguration() const;
    /// The sign-in parameters behind a short link, as the link service gives them; "{}" for an unknown one.
    Reply LookUpLink(std::string_view link) const;

    std::vector<Account> Accounts() const;
    Texts StudentCodes() const;
    /// A link that signs the student in: in the app and, as it is also the address of the app's web page, in any
    /// browser that finds the school.
    std::string LinkOf(std::string_view studentCode) const;
    Texts Slips() const; // mistakes in teachers' files, a line each
    /// The files of the school's own children who have nothing left to do. Each child is reported once, and again after
    /// its plan changes.
    std::set<std::string> NewlyDone() const;

    std::string ToolsKey() const; // the authoring tools send it with every change

    /// The "signature" in the address to which this file may be uploaded.
    std::string SignatureOfUpload(std::string_view name) const;

    // ---- for the authoring tools ----

    // The school saves only what these tools change, and puts it on top of what the content program (scripts/content)
    // has made. So both can go on working.

    /// The records of the content management, as a JSON object by id, with all changes that tools have made.
    std::string Templates(const std::string& name) const;
    bool ChangeTemplates(const std::string& name, const std::string& body) const;
    /// `seen` names a record and the version that an author has seen: "Interactive3DBooksInfo/IB001 <digest>". Returns
    /// false if somebody else has changed the record since.
    bool IsStillThere(std::string_view seen) const;

    /// A file of "templates/JSONs/" in the storage, from which apps update theirs. Empty while no tool has changed it.
    std::string Published(const std::string& name) const;
    /// Returns false if `text` isn't a table of records by id.
    bool Publish(const std::string& name, const std::string& text) const;
    /// Published books and pages that the content program doesn't know. Each is a content under its own id.
    std::vector<ContentMetadata> AuthoredContents() const;

    // ---- for the functions that answer requests ----
    void TakeAsCaller(const Account& account); // which has just signed in
    void CheckAccess(int64_t studentId) const;
    std::optional<Account> FindAccount(std::string_view code) const;
    /// Also reads the student's account into `account`. The result points into it.
    const Student* FindStudent(int64_t id, Account& account) const;
    const Student* FindProfile(std::string_view id, Account& account) const;
    std::optional<Lesson> FindLesson(std::string_view work) const; // by a content's id, or the name of a child's work
    std::vector<ContentMetadata> Contents() const;
    TextMap<ContentType> ContentTypes() const;
    /// The text of a file, with the storage's address in place of {bucket}. Empty if there is no such file.
    std::string File(std::string_view name) const;
    std::string Planned(const std::string& name) const; // a file written by hand or, if there is none, a generated one
    std::string Plan(const std::string& name) const;    // what the children with this plan learn
    bool HasPlan(const std::string& name) const;
    bool WasEverRight(const std::string& plan) const; // true if a version of it without mistakes is known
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
    std::string OwnPlan(const std::string& name) const; // the plan's file in the school's own folder
    bool HasWork(const Student& child) const;
    bool HasNewHome(const Student& child) const;
    bool IsNewlyDone(const Student& child) const;
    std::string StateOfFiles(bool& isSettled) const;
    std::span<const Account> Known() const; // valid until the next call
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
    /// For NewlyDone, by the student's id: a text that changes whenever the home screen may have changed, and the plan
    /// with which the child had nothing left to do, if that was so at the last check.
    using KnownHomes = std::map<int64_t, std::pair<std::string, std::optional<Texts>>>;
    std::string _folder;
    std::string _ownFolder;
    std::string _key; // all of the school's secrets are derived from it
    bool _hasSamples = true;
    std::shared_ptr<Standings> _standings = std::make_shared<Standings>();
    std::shared_ptr<Register> _register = std::make_shared<Register>();
    std::shared_ptr<LastRight> _lastRight;
    std::shared_ptr<Texts> _slips = std::make_shared<Texts>(); // the mistakes that were reported last
    std::shared_ptr<KnownHomes> _homes = std::make_shared<KnownHomes>();
    std::shared_ptr<std::set<std::string>> _usedManners = std::make_shared<std::set<std::string>>();
    std::optional<std::vector<int64_t>> _callersChildren; // unset while the school itself asks
};

/// A row of the table of requests: "student/{}/rewards" and the function that answers.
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
