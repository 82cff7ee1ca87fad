#include "games/kit/meters.h"
#include "engine/draw/effects/particles.h"
#include "engine/motion/tween.h"
#include "engine/scene/data.h"

COMPONENT(Tally);
COMPONENT(Hearts);

void Tally::SetValue(int value)
{
    if (_value && value > *_value)
        Tween::Punch(Owner());
    _value = value;
    _number->SetNumber(value);
}

void Tally::FlyFrom(Point screen)
{
    Object& flying = Copy(*_picture, &Owner());
    flying.SetWorldPosition(screen);
    Tween::Follow(flying, *_picture, 0.55f).Ease(Ease::BackIn);
    flying.DestroyAfter(0.55f);
}

void Hearts::SetHearts(int left, int most)
{
    for (int i = 0; i < int(_places.size()); ++i) {
        _places.at(i)->SetShown(i < most);
        Object& full = *_places.at(i)->Find("Full");
        if (full.IsShown() && i >= left)
            Tween::Punch(*_places.at(i), 0.4f);
        full.SetShown(i < left);
    }
}

void Burst(std::string_view effect, const Object& at, float size)
{
    constexpr float FigureOnACanvas = 150;
    const Object* packed = Packed("Games/Kit/Effects/" + std::string(effect));
    if (!packed)
        return;
    // The effect isn't a child object of `at`, because `at` may be destroyed before the effect ends.
    Object& burst = CopyTo(*packed, at.Parent(), at.Position());
    burst.SetScale(at.HasRect() ? size * FigureOnACanvas : size);
    Particles& particles = *burst.Get<Particles>();
    particles.Clear();          // it began before it had its size
    particles._inWorld = false; // speed and gravity take the scale too
    particles.Play();
}

std::string TwoDigits(float seconds)
{
    const int whole = std::max(int(seconds + 0.5f), 0);
    return (whole < 10 ? "0" : "") + std::to_string(whole);
}
