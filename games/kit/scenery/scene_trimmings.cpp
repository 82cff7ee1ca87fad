#include "games/kit/scenery/scene_trimmings.h"
#include "engine/draw/camera.h"
#include "engine/motion/animation.h"
#include "engine/motion/tween.h"
#include "engine/text/text.h"
#include "games/host/base_game_behaviour.h"
#include "games/kit/chance.h"

namespace GameKit {

void TextObjects::ChangeText(size_t index, std::string_view text) const
{
    for (const char* part : {"Text", "Text/Shadow"})
        _textObjects.at(index)->Find<Text>(part)->SetText(text);
}

/// Moves its object to the "Left" or "Right" edge of the main camera's view when the object first appears.
class AlignToScreen final : public Component {
    void OnStart() override
    {
        if (_alignTo != "Left" && _alignTo != "Right")
            return;
        const float x = Camera::Main()->FromPart({_alignTo == "Left" ? 0.f : 1.f, 0, 0})._x;
        Owner().SetWorldPosition({x, Owner().WorldPosition()._y, 0});
    }

    std::string _alignTo = "Left";

    DESCRIBE(AlignToScreen, Component, _alignTo)
};

/// Put it beside an Animation, so that no two copies move in step.
class RandomizeAnimation final : public Component {
    void OnStart() override
    {
        Animation& animation = *Get<Animation>();
        animation.SetSpeed(Within(_randomSpeed));
        if (!_randomOffset)
            return;
        animation.Play();
        animation.PoseAt(Random::Number(0, animation.Length(Name())));
    }

    Point _randomSpeed{0.5f, 1};
    bool _randomOffset = true;

    DESCRIBE(RandomizeAnimation, Component, _randomSpeed, _randomOffset)
};

/// ExecuteFunction makes the object swell for a moment and plays a sound. After _functionDelay seconds, it calls the
/// operation _functionName of _functionTarget.
class DelayedFunction final : public Component {
    void ExecuteFunction()
    {
        if (const BaseGameBehaviour* game = BaseGameBehaviour::Running(); game && game->IsPause)
            return;
        if (_clickEffect)
            Tween::Punch(Owner(), 0.1f);
        AudioController::Current().PlayClip(_soundClick);
        After(_functionDelay, [this] {
            if (_functionTarget && !_functionName.empty())
                _functionTarget->Send(_functionName);
        });
    }

    Ref<Object> _functionTarget;
    std::string _functionName;
    float _functionDelay = 0;
    Clip _soundClick;
    bool _clickEffect = true;

    DESCRIBE(DelayedFunction, Component, _functionTarget, _functionName, _functionDelay, _soundClick, _clickEffect,
             ExecuteFunction)
};

COMPONENT(AlignToScreen);
COMPONENT(RandomizeAnimation);
COMPONENT(DelayedFunction);
COMPONENT(TextObjects);

}
