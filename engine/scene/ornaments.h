#pragma once

namespace engine {

/// Ornaments are things that move only to make a screen look alive: clouds that drift, an owl that breathes. They move
/// in few frames. If nothing else moves, the other frames needn't be drawn, which saves the battery.
class Ornaments {
public:
    static bool GoOn(); // whether ornaments move in this frame
    /// Call this while somebody uses the app: touches it, listens or watches a film. For the given time, ornaments then
    /// move 30 times a second. Otherwise they move 3 times a second.
    static void KeepSmooth(float seconds);
};

}
