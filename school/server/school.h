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

/// One request to the school's web API.
struct Call {
    std::string _method;
    std::string _path; // the address after "v1.4/", such as "student/1001/rewards"
    TextMap<std::string> _query;
    TextMap<std::string> _headers; // the names are in lower case
    std::string _body;
    Texts _blanks; // the variable parts of the path: only "1001" in "student/1001/rewards"

    int64_t Id(size_t blank) const;
    std::string Query(std::string_view key) const;
    int64_t StudentInQuery() const;
    template <class T>
    T Body() const // returns an empty record if the body isn't valid JSON for T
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
    /// True if the answer tells whether a code is right. Somebody might be trying out codes, so the server then sends
    /// the answers more and more slowly (guesses.h).
    bool _isForGuess = false;
};

inline constexpr int32_t UnknownLink = 306, UnknownCode = 581; // status codes of failed sign-ins

template <class T>
Reply With(const T& entity)
{
    return {200, "", ToJson(entity)};
}

/// A small school, which answers the requests of the web API. `folder` contains the contents and the sample children.
/// `ownFolder` contains the files that teachers write, and the work that children have done. Teachers can change their
/// files at any time: the next request already uses the new version.
class School {
public:
    School(std::string folder, std::string ownFolder);
    std::string _address; // the server's address, which ends in "/"
    /// If true, people can sign in as sample children from tablets and other computers, not only from this computer.
    /// This is off by default, because everybody knows the sample children's codes.
    bool _sharesSamples = false;

    School WithoutSamples() const;
    /// While a school answers a request, it only has access to the children of the caller's account. This returns a
    /// copy that has access to all children.
    School ForItself() const;

    /// Answers one request. The caller only gets access to the children of its own account: a request for any other
    /// child gets the answer 401.
    Reply Ask(Call call) const;
    std::string InEnvelope(const Reply& reply) const;
    std::string Answer(Call call) const { return InEnvelope(Ask(std::move(call))); }

    /// The file manners.json can make the school change parts of its answers (manners.h). Returns the entries of this
    /// file that haven't changed any answer so far. A test uses this to find useless entries.
    Texts UnusedManners() const;

    std::string BucketFolder() const { return _folder + "/files"; }
    std::string UploadFolder() const { return _ownFolder + "/uploads"; }
    std::string CertificateFolder() const { return _ownFolder + "/https"; }
    std::string RemoteConfiguration() const;
    /// Returns the sign-in parameters that belong to a short link, or "{}" if the link is unknown. Real schools have a
    /// separate service for this.
    Reply LookUpLink(std::string_view link) const;

    std::vector<Account> Accounts() const;
    Texts StudentCodes() const;
    /// Returns a link that signs the student in. It works in the app. It is also the address of the app's web page, so
    /// it works in any browser that can reach the school.
    std::string LinkOf(std::string_view studentCode) const;
    Texts Slips() const; // returns a message for each mistake in the files that teachers write
    /// Returns the children who have nothing left to do, so that a teacher can assign more. Each text is the name of a
    /// child's file: "sara.json", or "family.json (Sara)" if the file describes several children. A child is only
    /// returned again after the child's plan has changed. Sample children are left out.
    std::set<std::string> NewlyDone() const;

    std::string ToolsKey() const; // the secret key that the authoring tools must send with every change

    /// Returns the "signature" that an address must contain so that the file `name` can be uploaded there.
    std::string SignatureOfUpload(std::string_view name) const;

    // ---- for the authoring tools ----

    // The content program (scripts/content) makes records, and authors change them with the tools. The school saves the
    // authors' changes in separate files. Therefore, no change is lost when the program makes its records again.

    /// Returns all records of the kind `name`. For "MCQ", these are all exercises that the template MCQ can play. The
    /// text is a JSON object whose keys are the records' ids. It includes all changes that authors have made.
    std::string Templates(const std::string& name) const;
    bool ChangeTemplates(const std::string& name, const std::string& body) const;
    /// Returns true if nobody has changed a record since an author opened it. Call this before you save the author's
    /// change. `seen` consists of the record's kind, its id, and the SHA-256 digest of the text that the author opened:
    /// "Interactive3DBooksInfo/IB001 <digest>".
    bool IsUnchanged(std::string_view seen) const;

