#pragma once
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <set>
#include <string>

namespace school {

/// How this school words its answers, from the file manners.json. Real schools send the same answer in different forms,
/// and tests can try these forms here.
struct Manners {
    bool _leavesOutEmpty = false;
    TextMap<std::string> _members;     // by a member's name: the value to send; if empty, the member is left out
    TextMap<std::string> _saysInstead; // by the usual text: what to send in its place
    DESCRIBE_RECORD(Manners, _leavesOutEmpty, _members, _saysInstead)

    /// Returns the answer in this school's form, without spaces between its parts. Adds to `used` each member's name
    /// and each usual text that was replaced.
    std::string Say(const std::string& answer, std::set<std::string>& used) const;
    std::string Understand(std::string report) const; // turns this school's texts back into the usual ones

private:
    std::string Write(const std::string& json, std::set<std::string>& used) const;
};

}
