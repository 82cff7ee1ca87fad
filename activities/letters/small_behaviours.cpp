#include "core/audio/audio_manager.h"
#include "engine/draw/camera.h"
#include "engine/draw/effects/particles.h"
#include "engine/motion/animation.h"
#include "engine/scene/needs_beside.h"
#include "engine/scene/screen.h"
#include "engine/ui/canvas.h"
#include "engine/ui/input.h"
#include "engine/ui/pointer.h"

namespace letters {

/// Belongs beside a CanvasGroup: keeps touches out while the instruction is spoken. The host's Back still works.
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

/// Belongs beside Particles: lets sand follow the finger.
class MoveParticleOnTouch final : public Component, public NeedsBeside<Particles> {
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

/// Stays under the finger that holds it.
class Drag final : public Component, public HearsHeld {
    void HearHeld(const PointerEvent& event) override
    {
        const Point finger = event.PlaceOn(*Owner().Parent());
        Owner().SetPosition({finger._x, finger._y, Owner().Position()._z});
    }

    DESCRIBE(Drag, Component)
};

/// Switches golden sand and icy sand on and off when a button or an animation clip says so. An animation moves the
/// golden sand about.
class SandParticleController final : public Component {
    void OnStart() override
    {
        After(0.2f, [this] { _anim->Play(); });
    }

    void EnableGoldSandEmission() { _anim->Get<Particles>()->Play(); }
    void DisableGoldSandEmission() { _anim->Get<Particles>()->Stop(); }
    void EnableIceSandEmission() { _animFrozen->Play(); }
    void DisableIceSandEmission() { _animFrozen->Stop(); }
    void ChangeColor()
    {
        _animFrozen->_fading = {{0, {12 / 255.f, 153 / 255.f, 251 / 255.f, 1}}, {1, {6 / 255.f, 1, 245 / 255.f, 1}}};
    }

    Ref<Animation> _anim; // beside the golden sand
    Ref<Particles> _animFrozen;

    DESCRIBE(SandParticleController, Component, _anim, _animFrozen, EnableGoldSandEmission, DisableGoldSandEmission,
             EnableIceSandEmission, DisableIceSandEmission, ChangeColor)
};

/// Puts a copy of a book, or of anything else, into the scene after a while.
class TestEbook final : public Component {
    void OnStart() override
    {
        After(_delay, [this] { Copy(*_template, nullptr).Show(); });
    }

    float _delay = 0;
    Ref<Object> _template;

    DESCRIBE(TestEbook, Component, _delay, _template)
};

class AssignCameraToCanVas final : public Component {
    void OnStart() override { _canvas->_camera = Camera::Main(); }

    Ref<Canvas> _canvas;

    DESCRIBE(AssignCameraToCanVas, Component, _canvas)
};

/// Logs for developers when a cube starts outside the screen.
class CubeFloatRandom final : public Component {
    void OnStart() override
    {
        const float x = Camera::Main()->ToScreen(Owner().WorldPosition())._x;
        if (x < clampMarginMinX)
            Log("going left out");
        if (x > Screen::Size()._x - clampMarginMaxX)
            Log("going right out");
    }

    float clampMarginMinX = 0, clampMarginMaxX = 0;

    DESCRIBE(CubeFloatRandom, Component, clampMarginMinX, clampMarginMaxX)
};

COMPONENT(AssignCameraToCanVas);
COMPONENT(CubeFloatRandom);
COMPONENT(Drag);
COMPONENT(SandParticleController);
COMPONENT(TestEbook);
COMPONENT(InstructionPlayerLegacy);
COMPONENT(MoveParticleOnTouch);

}