    /// Returns the text of the file `name`, such as "MCQ", with the changes that authors have published. The apps
    /// download this file from the folder "templates/JSONs/" of the school's storage. Returns an empty text if authors
    /// have published no changes to the file.
    std::string Published(const std::string& name) const;
    /// Saves a new text for a file in the storage's folder "templates/JSONs/". Returns false if `text` isn't a JSON
    /// object whose keys are the records' ids.
    bool Publish(const std::string& name, const std::string& text) const;
    /// Returns the books and pages that authors have made and published with the tools.
    std::vector<ContentMetadata> AuthoredContents() const;

    // ---- for the functions that answer requests ----
    /// Gives the caller access to the children of this account. Call it when somebody has signed in.
    void TakeAsCaller(const Account& account);
    void CheckAccess(int64_t studentId) const; // throws if the student isn't one of the caller's children
    std::optional<Account> FindAccount(std::string_view code) const;
    /// Finds a student by the number _studentId, and copies the student's account to `account`. The returned pointer
    /// points into `account`. It is null if there is no such student.
    const Student* FindStudent(int64_t id, Account& account) const;
    /// Like FindStudent(), but takes the text Profile::_id, such as "p1041". Some requests name a child by this text.
    const Student* FindProfile(std::string_view id, Account& account) const;
    /// `work` is a lesson's id, "Lesson_ba", or the name under which a child's work on it is saved, "Lesson_ba.2".
    std::optional<Lesson> FindLesson(std::string_view work) const;
    std::vector<ContentMetadata> Contents() const;
    TextMap<ContentType> ContentTypes() const;
    /// Returns the text of a file, with the storage's address in place of {bucket}. Returns an empty text if there is
    /// no such file.
    std::string File(std::string_view name) const;
    /// Returns the text of a file such as "lessons/Lesson_ba.json". Some of these files are written by hand, and the
    /// content program makes the others. If both exist, the one written by hand is returned.
    std::string FileOrGenerated(const std::string& name) const;
    std::string Plan(const std::string& name) const; // returns the text of the plan's file
    bool HasPlan(const std::string& name) const;
    bool WasEverRight(const std::string& plan) const; // true if the plan's file has ever been without mistakes
    std::string WorkFile(int64_t studentId) const;
    Standings& KnownStandings() const { return *_standings; }
    Kept KeptOf(int64_t studentId) const;
    void Keep(int64_t studentId, const Kept& kept) const;

private:
    Manners OwnManners() const;
    static std::string KeyIn(const std::string& folder);
    std::string Secret(std::string_view purpose) const;
    int64_t NumberFor(std::string_view purpose) const; // returns a number of nine digits
    std::string CodeFor(std::string_view name) const;
    std::string LastRightFile() const { return _ownFolder + "/last-right.json"; }
    std::string TextOf(const std::string& file) const;
    bool IsRight(const std::string& text) const;
    /// Returns the name of the plan's file in the school's own folder.
    std::string OwnPlan(const std::string& name) const;
    bool HasWork(const Student& child) const;
    /// Returns true if the child's plan or work is different from the last call, or if a new day has begun.
    bool HasChanged(const Student& child) const;
    bool IsNewlyDone(const Student& child) const;
    std::string StateOfFiles(bool& isSettled) const;
    std::span<const Account> Known() const; // returns all accounts; the result is valid until the next call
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
    /// What NewlyDone() remembers about each child's home screen. The keys are the children's ids. The string describes
    /// the day, the child's plan and the child's work, so that HasChanged() can notice changes. The list is the plan of
    /// a child who had nothing left to do, and is unset for all other children.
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
    /// The ids of the children to whom the caller has access. Unset if that is all children.
    std::optional<std::vector<int64_t>> _callersChildren;
};

/// One kind of request, and the function that answers it. In `_path`, {} stands for any text: "student/{}/rewards".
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
