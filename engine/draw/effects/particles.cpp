#include "particles.h"
#include "engine/scene/random.h"
#include "engine/scene/time.h"
#include <algorithm>
#include <cmath>

namespace engine {

COMPONENT(Particles);

static float Drawn(const Span& span) { return Random::Number(span._from, span._to); }

// ---- playing ----

template <class F>
void Particles::WithAllBelow(F&& act)
{
    const auto visit = [&](auto& self, Object& object) -> void {
        if (auto effect = object.Get<Particles>())
            act(*effect);
        for (size_t i = 0; i < object.ChildCount(); ++i)
            self(self, object.Child(i));
    };
    visit(visit, Owner());
}

void Particles::Play()
{
    WithAllBelow([](Particles& effect) {
        effect._isPaused = false;
        if (effect._isPlaying)
            return;
        effect._isPlaying = true;
        effect._time = effect._due = 0;
        effect.Emit(effect._burst);
    });
}
void Particles::Stop()
{
    WithAllBelow([](Particles& effect) { effect._isPlaying = false; });
}
void Particles::Clear()
{
    WithAllBelow([](Particles& effect) {
        effect._isPlaying = false;
        effect._flying.clear();
        effect.Redraw();
    });
}
void Particles::Pause()
{
    WithAllBelow([](Particles& effect) { effect._isPaused = true; });
}

void Particles::OnEnable()
{
    _flying.clear();
    _isPlaying = false;
    Redraw();
    if (_plays)
        Play();
}

void Particles::SetColour(Colour colour)
{
    _colours.assign(1, colour);
    Redraw();
}

// ---- flying ----

/// A random direction of length 1, in the object's own space.
Point3 Particles::DrawWay() const
{
    if (!_cone)
        return DirectionOf(_direction + Random::Number(-_spread, _spread) / 2);
    const Point ahead = DirectionOf(_direction), round = DirectionOf(Random::Number(0.0f, 360.0f));
    // All directions in the cone are equally likely.
    const float along = Random::Number(DirectionOf(std::min(_spread, 360.0f) / 2)._x, 1.0f);
    const Point3 aside{-ahead._y * round._x, ahead._x * round._x, round._y};
    return Point3(ahead) * along + aside * std::sqrt(1 - along * along);
}

void Particles::Emit(int count)
{
    const Matrix& place = Owner().WorldMatrix();
    const float scale = _inWorld ? Length(place._x) : 1;
    for (; count > 0 && int(_flying.size()) < _most; --count) {
        Point3 start = Random::InDisc(_radius);
        start += {Random::Number(-_area._x, _area._x) / 2, Random::Number(-_area._y, _area._y) / 2,
                  _depth > 0 ? Random::Number(-_depth, _depth) / 2 : 0};
        const Point3 way = DrawWay() * Drawn(_speed);
        Particle made{start, way, {}, 0, std::max(Drawn(_life), 1e-3f), Drawn(_size), Drawn(_angle), Drawn(_spin), 0};
        if (_inWorld) {
            made._at = place * made._at;
            made._speed = place.Turned(way);
            made._size *= scale;
        }
        if (!_colours.empty())
            made._colour = _colours[Random::Whole(0, int(_colours.size()))];
        made._picture = _pictures.empty() ? 0 : Random::Whole(0, int(_pictures.size()));
        _flying.push_back(made);
    }
    Redraw();
}

void Particles::Send(float passed)
{
    _due += _rate * passed;
    const int count = int(_due);
    _due -= count;
    Emit(count);
    _time += passed;
    if (_time < _seconds)
        return;
    _time = std::fmod(_time, std::max(_seconds, 1e-3f));
    if (_loops)
        Emit(_burst);
    else
        _isPlaying = false;
}

void Particles::OnFrame()
{
    const float passed = Owner().UsesRealTime() ? Time::UnscaledFrame() : Time::Frame();
    if (_isPaused || passed == 0 || !IsPlaying())
        return;
    const float slower = std::exp(-_drag * passed);
    const Point3 down{0, -_gravity * passed, 0}, fall = _inWorld ? down : Back(Owner().WorldRotation()) * down;
    for (Particle& p : _flying) {
        p._age += passed;
        p._speed = p._speed * slower + fall;
        p._at += p._speed * passed;
        p._angle += p._spin * passed;
    }
    std::erase_if(_flying, [](const Particle& p) { return p._age >= p._life; });
    if (_isPlaying)
        Send(passed);
    Redraw();
    if (_ends && !IsPlaying())
        Owner().Destroy();
}

// ---- drawing ----

Colour Particles::FadingAt(float part) const
{
    if (_fading.empty())
        return {1, 1, 1, Clamp((1 - part) * 4, 0, 1)};
    const auto at = [](const ColourKey& key) { return std::min(key._at, 1.0f); };
    size_t next = 0;
    while (next < _fading.size() && at(_fading[next]) <= part)
        ++next;
    if (next == 0 || next == _fading.size())
        return _fading[next ? next - 1 : 0]._colour;
    const ColourKey &before = _fading[next - 1], &after = _fading[next];
    return Lerp(before._colour, after._colour, (part - at(before)) / std::max(at(after) - at(before), 1e-6f));
}

void Particles::Draw(Painter& painter)
{
    painter.FaceCamera(true);
    const bool grows = _growing.At(0) != 0 || _growing.At(0.5f) != 0 || _growing.At(1) != 0;
    for (const Particle& p : _flying) {
        const float part = p._age / p._life;
        const Colour fading = FadingAt(part);
        const Colour colour{p._colour._r * fading._r, p._colour._g * fading._g, p._colour._b * fading._b,
                            p._colour._a * fading._a};
        const float half = p._size * (grows ? _growing.At(part) : 1) / 2;
        const Point right = DirectionOf(p._angle) * half, up{-right._y, right._x};
        if (_shape == ParticleShape::Picture && !_pictures.empty()) {
            painter.Picture(p._at, right, up, Texture::Of(_pictures[p._picture]), colour);
            continue;
        }
        Look look{colour, colour};
        look._oval = _shape != ParticleShape::Square;
        look._softness = _shape == ParticleShape::SoftBall ? half * 0.8f : 0;
        painter.Shape(p._at, right, up, look);
    }
}

}
