#pragma once
#include "school/server/faults.h"
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace school {

class School;

inline constexpr size_t LargestUpload = 64 << 20; // bytes, enough for some minutes of a child's film

/// The school's server: the web API below "v1.4/", the storage below "bucket/", uploads, links, remote configuration,
/// and the web page below "app/".
class Door {
public:
    explicit Door(School& school);
    ~Door();
    /// Port 0 takes any free port. Tablets can only connect if `address` is this machine's address in the classroom's
    /// network. They use https if the address begins with "https".
    [[nodiscard]] bool Open(int port, const std::string& address = "127.0.0.1");
    int Port() const;
    std::string PageOfTrust() const; // address where tablets get the school's certificate; empty without https
    bool IsNewToTablets() const;     // true if no tablet can trust the school's certificate yet
    std::string PageOfCodes() const; // address, only for this machine, of a page with all children's codes to print
    std::vector<std::string> Slips() const;  // mistakes in the school's files and set-up; can be called in any thread
    const School& Behind() const;            // the school that this server answers for
    std::set<std::string> NewlyDone() const; // see School::NewlyDone
    void Close();

    /// Makes the next requests whose path contains `path` go wrong. Fault::None ends all faults. Other programs can
    /// send: POST /faults?kind=Slow&path=rewards&times=1&key=…
    void Spoil(Fault fault, std::string path = "", int times = 1);
    /// The next request whose path contains `path` gets exactly this answer.
    void Say(std::string path, std::string answer);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

}
