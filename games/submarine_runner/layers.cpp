#include "games/submarine_runner/layers.h"
#include "engine/draw/effects/particles.h"
#include "games/kit/chance.h"
#include <cmath>

namespace submarine_runner {

COMPONENT(ScrollingLayer);
COMPONENT(MovingLayer);
COMPONENT(PowerupLayer);
COMPONENT(TorpedoLayer);
COMPONENT(ParticleLayer);
COMPONENT(Powerup);
COMPONENT(TorpedoIndicator);

static void SetX(Object& object, float x) { object.SetPosition({x, object.Position()._y, object.Position()._z}); }
static void SetY(Object& object, float y) { object.SetPosition({object.Position()._x, y, object.Position()._z}); }

static Object* FirstHidden(const Object& container, Name name = {})
{
    for (size_t i = 0; i < container.ChildCount(); ++i)
        if (Object& child = container.Child(i); !child.IsOn() && (name == Name() || child._name == name))
            return &child;
    return nullptr;
}

static void HideChildren(const Object& container)
{
    for (size_t i = 0; i < container.ChildCount(); ++i)
        container.Child(i).Hide();
}

void ScrollingLayer::OnFrame()
{
    if (!IsMoving())
        return;
    _offset = std::fmod(_offset + Step(), 1.0f);
    _mainRenderer->SetOffset({_offset, 0});
}

// ---- pieces ----

void MovingLayer::OnCreate()
{
    for (size_t i = 0; i < _container->ChildCount(); ++i)
        _inactive.push_back(&_container->Child(i));
    if (_generateInMiddle)
        SpawnElement(true);
}

void MovingLayer::StartGenerating()
{
    Layer::StartGenerating();
    Start(Generator());
}

Routine MovingLayer::Generator()
{
    co_await Until([] { return IsTutorialDone(); });
    co_await During(_delayBeforeFirst);
    for (;;) {
        SpawnElement(false);
        for (float passed = 0; passed < _spawningRate; passed += _paused ? 0 : Time::Frame() * _speedMultiplier)
            co_await NextFrame();
    }
}

Object* MovingLayer::TakeAnyIdle() { return _inactive.empty() ? nullptr : GameKit::OneOf(_inactive).Get(); }

void MovingLayer::SpawnElement(bool inMiddle)
{
    Object* piece = TakeAnyIdle();
    if (!piece)
        return;
    Launch(*piece, piece->Position()._y);
    if (inMiddle)
        SetX(*piece, 0);
}

void MovingLayer::Launch(Object& piece, float height)
{
    std::erase(_inactive, Ref<Object>(&piece));
    _activeElements.push_back(&piece);
    piece.SetPosition({_startAt, height, 0});
    SetPresent(piece, true);
    piece.Show();
}

void MovingLayer::OnFrame()
{
    if (!IsMoving())
        return;
    bool hasOneLeft = false;
    for (const Ref<Object>& piece : _activeElements) {
        SetX(*piece, piece->Position()._x - Step());
        hasOneLeft |= piece->Position()._x < _resetAt;
    }
    if (hasOneLeft)
        RemoveElement(*_activeElements.at(0));
}

void MovingLayer::RemoveElement(Object& piece)
{
    piece.Hide();
    for (size_t i = 0; _childCheck && i < piece.ChildCount(); ++i)
        SetPresent(piece.Child(i), true);
    SetX(piece, _startAt);
    std::erase(_activeElements, Ref<Object>(&piece));
    _inactive.push_back(&piece);
}

void MovingLayer::Reset()
{
    Layer::Reset();
    StopAll();
    while (!_activeElements.empty())
        RemoveElement(*_activeElements.at(0));
    if (_generateInMiddle)
        SpawnElement(true);
}

void PowerupLayer::SpawnElement(bool)
{
    if (Object* pickup = _canSpawn ? TakeAnyIdle() : nullptr)
        Launch(*pickup, Random::Number(_maxDepth, _minDepth));
}

// ---- torpedoes ----

void TorpedoLayer::SpawnElement(bool)
{
    for (int left = _canSpawn ? Random::Whole(_minTorpedoes, _maxTorpedoes + 1) : 0; left > 0; --left)
        if (Object* indicator = FirstHidden(*_indicatorContainer))
            Start(WarnAndLaunch(indicator, Random::Number(_minPosY, _maxPosY)));
}

Routine TorpedoLayer::WarnAndLaunch(Ref<Object> indicator, float height)
{
    SetY(*indicator, height);
    indicator->Show();
    co_await During(_indicatorTime);
    indicator->Hide();
    if (!_inactive.empty())
        Launch(*_inactive.at(0), height);
}

void TorpedoLayer::Reset()
{
    HideChildren(*_indicatorContainer);
    MovingLayer::Reset();
}

// ---- effects ----

Routine ParticleLayer::PlayParticle(Ref<Object> kind, Point position)
{
    Ref<Object> effect = FirstHidden(*_container, kind->_name);
    if (!effect)
        effect = &Copy(*kind, _container.Get());
    effect->SetWorldPosition(position);
    effect->Show();
    effect->Get<Particles>()->Play();
    co_await During(2);
    effect->Get<Particles>()->Clear();
    effect->Hide();
}

void ParticleLayer::OnFrame()
{
    for (size_t i = 0; i < _container->ChildCount(); ++i)
        if (Object& effect = _container->Child(i); effect.IsOn())
            SetX(effect, effect.Position()._x - Step());
}

void ParticleLayer::Reset()
{
    Layer::Reset();
    StopAll();
    HideChildren(*_container);
}

void Bobbing::OnEnable()
{
    _originalPos = Owner().Position()._y;
    _paused = false;
}

void Bobbing::Bob(float speed, float distance)
{
    if (!_paused)
        SetY(Owner(), _originalPos + float(std::sin(Time::Now() * speed) + 1) * distance / 2);
}

}
