#pragma once
#include "engine/physics/body.h"
#include "games/adventure/base/contract.h"

namespace adventure {

/// The health bar that appears above an enemy for a moment after each hit. It isn't mirrored when the enemy turns
/// round.
class HealthBarEnemyNew final : public Component {
public:
    /// Copies the original, and puts the copy above the enemy. Returns null if there is no original.
    static HealthBarEnemyNew* MakeFor(const Component& enemy, const Ref<Object>& original, Point offset);
    void Init(Object& target, Point offset);
    void UpdateValue(float fraction); // at 0 the bar disappears
    void HideBar();

private:
    void OnCreate() override;
    void OnLateFrame() override;

    Ref<Object> _healthBar; // this object's width shows how much health is left
    float _showTime = 1, _hideSpeed = 0.5f;
    Point _offset;

    DESCRIBE(HealthBarEnemyNew, Component, _healthBar, _showTime, _hideSpeed, HideBar)
};

enum class CheckTargetType { LookAHead, Circle, Box };
DESCRIBE_ENUM(CheckTargetType, LookAHead, Circle, Box)

/// Lets an enemy see. It finds targets in a circle, in a box, or on several lines that spread out ahead of the enemy.
class CheckTargetHelper final : public Component {
public:
    Object* CheckTarget(int dir = 1) const; // returns null if it finds none; dir: 1 looks right, -1 left
    bool CheckTargetManual(int dir) const { return LookAhead(dir); }

private:
    Point Eye() const;
    Object* LookAhead(int dir) const;

    CheckTargetType _checkTargetType{};
    LayerMask _targetLayer;
    Ref<Object> _checkPoint; // where the enemy looks from; if empty, its own position
    float _detectDistance = 5, _width = 5, _radius = 3;
    int _numberLineCheck = 5;
    Point _circleOffset, _size{5, 2}, _boxOffset;

    DESCRIBE(CheckTargetHelper, Component, _checkTargetType, _targetLayer, _checkPoint, _detectDistance, _width,
             _radius, _numberLineCheck, _circleOffset, _size, _boxOffset)
};

/// Shakes an object, less with every frame, and then puts it back as it was.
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

bool IsHeroPlaying(); // also false if there is no hero
bool IsHostPaused();
void PlaySoundNear(const Component& source, const Clip& clip); // plays nothing if the hero is far from `source`
void PlayAnyOf(const std::vector<Clip>& clips);
void HoldPose(const Component& animated, bool isHeld);
/// Damages the first object that it finds on these layers in the circle, and no other. Returns false if it has hurt
/// nothing.
bool HurtInCircle(Point middle, float radius, LayerMask layers, int damage, Object& instigator);

inline constexpr float KickTime = 0.02f; // how long the force of a kick acts, in seconds
/// Pushes a body once, as if `force` had acted on it for KickTime.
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
