#pragma once
#include <string>
#include <vector>

namespace engine {

class Object;

/// Derive a component from this if a data file could give its members values that make no sense: for example, an
/// animation track with nothing to move, or a transition to a state that doesn't exist. After reading a data file, the
/// engine calls FindMistakes() of each such component in it. The function adds a line to `mistakes` for each mistake.
class ChecksItself {
public:
    virtual void FindMistakes(std::vector<std::string>& mistakes) const = 0;

protected:
    ~ChecksItself() = default;
};

/// Returns all mistakes in a packed object (a prefab in JSON): those that its components report in FindMistakes(), and
/// members of type Needed (needed.h) that the data file doesn't set. Each line names the object and the component.
std::vector<std::string> MistakesIn(const Object& packed);

}
