#include "games/adventure/bosses/boss_1_attack_order.h"
#include "engine/scene/tried.h"
#include "games/adventure/play/game_manager.h"
#include "games/kit/chance.h"

namespace adventure {

COMPONENT(Boss1AttackOrder);

void Boss1AttackOrder::Play()
{
    Stop(AttackCoWork);
    if (!attackOrders.empty())
        AttackCoWork = Start(AttackCo());
}

Routine Boss1AttackOrder::AttackCo()
{
    for (;; current = (current + 1) % attackOrders.size()) {
        const AttackOrder order = attackOrders.at(current);
        co_await Seconds(Random::Number(order.delayMin, order.delayMax));
        co_await Until([boss = BossTarget] {
            return boss && boss->isPlayerInRange && !boss->isMeleeAttacking && !boss->isDead &&
                   GameManager::IsPlaying();
        });
        if (!order.attackRandomList.empty())
            co_await Tried(Launch(GameKit::OneOf(order.attackRandomList)));
    }
}

Routine Boss1AttackOrder::Launch(Attacks attack)
{
    const Ref<BOSS_1> boss = BossTarget;
    switch (attack) {
    case Attacks::None: co_return;
    case Attacks::Disappear: boss->DisappearShowAction(); break;
    case Attacks::ThrowStone: boss->ThrowStoneCoAction(); break;
    case Attacks::SpeedAttack: boss->SpeedAttackCoAction(); break;
    case Attacks::SuperAttack: boss->SuperAttackCoAction(); break;
    case Attacks::FallingObjAttack: boss->FallingObjectAttackCoAction(); break;
    case Attacks::FlyingAttack: boss->FlyingAttackCoAction(false, false); break;
    case Attacks::FlyingThrow: boss->FlyingAttackCoAction(true, false); break;
    case Attacks::FlyingSpreadBullet: boss->FlyingAttackCoAction(false, true); break;
    case Attacks::TornadoAttack: boss->TORNADOAttackCoAction(); break;
    case Attacks::Boomerang: boss->BoomerangAttackCoAction(); break;
    }
    co_await Seconds(attack == Attacks::ThrowStone ? 1 : 0); // the boss has no flag that tells when a throw is over
    co_await Until([boss] { return !boss || !(boss->isDoingOtherAttacking() || boss->isAttackSpeed); });
}

}
