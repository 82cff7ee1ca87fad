#include "engine/draw/camera.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animation.h"
#include "engine/motion/looks.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/world/movers.h"
#include "games/kit/chance.h"
#include <cmath>

namespace adventure {

enum class EffectType { Effect1, Effect2, Effect3 };
DESCRIBE_ENUM(EffectType, Effect1, Effect2, Effect3)

/// Shows one of its three effects.
class EffectChoose final : public Component {
    void OnStart() override
    {
        for (size_t i = 0; i < _effects.size(); ++i)
            ShowIfThere(_effects[i], i == size_t(_effectType));
    }
    EffectType _effectType{};
    std::vector<Ref<Object>> _effects;

    DESCRIBE(EffectChoose, Component, _effectType, _effects)
};
COMPONENT(EffectChoose);

/// Creates one of its three effects. The effect then moves with this component's object, or with `_followTarget`.
class EffectChooseHelper final : public Component {
    void OnStart() override
    {
        if (_autoDestroy != 0)
            Owner().DestroyAfter(_autoDestroy);
        const size_t chosen = size_t(_effectChoose);
        Object* effect = chosen < _effects.size() ? Spawn(_effects[chosen], PlaceOf(*this)) : nullptr;
        if (!effect)
            return;
        if (_scaleWithPlayer && Hero().Owner().Scale()._y < 0)
            effect->SetScale(Point3{-effect->Scale()._x, -effect->Scale()._y, effect->Scale()._z});
        if (_setFxAsChild)
            effect->SetParent(&Owner(), Keep::World);
        else
            effect->Add<FollowObject>().target = _followTarget ? _followTarget.Get() : &Owner();
    }
    EffectType _effectChoose{};
    std::vector<Ref<Object>> _effects;
    float _autoDestroy = 0;
    bool _setFxAsChild = false, _scaleWithPlayer = false;
    Ref<Object> _followTarget;

    DESCRIBE(EffectChooseHelper, Component, _effectChoose, _effects, _autoDestroy, _setFxAsChild, _scaleWithPlayer,
             _followTarget)
};
COMPONENT(EffectChooseHelper);

/// Shows itself for the length of its clip, each time in another size and perhaps with another picture.
class AnimDisableAuto final : public Component {
    void OnEnable() override
    {
        StopAll();
        After(Get<Animation>()->Length(_clipName), [this] { Hide(); });
        Owner().SetScale(Point3{Random::Number(_minScale._x, _maxScale._x), Random::Number(_minScale._y, _maxScale._y),
                                Owner().Scale()._z});
        if (!SpriteRandom.empty())
            Looks::SetPicture(Owner(), GameKit::OneOf(SpriteRandom));
    }
    Name _clipName = "clipTrigger";
    Point _minScale{0.5f, 0.5f}, _maxScale{1, 1};
    std::vector<Picture> SpriteRandom;

    DESCRIBE(AnimDisableAuto, Component, _clipName, _minScale, _maxScale, SpriteRandom)
};
COMPONENT(AnimDisableAuto);

/// Fades out a shape that covers the screen, and removes it.
class CameraFadeInEffect final : public Component {
    void OnStart() override
    {
        Tween::FadeTo(Owner(), 0, _time).Ease(Ease::Linear);
        Owner().DestroyAfter(_time);
    }
    float _time = 1;

    DESCRIBE(CameraFadeInEffect, Component, _time)
};
COMPONENT(CameraFadeInEffect);

/// Puts all its pictures on the drawing layer that is named like the hero's layer.
class SetLayerFollowPlayer final : public Component {
    void OnFrame() override
    {
        for (Graphic* graphic : Owner().GetAllBelow<Graphic>())
            graphic->SetDrawLayer(Hero().Owner().Layer());
    }

    DESCRIBE(SetLayerFollowPlayer, Component)
};
COMPONENT(SetLayerFollowPlayer);

struct ScrollingLayer {
    Ref<Sprite> _sprite;
    float _speed = 0; // how many picture widths to scroll when the camera moves by one unit
    DESCRIBE_RECORD(ScrollingLayer, _sprite, _speed)
};

/// Scrolls what its pictures show, as the camera or another object moves. The pictures themselves stay in place.
class BackGroundController final : public Component {
    void OnStart() override
    {
        _target = _target ? _target.Get() : &Camera::Main()->Owner();
        _startPosX = _target->WorldPosition()._x;
    }
    void OnFrame() override
    {
        for (const ScrollingLayer& layer : _layers)
            if (_target)
                layer._sprite->SetOffset(
                    {std::fmod((_target->WorldPosition()._x - _startPosX) * layer._speed, 1.0f), 0});
    }
    std::vector<ScrollingLayer> _layers;
    Ref<Object> _target;
    float _startPosX = 0;

    DESCRIBE(BackGroundController, Component, _layers, _target)
};
COMPONENT(BackGroundController);

class BtnPressFX final : public Component, public HearsEnter, public HearsLeave {
    void HearEnter(const PointerEvent&) override { Animate(*this, "holding", true); }
    void HearLeave(const PointerEvent&) override { Animate(*this, "holding", false); }

    DESCRIBE(BtnPressFX, Component)
};
COMPONENT(BtnPressFX);

/// A button that shows an effect under the finger first, and acts a moment later.
class BtnShowDartHitFX final : public Component {
    void OnStart() override
    {
        Get<Button>()->_click.Add(this, [this] {
            Copy(*_dartFX, &Owner()).SetWorldPosition(Input::Pointer()._position);
            StopAll();
            After(_timeCallFunction, [this] { _targetScript->Send(_functionCall); });
        });
    }
    void OnDisable() override { StopAll(); }
    Ref<Object> _dartFX, _targetScript;
    float _timeCallFunction = 0.25f;
    std::string _functionCall = "Play";

    DESCRIBE(BtnShowDartHitFX, Component, _dartFX, _targetScript, _timeCallFunction, _functionCall)
};
COMPONENT(BtnShowDartHitFX);

}
