#pragma once
#include "school/server/faults.h"
#include <memory>
#include <set>
#include <string>
#include <vector>

namespace school {

class School;

inline constexpr size_t LargestUpload = 64 << 20; // bytes: some minutes of a child's film

/// The school's server: the web API below "v1.4/", the storage below "bucket/", uploads, links, remote configuration,
/// and the web page below "app/".
class Door {
public:
    explicit Door(School& school);
    ~Door();
    /// Port 0 takes any free one. With this machine's address in the classroom's network, tablets reach it too: by
    /// https if the address begins with that.
    [[nodiscard]] bool Open(int port, const std::string& address = "127.0.0.1");
    int Port() const;
    std::string PageOfTrust() const;        // where tablets learn to trust it; empty without https
    bool IsNewToTablets() const;            // none can trust it yet
    std::string PageOfCodes() const;        // its address, for this machine: all children's codes, to print
    std::vector<std::string> Slips() const; // of the school's files, while others ask it; and an address that is lost
    const School& Behind() const;           // the school whose door it is
    std::set<std::string> NewlyDone() const;
    void Close();

    /// The next requests whose path holds this text go wrong; None ends all that. From outside the program:
    /// POST /faults?kind=Slow&path=rewards&times=1&key=…
    void Spoil(Fault fault, std::string path = "", int times = 1);
    /// The next request whose path holds this text gets exactly this answer.
    void Say(std::string path, std::string answer);

private:
    struct Inside;
    std::unique_ptr<Inside> _inside;
};

}
