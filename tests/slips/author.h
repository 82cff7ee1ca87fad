#pragma once
#include "engine/scene/world.h"
#include <cstdio>
#include <set>
#include <string>

/// Makes slips in the data of contents, one at a time: a component or child left out, a member without its value or
/// with a wrong one. Each kind of slip at a member of a component type is made once, wherever that type stands first.
class Author {
public:
    /// A share such as "2/3" of all; and only slips that end so, if something is named.
    Author(const std::string& share, std::string only) : _only(std::move(only))
    {
        (void)!std::sscanf(share.c_str(), "%zu/%zu", &_number, &_of);
    }

    /// The first one that isn't known yet, also in other packed objects that this one refers to. Tells what it was;
    /// nothing: all are known.
    std::string SlipIn(Object& packed);
    /// Whether the check of data files names the last one.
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
    std::set<std::string> _exhausted; // packed objects in which all are known
    std::vector<Object*> _copies;     // of packed objects that others use, too
    Component* _component = nullptr;
};
