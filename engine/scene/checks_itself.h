#pragma once
#include <string>
#include <vector>

namespace engine {

class Object;

/// For components whose members are each well-formed and can still be wrong: a track with nothing to act on, a
/// transition to no state. Asked when the whole file has been read; the answers count as mistakes of that file.
class ChecksItself {
public:
    virtual void FindMistakes(std::vector<std::string>& mistakes) const = 0;

protected:
    ~ChecksItself() = default;
};

/// What components of a packed object find wrong with themselves, and what they need and haven't (`Needed`). Each line
/// names object and component.
std::vector<std::string> MistakesIn(const Object& packed);

}
