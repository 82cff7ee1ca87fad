#pragma once
#include "engine/scene/world.h"
#include <cstdio>
#include <set>
#include <string>

/// Makes slips in the data of contents, as authors do, so that the app can be tested with them. Each slip is made
/// alone: a component or child left out, a member without its value or with a wrong one. Each kind of slip in a member
/// of a component type is made once, at the first place where that type is used.
class Author {
public:
    /// `share`: which part of all slips to make; "2/3" is the second third. `only`: if given, makes only slips whose
    /// names end with it.
    Author(const std::string& share, std::string only) : _only(std::move(only))
    {
        (void)!std::sscanf(share.c_str(), "%zu/%zu", &_number, &_of);
    }

    /// Makes the first slip that isn't known yet, in this packed object (one read from a JSON file) or in others that
    /// it refers to. Returns the slip's name, or nothing if all are known.
    std::string SlipIn(Object& packed);
    /// Whether the check of data files reports the last slip.
    bool IsNamed(const Object& packed) const;
    void Know(const std::string& slip) { _known.insert(slip); }
    void Forget(const std::string& slip) { _known.erase(slip); }

private:
    bool IsNext(const std::string& slip);
    bool SlipBelow(Object& object);
    bool SlipInMembers(Component& component);
    bool SlipIn(void* value, const Kind& kind, const std::string& name);
    bool SlipInNumber(void* value, const Kind& kind, const std::string& name);
    bool SlipInReference(LifeId& to, const Kind& kind, const std::string& name);
    bool SlipInPacked(LifeId& to, const Kind& kind);

    size_t _number = 1, _of = 1; // the share
    std::string _only, _made;
    std::set<std::string> _known;
    std::set<std::string> _exhausted; // packed objects whose slips are all known
    std::vector<Object*> _copies;     // of packed objects that others use, too
    Component* _component = nullptr;
};
