#pragma once

namespace ContentPlayer {

/// Beside what it is otherwise: whoever plays a content that has no end. Nobody can finish it, so nothing that comes
/// after it on a path waits for that.
class Endless {
public:
    virtual ~Endless() = default;
};

}
