#pragma once
#include <cstdint>

namespace engine {

/// Points in the frame where other parts of the engine join in. Components use their hooks instead.
enum class Phase : uint8_t {
    Input,   // read devices once
    Physics, // once for each physics step, after OnPhysicsStep and before the routines that wait for a step
    Pointer, // taps and drags, and the events that buttons and other controls raise for them
    Due,     // after routines and delays: tweens, animations, ends of sounds, answers of network and workers
    Layout,  // after OnLateFrame
    Draw,
    End, // after the routines that wait for the end of the frame
    Over // last of all, when any change of scene is done
};

/// Something the engine does in every frame. Make it a static object: `static FramePart tweens{Phase::Due, 0, &Run};`
class FramePart {
public:
    FramePart(Phase phase, int order, void (*run)()); // lower orders first

private:
    friend struct FrameParts;
    Phase _phase;
    int _order;
    void (*_run)();
    FramePart* _next;
};

}
