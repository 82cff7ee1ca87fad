#pragma once

namespace ContentPlayer {

/// A second base for components that play content without an end. As no child can finish such content, the next item on
/// the path opens although this one isn't done.
class Endless {
public:
    virtual ~Endless() = default;
};

}
