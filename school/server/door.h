#pragma once
#include "school/server/faults.h"
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace school {

class School;

inline constexpr size_t LargestUpload = 64 << 20; // bytes, enough for some minutes of a child's film

/// The school's server. It answers the requests of the web API, whose addresses begin with "v1.4/". It also serves the
/// files of the storage ("bucket/") and the app's web page ("app/"), takes uploads, and stands in for the services for
/// short links and remote configuration.
class Door {
public:
    explicit Door(School& school);
    ~Door();
    /// Starts the server. Returns false if that isn't possible, for example because the port is taken. With port 0, the
    /// server chooses a free port. To let tablets connect, pass this machine's address in the classroom's network, such
    /// as "192.168.1.20". For a server that uses https, pass "https://192.168.1.20".
    [[nodiscard]] bool Open(int port, const std::string& address = "127.0.0.1");
    int Port() const;
    /// The address of the page from which tablets install the school's certificate. Empty without https.
    std::string PageOfTrust() const;
    bool IsNewToTablets() const; // true if no tablet can trust the school's certificate yet
    /// The address of a page with the codes of all children, to print. Only this computer can open it.
    std::string PageOfCodes() const;
    /// Returns a message for each mistake in the school's files and set-up. You can call it from any thread.
    std::vector<std::string> Slips() const;
    const School& SchoolBehind() const; // the school that this server answers for
    /// Calls School::NewlyDone() (school.h), which returns the children who have nothing left to do.
    std::set<std::string> NewlyDone() const;
    void Close();

    /// For tests of the app: causes a fault in each of the next `times` requests whose path contains `path`.
    /// Fault::None ends all faults. Other programs can send POST /faults?kind=Slow&path=rewards&times=1&key=… instead,
    /// with School::ToolsKey() as the key.
    void Spoil(Fault fault, std::string path = "", int times = 1);
    /// For tests of the app: the next request whose path contains `path` gets exactly this answer.
    void Say(std::string path, std::string answer);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

}
