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

/// A pause of delayMin to delayMax seconds, and then one attack from the list, chosen at random.
struct AttackOrder {
    float delayMin = 1, delayMax = 2;
    std::vector<Attacks> attackRandomList;
    DESCRIBE_RECORD(AttackOrder, delayMin, delayMax, attackRandomList)
};

/// Makes the dragon attack. It goes through its list of attack orders again and again. For each one it starts an
/// attack, and waits until that attack has ended.
class Boss1AttackOrder final : public Component {
public:
    void Play();                    // starts or restarts the attacks, beginning with attackOrders[current]
    Routine Launch(Attacks attack); // starts the attack; the routine ends when the attack does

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
