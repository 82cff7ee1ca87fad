#pragma once
#include "engine/core.h"
#include "engine/scene/needed.h"

namespace engine {
class Particles;
}

namespace speeder_run {

/// The glider, with its shield and its slow motion.
class SRGPlayer final : public Component {
public:
    void Die();
    void Live() { _isDead = false; }
    void Shield(float seconds) { _shieldDuration = seconds > _shieldDuration ? seconds : _shieldDuration; }
    // Halves the speed of the game. `seconds` is game time: at half speed, 3 seconds take 6 real seconds.
    void Slowmotion(float seconds);

private:
    void OnFrame() override;

    Needed<Object> _deathEffect;
    Needed<Particles> _shieldEffect;
    Needed<Object> _shieldBubble; // shrinks in the last seconds
    float _shieldDuration = 0, _slowmotionDuration = 0;
    bool _isDead = false;

    DESCRIBE(SRGPlayer, Component, _deathEffect, _shieldEffect, _shieldBubble, _shieldDuration, Die, Live, Shield,
             Slowmotion)
};

}
