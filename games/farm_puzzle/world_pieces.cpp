// For puzzles that are laid out as sprites in the world, not on a canvas.
#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/motion/tween.h"
#include "engine/physics/collider.h"
#include "games/farm_puzzle/simple_kid_game_manager.h"
#include "games/host/sound/mini_game_audio_manager.h"
#include "games/host/store/game_constants.h"
#include "games/kit/scenery/pressable.h"

namespace farm_puzzle {

/// A piece that stays if it is dropped within a unit of its place.
class Drag final : public Component, public HearsDown, public HearsHeld, public HearsUp {
    void OnStart() override { startPos = Owner().WorldPosition(); }
    void HearDown(const PointerEvent&) override
    {
        Tween::StopAll(Owner());
        Owner().SetOrder(0);
    }
    void HearHeld(const PointerEvent& event) override
    {
        const Point3 finger = Camera::Main()->ToWorld({event._position._x, event._position._y, 0});
        Owner().SetWorldPosition({finger._x, finger._y, 0});
    }
    void HearUp(const PointerEvent& event) override
    {
        SimpleKidGameManager& manager = *FirstInScene<SimpleKidGameManager>();
        const bool fits = !event._cancelled && Length(Owner().WorldPosition() - target->WorldPosition()) < 1;
        Owner().SetOrder(fits ? -2 : -1);
        if (!fits) {
            Tween::MoveToWorld(Owner(), startPos, 0.5f).Ease(Ease::SineInOut);
            if (!event._cancelled)
                manager.PlayWrongAudio();
            return;
        }
        Owner().SetWorldPosition(target->WorldPosition());
        Get<Collider>()->SwitchOn(false);
        manager.OnPiecePlaced();
    }

    Ref<Object> target;
    Point3 startPos;

    DESCRIBE(Drag, Component, target)
};

class OpenLevel final : public Pressable {
    DESCRIBE(OpenLevel, Pressable)
};

/// A sound button in the world. It switches the child's sounds for all games.
class SimpleKidAudioController final : public Pressable {
    static bool IsOn() { return Utilities::GetIntPrefData(GameConstants::AUDIO_SFX_STATUS); }
    void OnStart() override { ShowState(); }
    void OnRelease() override
    {
        GameAudio().ToggleSFX(!IsOn());
        ShowState();
    }
    void ShowState() { Get<Sprite>()->SetPicture(IsOn() ? on : off); }

    Picture on, off;

    DESCRIBE(SimpleKidAudioController, Pressable, on, off)
};

COMPONENT(Drag);
COMPONENT(OpenLevel);
COMPONENT(SimpleKidAudioController);

}
