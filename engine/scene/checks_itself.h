#pragma once
#include <string>
#include <vector>

namespace engine {

class Object;

/// For components whose members can be wrong although each is well-formed: a track with nothing to act on, a transition
/// to no state. When a data file has been read, FindMistakes is called for each of them, and adds lines to the file's
/// mistakes.
class ChecksItself {
public:
    virtual void FindMistakes(std::vector<std::string>& mistakes) const = 0;

protected:
    ~ChecksItself() = default;
};

/// Returns what the components of a packed object (a prefab in JSON) find wrong with themselves, and which of their
/// Needed members (see needed.h) are missing. Each line names object and component.
std::vector<std::string> MistakesIn(const Object& packed);

}
