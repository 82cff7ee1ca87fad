#include "games/color_sort/tube_controller.h"
#include "engine/draw/shape.h"
#include "engine/motion/tween.h"
#include "engine/scene/tried.h"
#include "engine/ui/image.h"
#include "games/host/sound/audio_controller.h"
#include "games/kit/meters.h"
#include <cmath>
#include <numbers>

namespace color_sort {

COMPONENT(TubeController);

namespace RotationData {
// The tilt before and after a unit has run out, for a glass that held one unit, two, and so on.
constexpr float SAngle4[] = {84, 75, 65, 55}, EAngle4[] = {90, 84, 75, 65};
}

constexpr float UnitSeconds = 0.5f, TravelSeconds = 0.18f;

void TubeController::Fill(const std::vector<int>& colors)
{
    Pos = _glass->Anchored();
    for (int color : colors)
        AddColor(color);
}

void TubeController::HearDown(const PointerEvent&)
{
    if (!_isBusy && !_tube.isFull())
        Pressed.Raise();
}

void TubeController::Lift(bool lifted)
{
    Tween::StopAll(*_glass);
    Tween::MoveAnchored(*_glass, Pos + Point{0, lifted ? 110.f : 0.f}, 0.12f);
    GameAudio().PlayEffect(_clink, 1, lifted ? 1.2f : 1);
}

// ---- pouring ----

Routine TubeController::PourColor(Ref<TubeController> NextTube)
{
    _isBusy = NextTube->_isBusy = true;
    const float side = NextTube->Owner().Anchored()._x > 0 ? -1 : 1; // where the screen has room for the glass
    const Point mouth = NextTube->Owner().Anchored() - Owner().Anchored() + Pos + Point{0, 190};
    Owner().MoveLast();
    ShowSigns(false);
    Tween::StopAll(*_glass);
    Tween::MoveAnchored(*_glass, mouth + Point{side * 30, 0}, TravelSeconds);
    const int held = _tube.currColors();
    co_await Tween::Value(*this, 0, side * RotationData::SAngle4[held - 1], TravelSeconds,
                          [this, held](float degrees) { Tilt(degrees, float(held)); });

    PourSprite->SetColour(_juices.at(size_t(_tube.Top()))._colour);
    PourSprite->Show();
    for (int left = _tube.Run(); left > 0; --left)
        co_await Tried(PourUnit(NextTube, side));
    PourSprite->Hide();
    NextTube->_isBusy = false;
    if (NextTube->_tube.isFull()) {
        NextTube->_straw->Show();
        Tween::ScaleTo(NextTube->Owner(), 1.1f, 0.1f);
        Burst("Sparkle", *NextTube->_glass, 2);
        AudioController::Current().PlayCoinCollected();
    }

    Tween::MoveAnchored(*_glass, Pos, TravelSeconds);
    co_await Tween::Value(*this, side * RotationData::EAngle4[_tube.currColors()], 0, TravelSeconds,
                          [this](float degrees) { Tilt(degrees, float(_tube.currColors())); });
    ShowSigns(true);
    _isBusy = false;
    Poured.Raise();
}

Routine TubeController::PourUnit(Ref<TubeController> NextTube, float side)
{
    const int held = _tube.currColors(), slot = NextTube->_tube.currColors();
    NextTube->AddColor(_tube.Top());
    GameAudio().PlayEffect(_gurgle, 1, 0.85f + 0.12f * float(slot));
    const auto flow = [=, this](float part) {
        Tilt(side * Lerp(RotationData::SAngle4[held - 1], RotationData::EAngle4[held - 1], part), float(held) - part);
        ColorObjects.at(size_t(held - 1))->SetScale({1, 1 - part, 1});
        Object& rising = *NextTube->ColorObjects.at(size_t(slot));
        rising.SetScale({1, part, 1});

        const Point lip = Owner().ToLocal(_glass->ToWorld({-side * _glass->Size()._x * 0.42f, 0, 0})).Flat();
        const float surface = Owner().ToLocal(rising.ToWorld({0, rising.Size()._y, 0}))._y;
        PourSprite->Owner().SetAnchored(lip);
        PourSprite->Owner().SetSize({PourSprite->Owner().Size()._x, lip._y - surface});
    };
    flow(0);
    co_await Tween::Value(*this, 0, 1, UnitSeconds, flow).Ease(Ease::Linear);
    RemoveColor();
}

/// Tilts the glass, but keeps the surface of the juice horizontal. The more the glass tilts, the less high the juice
/// can stand in it.
void TubeController::Tilt(float degrees, float units)
{
    constexpr float LeastDepth = 50;
    const Point size = _glass->Size();
    const float upright = std::cos(degrees * std::numbers::pi_v<float> / 180);
    const float depth = std::max(size._y * upright, LeastDepth), atRest = units * ColorObjects.at(0)->Size()._y;
    _glass->SetAngle(degrees);
    ColorsPivot->SetAnchored({degrees == 0 ? 0 : std::copysign(size._x / 2, -degrees), 0});
    ColorsPivot->SetAngle(-degrees);
    ColorsPivot->SetScale({1, atRest > depth ? depth / atRest : 1, 1});
}

// ---- units ----

void TubeController::AddColor(int color)
{
    Object& slot = *ColorObjects.at(size_t(_tube.currColors()));
    slot.Get<Shape>()->SetColour(_juices.at(size_t(color))._colour);
    slot.Find<Image>("Sign/Fruit")->SetPicture(_juices.at(size_t(color))._sign);
    slot.SetScale(1);
    slot.Show();
    _tube.colorsInTube.push_back(color);
}

void TubeController::RemoveColor()
{
    _tube.colorsInTube.pop_back();
    ColorObjects.at(size_t(_tube.currColors()))->Hide();
}

void TubeController::ShowSigns(bool shown)
{
    for (const Ref<Object>& slot : ColorObjects)
        slot->Find("Sign")->SetShown(shown);
}

}
