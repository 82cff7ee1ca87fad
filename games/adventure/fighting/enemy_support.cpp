#include "games/adventure/fighting/enemy_support.h"
#include "engine/motion/looks.h"
#include "games/adventure/base/fades.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/host/ui_controller.h"
#include "games/kit/chance.h"
#include <algorithm>
#include <cmath>

namespace adventure {

COMPONENT(HealthBarEnemyNew);
COMPONENT(CheckTargetHelper);
COMPONENT(ShakingHelper);

bool IsHeroPlaying() { return GameManager::Instance && GameManager::Instance->Player && Hero().isPlaying; }
bool IsHostPaused() { return UIController::_uiController && UIController::_uiController->IsPause; }

void PlaySoundNear(const Component& source, const Clip& clip)
{
    if (IsHeroPlaying() && DistanceToHero(source) < 10)
        PlaySound(clip);
}

void PlayAnyOf(const std::vector<Clip>& clips)
{
    if (!clips.empty())
        PlaySound(GameKit::OneOf(clips));
}

void HoldPose(const Component& animated, bool isHeld)
{
    if (Animator* animator = animated.Get<Animator>())
        animator->SetSpeed(isHeld ? 0 : 1);
}

bool HurtInCircle(Point middle, float radius, LayerMask layers, int damage, Object& instigator)
{
    const CastHits hits = Physics::InCircle(middle, radius, {layers});
    return !hits.empty() && Hurt(*hits[0]._object, damage, &instigator, {}, hits[0]._point);
}

void Kick(Body& body, Point force) { body.SetVelocity(body.Velocity() + force * KickTime / body.Mass()); }

// ---- the bar ----

HealthBarEnemyNew* HealthBarEnemyNew::MakeFor(const Component& enemy, const Ref<Object>& original, Point offset)
{
    Object* made = Spawn(original, PlaceOf(enemy) + offset);
    HealthBarEnemyNew* bar = made ? made->Get<HealthBarEnemyNew>() : nullptr;
    if (bar)
        bar->Init(enemy.Owner(), offset);
    return bar;
}

void HealthBarEnemyNew::OnCreate()
{
    _healthBar->SetScale(1);
    Looks::SetOpacity(Owner(), 0.0f);
}

void HealthBarEnemyNew::Init(Object& target, Point offset)
{
    Owner().SetParent(&target, Keep::Local);
    _offset = offset;
    OnLateFrame();
}

void HealthBarEnemyNew::OnLateFrame()
{
    const Matrix& target = Owner().Parent()->WorldMatrix();
    if (target._x._x == 0 || target._y._y == 0)
        return;
    const Point undone{1 / target._x._x, 1 / target._y._y};
    Owner().SetPosition(_offset * undone);
    Owner().SetScale(Point3{undone._x, undone._y, 1});
}

void HealthBarEnemyNew::UpdateValue(float fraction)
{
    if (fraction <= 0)
        return Destroy();
    StopAll();
    Looks::SetOpacity(Owner(), 1.0f);
    _healthBar->SetScale(Point3{std::min(fraction, 1.0f), 1, 1});
    After(_showTime, [this] { HideBar(); });
}

void HealthBarEnemyNew::HideBar()
{
    if (IsShown())
        Start(FadeCurves::Fade(&Owner(), _hideSpeed, 0.0f));
}

// ---- how enemies see ----

Point CheckTargetHelper::Eye() const { return _checkPoint ? _checkPoint->WorldPosition().Flat() : PlaceOf(*this); }

Object* CheckTargetHelper::CheckTarget(int dir) const
{
    if (_checkTargetType == CheckTargetType::LookAHead)
        return LookAhead(dir);
    const auto ahead = [&](Point offset) { return Eye() + Point{std::abs(offset._x) * float(dir), offset._y}; };
    const CastHits hits = _checkTargetType == CheckTargetType::Box
                              ? Physics::InBox(ahead(_boxOffset), _size, 0, {_targetLayer})
                              : Physics::InCircle(ahead(_circleOffset), _radius, {_targetLayer});
    return hits.empty() ? nullptr : hits[0]._object;
}

Object* CheckTargetHelper::LookAhead(int dir) const
{
    const Point eye = Eye(), top = eye + Point{dir == 1 ? _detectDistance : -_detectDistance, _width / 2};
    for (int line = _numberLineCheck; line >= 0; --line) { // the lowest line that hits something counts
        const float down = _width * float(line) / float(std::max(_numberLineCheck, 1));
        if (const CastHit hit = Physics::Line(eye, top - Point{0, down}, {_targetLayer}))
            return hit._object;
    }
    return nullptr;
}

// ---- trembling ----

void ShakingHelper::OnStart()
{
    if (_playOnStart)
        DoShake(false);
}

void ShakingHelper::DoShake(bool isLoop)
{
    if (IsShaking() || !IsShown())
        return;
    PlaySound(_sound);
    _originalPos = Shaken().Position();
    _originalRot = Shaken().Rotation();
    _shaking = Start(Shake(isLoop));
}

Routine ShakingHelper::Shake(bool isLoop)
{
    constexpr float DegreesAUnit = 115;
    do {
        for (int frame = 0; frame == 0 || _shakeIntensity - float(frame) * _shakeDecay > 1e-4f; ++frame) {
            const float intensity = _shakeIntensity - float(frame) * _shakeDecay;
            Shaken().SetPosition(_originalPos + Point3(Random::InDisc(intensity)));
            Shaken().SetRotation(_originalRot *
                                 TurnAround({0, 0, 1}, Random::Number(-1, 1) * intensity * _wide * DegreesAUnit));
            co_await NextFrame();
        }
    } while (isLoop);
    PutBack();
}

void ShakingHelper::StopShake()
{
    if (!IsShaking())
        return;
    Stop(_shaking);
    _shaking = nullptr;
    PutBack();
}

void ShakingHelper::PutBack() const
{
    Shaken().SetPosition(_originalPos);
    Shaken().SetRotation(_originalRot);
}

}
