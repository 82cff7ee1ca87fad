#pragma once
#include "engine/scene/world.h"
#include <cstdio>
#include <set>
#include <string>

/// Makes slips (small mistakes) in the data of contents, as authors do. Tests then show how the app copes with them. A
/// slip is, for example, a component that is left out, or a member with a wrong value. Each slip has a name, such as
/// "Image left out". A slip with this name is made only once, even if many objects have an Image.
class Author {
public:
    /// `share`: which part of all slips to make; "2/3" is the second third. `only`: if given, makes only slips whose
    /// names end with it.
    Author(const std::string& share, std::string only) : _only(std::move(only))
    {
        (void)!std::sscanf(share.c_str(), "%zu/%zu", &_number, &_of);
    }

    /// Makes a new slip in this packed object (one read from a JSON file), or in another packed object that it refers
    /// to. Never makes a slip again that was made before or passed to Know(). Returns the slip's name, or nothing if no
    /// new slip can be made.
    std::string SlipIn(Object& packed);
    /// Returns true if the engine reports the latest slip as soon as it reads the data, before anybody plays. `packed`:
    /// the object that was passed to SlipIn().
    bool IsReported(const Object& packed) const;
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
    /// Copies of other packed objects. SlipIn() makes slips in these copies, because the originals may also be used
    /// elsewhere.
    std::vector<Object*> _copies;
    Component* _component = nullptr;
};
