#pragma once
#include "engine/storage/json.h"
#include "engine/storage/text_map.h"
#include <set>
#include <string>

namespace school {

/// The form in which this school sends its answers. Real schools send the same answer in different forms. To test
/// whether the app understands such a form, describe the form in the file manners.json.
struct Manners {
    bool _leavesOutEmpty = false; // true: members that are empty, 0 or false aren't sent
    /// JSON members whose values the school replaces. Each key is the name of a member. The text for this key is the
    /// JSON that is sent in place of the member's own value. If the text is empty, the member isn't sent.
    TextMap<std::string> _members;
    /// Each key is a piece of JSON text, such as `"_type":"LESSON"`. Wherever an answer contains this text, the school
    /// sends the text for this key instead, such as `"_type":7`.
    TextMap<std::string> _saysInstead;
    DESCRIBE_RECORD(Manners, _leavesOutEmpty, _members, _saysInstead)

    /// Returns the answer in this school's form, without spaces between its parts. If the answer contains a key of
    /// `_members` or `_saysInstead`, that key is added to `used`.
    std::string Say(const std::string& answer, std::set<std::string>& used) const;
    std::string Understand(std::string report) const; // undoes the replacements of _saysInstead

private:
    std::string Write(const std::string& json, std::set<std::string>& used) const;
};

}
