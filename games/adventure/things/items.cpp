#include "games/adventure/things/items.h"
#include "engine/motion/looks.h"
#include "engine/physics/body.h"
#include "engine/scene/needed.h"
#include "games/adventure/base/global_value.h"
#include "games/adventure/play/adventure_player.h"
#include "games/adventure/play/game_manager.h"
#include "games/adventure/play/menus.h"
#include "games/kit/chance.h"

namespace adventure {

COMPONENT(ItemType);
COMPONENT(EnemySpawnItem);

void Pickup::Collect()
{
    if (!IsShown() || !CanBeTaken())
        return;
    Give();
    PlaySound(_sound);
    Spawn(_effect, PlaceOf(*this));
    Destroy();
}

void ItemType::Init(bool useGravity, Point pushForce)
{
    _gravity = useGravity;
    if (pushForce != Point{})
        _forceSpawn = pushForce;
}

void ItemType::OnStart()
{
    _allowCollect = !_gravity;
    Get<Collider>()->SetTrigger(!_gravity);
    if (_gravity)
        Start(Drop());
    if (itemType == ItemKind::hearth)
        Every(0.1f, 0, [this] { Looks::SetOpacity(Owner(), IsOfNoUse() ? 0 : 1); });
}

Routine ItemType::Drop()
{
    const Ref<Body> body = &Owner().Add<Body>();
    body->SetTurnLocked(true);
    body->SetVelocity({Random::Number(-_forceSpawn._x, _forceSpawn._x), _forceSpawn._y});
    co_await Seconds(0.1f);
    co_await Until([body] { return body->Velocity()._y <= 0; });
    _allowCollect = true;
    Owner().DestroyAfter(_timeLiveAfterSpawned);
}

bool ItemType::IsOfNoUse() const
{
    return (itemType == ItemKind::hearth && Hero().Health == Hero().maxHealth) ||
           (itemType == ItemKind::turbo && Hero().HasTurbo());
}

bool ItemType::CanBeTaken() const { return _allowCollect && !(itemType == ItemKind::hearth && IsOfNoUse()); }

void ItemType::Give()
{
    switch (itemType) {
    case ItemKind::coin: *AdventureConstant::coins += _amount; return Menu_GUI::Instance().FlyCoinFrom(PlaceOf(*this));
    case ItemKind::bullet: return GameManager::Instance->AddBullet(_amount);
    case ItemKind::hearth: return Hero().GiveHealth(_amount);
    case ItemKind::turbo: return Hero().turboEffect();
    }
}

// ---- drops ----

static Ref<Object> AnyOf(const std::vector<Ref<Object>>& items)
{
    return items.empty() ? nullptr : GameKit::OneOf(items);
}

void EnemySpawnItem::DropOf(const Component& giver)
{
    if (EnemySpawnItem* spawner = giver.Get<EnemySpawnItem>())
        spawner->SpawnItem();
}

void EnemySpawnItem::Drop(const Ref<Object>& item) const
{
    const Object* dropped = Spawn(item, PlaceOf(*this) + _localOffset);
    if (ItemType* pickup = dropped ? dropped->Get<ItemType>() : nullptr)
        pickup->Init(true, _spawnForce);
}

void EnemySpawnItem::SpawnItem()
{
    for (int i = 0; _useSpawn && i < _spawnNumber; ++i) {
        const Ref<Object> item = Random::Chance(_chanceSpawn) ? AnyOf(_randomChanceItem) : nullptr;
        const ItemType* pickup = item ? item->Get<ItemType>() : nullptr;
        const Ref<Object> instead = _randomChanceItem.size() > 2 ? _randomChanceItem[2] : nullptr;
        Drop(pickup && pickup->IsOfNoUse() ? instead : item);
    }
    if (_useForceSpawnItem) {
        Spawn(_forceSpawnObj, PlaceOf(*this) + _localOffset);
        Drop(AnyOf(_forceSpawnRandomItem));
    }
    if (_useSpawn || _useForceSpawnItem)
        PlaySound(_sound);
}

// ---- the other pickups ----

/// One of a layout's three scrolls. It rewards a child only once.
class ScrollItem final : public Pickup, public IListener {
    void Give() override
    {
        GlobalValue::Scroll.Add(1);
        GlobalValue::SetScrollLevelAte(ID);
        Menu_GUI::Instance().ScrollCollectAnim(ID);
        *AdventureConstant::coins += _giveCoin;
        GlobalValue::SetSaveLives(GlobalValue::SaveLives() + _giveLive);
    }
    void IPlay() override
    {
        if (!GlobalValue::IsScrollLevelAte(ID))
            return;
        Menu_GUI::Instance().ScrollCollectAnim(ID);
        Destroy();
    }
    int ID = 1, _giveLive = 1, _giveCoin = 100;

    DESCRIBE(ScrollItem, Pickup, ID, _giveLive, _giveCoin)
};
COMPONENT(ScrollItem);

class KeyItem final : public Pickup {
    void Give() override { GameManager::Instance->SetHasKey(true); }

    DESCRIBE(KeyItem, Pickup)
};
COMPONENT(KeyItem);

class SpeedItem final : public Pickup {
    void Give() override { Hero().SpeedBoost(_mulSpeed, _time); }
    float _mulSpeed = 1.5f, _time = 10;

    DESCRIBE(SpeedItem, Pickup, _mulSpeed, _time)
};
COMPONENT(SpeedItem);

class ItemGodStar final : public Pickup {
    void Give() override { Hero().InitGodmode(); }

    DESCRIBE(ItemGodStar, Pickup)
};
COMPONENT(ItemGodStar);

/// Flies to the hero, the faster the longer the magnet has pulled.
class Star final : public Component {
public:
    int _pulls = 0;

private:
    void OnFrame() override
    {
        Owner().SetWorldPosition(Towards(PlaceOf(*this), Hero().Centre(), _speed * float(_pulls) * Time::Frame()));
    }
    float _speed = 2;

    DESCRIBE(Star, Component, _speed)
};
COMPONENT(Star);

/// The hero's magnet, a child of his object. It pulls in the coins around him.
class Magnet final : public Component {
public:
    void ActiveMagnet(float timeUse)
    {
        Stop(_working);
        _working = Start(Work(timeUse));
    }

private:
    Routine Work(float time)
    {
        _icon->Show();
        for (; time > 0; time -= Time::PhysicsStep) {
            for (const CastHit& hit : Physics::InCircle(PlaceOf(*this), _radius))
                if (hit._object->_name == Name("Coin"))
                    ++(hit._object->Get<Star>() ? *hit._object->Get<Star>() : hit._object->Add<Star>())._pulls;
            co_await PhysicsStep();
        }
        _icon->Hide();
    }
    Needed<Object> _icon;
    float _radius = 4;
    Ref<Job> _working;

    DESCRIBE(Magnet, Component, _icon, _radius)
};
COMPONENT(Magnet);

class MagnetItem final : public Pickup {
    void Give() override
    {
        if (Magnet* magnet = Hero().Owner().GetBelow<Magnet>())
            magnet->ActiveMagnet(_timeUse);
    }
    float _timeUse = 10;

    DESCRIBE(MagnetItem, Pickup, _timeUse)
};
COMPONENT(MagnetItem);

}
