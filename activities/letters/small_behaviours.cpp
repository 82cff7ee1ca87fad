#include "core/audio/audio_manager.h"
#include "engine/draw/particles.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"

namespace letters {

/// Beside a CanvasGroup, which takes no touches while the instruction is spoken. The host's Back still does.
class InstructionPlayerLegacy final : public Component {
    void OnStart() override
    {
        CanvasGroup& group = *Get<CanvasGroup>();
        if (!_instructionAudio || !AudioManager::instance())
            return;
        const bool before = group._takesTouches;
        group.SetTakesTouches(false);
        AudioManager::instance()->PlaySequentialSFX(nullptr, {_instructionAudio});
        After(_instructionAudio.Seconds(), [&group, before] { group.SetTakesTouches(before); });
    }

    Clip _instructionAudio;

    DESCRIBE(InstructionPlayerLegacy, Component, _instructionAudio)
};

/// Beside Particles: sand trails the finger.
class MoveParticleOnTouch final : public Component {
    void OnFrame() override
    {
        const PointerState& finger = Input::Pointer();
        if (finger._isDown)
            Owner().SetWorldPosition({finger._position._x, finger._position._y, 0});
        Get<Particles>()->SetRate(finger._isDown ? _rate : 0);
    }

    float _rate = 60;

    DESCRIBE(MoveParticleOnTouch, Component, _rate)
};

COMPONENT(InstructionPlayerLegacy);
COMPONENT(MoveParticleOnTouch);

}
