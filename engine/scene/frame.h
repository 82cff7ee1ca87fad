#pragma once
#include <cstdint>

namespace engine {

/// The phases of a frame, from first to last. To have a function called in one of these phases, make a FramePart
/// (below). Components don't need this: they have hooks, such as OnFrame.
enum class Phase : uint8_t {
    Input,   // reads touches, keys and other devices
    Physics, // runs once for each physics step, after OnPhysicsStep and before the routines that wait for a step
    Pointer, // handles taps and drags, and raises the events of buttons and other controls
    /// Comes right after the routines and delays that are due in this frame. Moves tweens and animations, and reports
    /// which sounds, downloads and background jobs have ended.
    Due,
    Layout, // after OnLateFrame: arranges everything on canvases
    Draw,
    End, // after the routines that wait for EndOfFrame, before any change of scene: saves settings, for example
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
