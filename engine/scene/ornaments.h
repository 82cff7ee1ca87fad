#pragma once

namespace engine {

/// Ornaments are things that move only to make a screen look alive: clouds that drift, an owl that breathes. They don't
/// move in every frame. The engine needn't draw a frame in which nothing moves, and this saves the battery.
class Ornaments {
public:
    static bool GoOn(); // whether ornaments move in this frame
    /// Call this while somebody uses the app: touches it, listens or watches a film. Ornaments then move 30 times a
    /// second for the given time. Otherwise they move 3 times a second.
    static void KeepSmooth(float seconds);
};

}
