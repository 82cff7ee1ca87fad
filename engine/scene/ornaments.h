#pragma once

namespace engine {

/// What only makes a screen alive: clouds that drift, an owl that breathes. It goes on in few frames, and where nothing
/// else moves the others needn't be drawn, which spares the battery.
class Ornaments {
public:
    static bool GoOn();                    // in this frame
    static void KeepSmooth(float seconds); // somebody is there; else they move three times a second
};

}
