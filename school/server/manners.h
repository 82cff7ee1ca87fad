#pragma once
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <set>
#include <string>

namespace school {

/// Schools tell the same, but each in its own way. Answers are written without blanks then.
struct Manners {
    bool _leavesOutEmpty = false;
    TextMap<std::string> _members; // what stands for each member of this name; nothing: it is left out
    TextMap<std::string> _saysInstead;
    DESCRIBE_RECORD(Manners, _leavesOutEmpty, _members, _saysInstead)

    /// `used` gets the names of members and usual words that were there to be replaced.
    std::string Say(const std::string& answer, std::set<std::string>& used) const;
    std::string Understand(std::string report) const; // which brings its own words back

private:
    std::string Write(const std::string& json, std::set<std::string>& used) const;
};

}
