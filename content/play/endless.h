#pragma once

namespace ContentPlayer {

/// Add this base to components that play content without an end, such as a drawing pad. Such content never counts as
/// done, but after leaving it, the child can go on to the lesson's next item.
class Endless {
public:
    virtual ~Endless() = default;
};

}
