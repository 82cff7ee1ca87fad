#pragma once
#include "engine/physics/body.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// The health bar, which floats above an enemy for a moment after each hit. It is never mirrored when the enemy turns.
class HealthBarEnemyNew final : public Component {
public:
    /// Returns null if there is no original to copy.
    static HealthBarEnemyNew* MakeFor(const Component& enemy, const Ref<Object>& original, Point offset);
    void Init(Object& target, Point offset);
    void UpdateValue(float fraction); // at 0 the bar disappears
    void HideBar();

private:
    void OnCreate() override;
    void OnLateFrame() override;

    Ref<Object> _healthBar; // its width shows the health
    float _showTime = 1, _hideSpeed = 0.5f;
    Point _offset;

    DESCRIBE(HealthBarEnemyNew, Component, _healthBar, _showTime, _hideSpeed, HideBar)
};

enum class CheckTargetType { LookAHead, Circle, Box };
DESCRIBE_ENUM(CheckTargetType, LookAHead, Circle, Box)

/// Lets an enemy see: finds targets on a fan of lines ahead of it, in a circle or in a box.
class CheckTargetHelper final : public Component {
public:
    Object* CheckTarget(int dir = 1) const; // 1: to the right
    bool CheckTargetManual(int dir) const { return LookAhead(dir); }

private:
    Point Eye() const;
    Object* LookAhead(int dir) const;

    CheckTargetType _checkTargetType{};
    LayerMask _targetLayer;
    Ref<Object> _checkPoint; // if none, its own place
    float _detectDistance = 5, _width = 5, _radius = 3;
    int _numberLineCheck = 5;
    Point _circleOffset, _size{5, 2}, _boxOffset;

    DESCRIBE(CheckTargetHelper, Component, _checkTargetType, _targetLayer, _checkPoint, _detectDistance, _width,
             _radius, _numberLineCheck, _circleOffset, _size, _boxOffset)
};

/// Makes an object tremble, less with every frame, and leaves it as it was.
class ShakingHelper final : public Component {
public:
    void DoShake(bool isLoop);
    void StopShake();
    bool IsShaking() const { return bool(_shaking); }

private:
    void OnStart() override;
    void OnDisable() override { StopShake(); }
    Routine Shake(bool isLoop);
    Object& Shaken() const { return _target ? *_target : Owner(); }
    void PutBack() const;

    bool _playOnStart = false;
    Clip _sound;
    float _shakeDecay = 0.02f, _shakeIntensity = 0.2f, _wide = 0.2f;
    Ref<Object> _target;
    Point3 _originalPos;
    Turn _originalRot;
    Ref<Job> _shaking;

    DESCRIBE(ShakingHelper, Component, _playOnStart, _sound, _shakeDecay, _shakeIntensity, _wide, _target, DoShake,
             StopShake)
};

bool IsHeroPlaying(); // false also if there is no hero
bool IsHostPaused();
void PlaySoundNear(const Component& source, const Clip& clip); // only if the hero is near enough to see the source
void PlayAnyOf(const std::vector<Clip>& clips);
void HoldPose(const Component& animated, bool isHeld);
/// Hurts one target at most.
bool HurtInCircle(Point middle, float radius, LayerMask layers, int damage, Object& instigator);

/// Kick applies a force for this many seconds, however long a physics step is.
inline constexpr float KickTime = 0.02f;
void Kick(Body& body, Point force);

enum class BulletFeature { Normal, Explosion, Shocking };

struct ICanFreeze {
    virtual void Freeze(Object* instigator) = 0;
};
struct ICanBurn {
    virtual void Burning(float damage, Object* instigator) = 0;
};
struct ICanShock {
    virtual void Shoking(float damage, Object* instigator) = 0;
};

}
