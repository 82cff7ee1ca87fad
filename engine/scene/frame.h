#pragma once
#include <cstdint>

namespace engine {

/// The phases of a frame, from first to last. In each, the engine runs the functions that were registered for it with a
/// FramePart (below). Components use hooks such as OnFrame instead.
enum class Phase : uint8_t {
    Input,   // reads touches, keys and other devices
    Physics, // runs once for each physics step, after OnPhysicsStep and before the routines that wait for a step
    Pointer, // handles taps and drags, and raises the events of buttons and other controls
    Due,     // after routines and delays: moves tweens and animations, and reports ended sounds, downloads and jobs
    Layout,  // after OnLateFrame: arranges everything on canvases
    Draw,
    End, // after the routines that wait for the end of the frame have run
    Over // at the very end, after any change of scene
};

/// Something that the engine does in every frame. Make it a static object:
/// `static FramePart tweens{Phase::Due, 0, &Run};`
class FramePart {
public:
    FramePart(Phase phase, int order, void (*run)()); // within a phase, lower orders run first

private:
    friend struct FrameParts;
    Phase _phase;
    int _order;
    void (*_run)();
    FramePart* _next;
};

}
