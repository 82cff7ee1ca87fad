#pragma once
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <set>
#include <string>

namespace school {

/// How this school words its answers. Real schools send the same answer in different forms, and these can be tried
/// here. Say() also removes blanks.
struct Manners {
    bool _leavesOutEmpty = false;
    TextMap<std::string> _members; // by name: what to send as this member's value; empty leaves it out
    TextMap<std::string> _saysInstead;
    DESCRIBE_RECORD(Manners, _leavesOutEmpty, _members, _saysInstead)

    /// `used` gets the names of members and the usual words that were replaced.
    std::string Say(const std::string& answer, std::set<std::string>& used) const;
    std::string Understand(std::string report) const; // turns the school's own words back into the usual ones

private:
    std::string Write(const std::string& json, std::set<std::string>& used) const;
};

}
