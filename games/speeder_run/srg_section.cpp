#include "games/speeder_run/srg_section.h"
#include "engine/scene/numbers.h"
#include "games/kit/chance.h"
#include "games/speeder_run/srg_game_controller.h"
#include "games/speeder_run/srg_player.h"
#include <algorithm>

namespace speeder_run {

COMPONENT(SRGSection);
COMPONENT(SRGBlock);
COMPONENT(SRGItemSpawner);

void SRGSection::OnCreate()
{
    const int count = int(_walls.size());
    for (int i = 0; i < std::min(_hiddenWalls, count); ++i) {
        std::swap(_walls.at(size_t(i)), _walls.at(size_t(Random::Whole(i, count))));
        _walls.at(size_t(i))->Hide();
    }
    Owner().SetAngle(float(Round(GameKit::Within(_randomRotation))));
}

void SRGBlock::HearTriggerEnter(const Contact& contact)
{
    const bool isPlayer = contact._object && contact._object->Get<SRGPlayer>();
    if (_isTouched || (contact._tag != _touchTargetTag && !isPlayer))
        return;
    _isTouched = true;
    for (const GameKit::TouchFunction& function : _touchFunctions)
        function.Call(Owner(), contact._object.Get());
    if (_pickupEffect)
        CopyTo(*_pickupEffect, &Owner().GetAbove<SRGGameController>()->Owner(), Owner().WorldPosition());
    AudioController::Current().PlayCoinCollected();
    if (_destroyOnTouch)
        Destroy();
}

void SRGItemSpawner::OnFrame()
{
    constexpr float Near = 50;
    if (Owner().Parent()->WorldPosition()._z - Owner().GetAbove<SRGGameController>()->Rig().Position()._z >= Near)
        return;
    CopyTo(*_itemToSpawn, &Owner(), {});
    SwitchOn(false);
}

}
