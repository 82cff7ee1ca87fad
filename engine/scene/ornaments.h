#pragma once

namespace engine {

/// Ornaments only make a screen alive: clouds that drift, an owl that breathes. They move in few frames. Where nothing
/// else moves, the other frames needn't be drawn, which saves the battery.
class Ornaments {
public:
    static bool GoOn(); // whether ornaments move in this frame
    /// Call this when somebody is there. For so many seconds, ornaments move 30 times a second; otherwise 3 times.
    static void KeepSmooth(float seconds);
};

}
