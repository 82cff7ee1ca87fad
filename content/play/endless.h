#pragma once

namespace ContentPlayer {

/// Add this base to components that play content without an end. As no child can finish such content, the next item on
/// the path opens although this one never gets done.
class Endless {
public:
    virtual ~Endless() = default;
};

}
