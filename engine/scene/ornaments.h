#pragma once

namespace engine {

/// Ornaments are things that move only to make a screen look alive: clouds that drift, an owl that breathes. To save
/// the battery, they don't move in every frame: if nothing else moves either, the frames in between needn't be drawn.
class Ornaments {
public:
    static bool GoOn(); // whether ornaments move in this frame
    /// Call this while somebody uses the app: touches it, listens or watches a film. Ornaments then move 30 times a
    /// second for the given time. Otherwise they move 3 times a second.
    static void KeepSmooth(float seconds);
};

}
