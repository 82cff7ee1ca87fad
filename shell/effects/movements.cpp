#include "shell/effects/movements.h"
#include "engine/draw/graphic.h"
#include "engine/scene/screen.h"
#include "engine/sound/speaker.h"
#include "engine/ui/button.h"
#include "engine/ui/input.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include <cmath>

COMPONENT(ButtonScalerEffect);
COMPONENT(ShakesHead);
COMPONENT(FillAnimator);
COMPONENT(FloatingObjectShake);
COMPONENT(CloudParallaxController);
COMPONENT(MouseWiggle);
COMPONENT(AspectPositionHandler);
COMPONENT(testScriptcr);

static float Blend(float from, float to, float part) { return from + (to - from) * Clamp(part, 0, 1); }

// ---- a pressed button ----

void ButtonScalerEffect::HearDown(const PointerEvent&)
{
    const auto button = Get<Button>();
    if (!button || !button->IsUsable())
        return;
    _wasPressed = true;
    _initialScale = Owner().Scale();
    StartShowingEffect();
}

void ButtonScalerEffect::HearUp(const PointerEvent&)
{
    if (!_wasPressed)
        return;
    StopShowingEffect();
    Owner().SetScale(_initialScale);
}

void ButtonScalerEffect::StartShowingEffect()
{
    const Point3 large{_initialScale._x * 1.3f, _initialScale._y * 1.3f, _initialScale._z * 1.3f};
    _effect = Tween::ScaleTo(Owner(), large, 0.4f).Ease(Ease::CubicIn).ThereAndBack(-1);
}

void ButtonScalerEffect::StopShowingEffect() { _effect.Stop(); }

// ---- a locked one ----

void ShakesHead::HearClick(const PointerEvent&)
{
    if (Get<Button>()->IsUsable())
        return;
    Tween::Shake(Owner(), 16);
    Tween::ShakeTurn(Owner());
    if (_speaks)
        _speaks->Stop();
    _speaks = Get<Speaker>();
    if (_speaks)
        _speaks->PlayOnce(_sound);
}

// ---- a bar ----

void FillAnimator::OnFrame()
{
    if (!_scrollBar)
        return;
    _currentVal = Blend(_currentVal, _fillAmount, Time::Frame() * 3);
    _scrollBar->SetLength(_currentVal);
}

void FillAnimator::ToggleFiller()
{
    if (!_scrollBar)
        _scrollBar = Get<ScrollBar>();
    if (_scrollBar && _scrollBar->_handle)
        if (auto picture = _scrollBar->_handle->Get<Graphic>())
            picture->SwitchOn(_fillAmount >= 0.1f);
}

// ---- ornaments ----

void FloatingObjectShake::OnFrame()
{
    const Turn turn = Owner().Rotation();
    const float swing = floatStrength * float(std::sin(Time::Now()));
    Owner().SetAngles({turn._x, Owner().Angles()._y, turn._z + swing});
}

void CloudParallaxController::Move()
{
    const float target = float(_offset) + Screen::Width() / 2;
    Tween::MoveX(Owner(), target, 0).Speed(_initialSpeed).Ease(Ease::Linear).Then([this] {
        FishReachedTheDestination();
    });
}

void CloudParallaxController::FishReachedTheDestination()
{
    const Point3 place = Owner().Position();
    Owner().SetPosition({-float(_offset) - Screen::Width() / 2, place._y, place._z});
    Move();
}

void MouseWiggle::OnFrame()
{
    if (!pivot)
        return;
    const float angle = Input::Pointer()._movement._x * Time::Frame() * speed;
    const Turn turn = Turn::ByAngles({0, angle, 0});
    const Point3 centre = pivot->WorldPosition();
    Owner().SetWorldPosition(centre + turn * (Owner().WorldPosition() - centre));
    Owner().SetWorldRotation(turn * Owner().WorldRotation());
}

// ---- wide screens ----

void AspectPositionHandler::AdjustSize()
{
    constexpr float Usual = 16 / 9.0f, Widest = 2.16f;
    const float aspect = Screen::Width() / Screen::Height();
    if (aspect < Usual) {
        Owner().SetScale({1, 1, Owner().Scale()._z});
        return Owner().SetAnchored({_refPosition._x, _refPosition._y});
    }
    const float part = (aspect - Usual) / (Widest - Usual);
    const float scale = Blend(_refScale, _maxAspectScale, part);
    const Point place = Owner().Anchored();
    Owner().SetScale({scale, scale, Owner().Scale()._z});
    Owner().SetAnchored({Blend(place._x, _maxAspectPosition._x, part), Blend(place._y, _maxAspectPosition._y, part)});
}

void testScriptcr::valuesChanged()
{
    const auto toggle = Get<Toggle>();
    const bool isOn = toggle && toggle->Value();
    Tween::ScaleTo(Owner(), isOn ? Point3{1, 1, 1} : Point3{0.6f, 0.6f, 1}, 0.2f);
}
