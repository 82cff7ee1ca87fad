#pragma once
#include "games/adventure/bosses/boss_1.h"

namespace adventure {

enum class Attacks {
    None,
    Disappear,
    ThrowStone,
    SpeedAttack,
    SuperAttack,
    FallingObjAttack,
    FlyingAttack,
    FlyingThrow,
    FlyingSpreadBullet,
    TornadoAttack,
    Boomerang
};
DESCRIBE_ENUM(Attacks, None, Disappear, ThrowStone, SpeedAttack, SuperAttack, FallingObjAttack, FlyingAttack,
              FlyingThrow, FlyingSpreadBullet, TornadoAttack, Boomerang)

/// A pause, and then one of these attacks at random.
struct AttackOrder {
    float delayMin = 1, delayMax = 2;
    std::vector<Attacks> attackRandomList;
    DESCRIBE_RECORD(AttackOrder, delayMin, delayMax, attackRandomList)
};

/// Goes through its attack orders again and again: starts an attack of the dragon, and waits until it ends.
class Boss1AttackOrder final : public Component {
public:
    void Play();                    // a second call starts again with the current order's pause
    Routine Launch(Attacks attack); // ends with the attack

    std::vector<AttackOrder> attackOrders;
    size_t current = 0;

private:
    void OnEnable() override { BossTarget = BossTarget ? BossTarget.Get() : Get<BOSS_1>(); }
    Routine AttackCo();

    Ref<BOSS_1> BossTarget;
    Ref<Job> AttackCoWork;

    DESCRIBE(Boss1AttackOrder, Component, attackOrders, BossTarget, Play)
};

}
