#pragma once
#include "games/adventure/base/contract.h"

namespace adventure {

/// Base of everything that the hero can pick up.
class Pickup : public Component, public ICollectable {
public:
    void Collect() final;

protected:
    virtual bool CanBeTaken() const { return true; }
    virtual void Give() = 0;
    Clip _sound;
    Ref<Object> _effect;

    DESCRIBE(Pickup, Component, _sound, _effect)
};

enum class ItemKind { coin, bullet, hearth, turbo };
DESCRIBE_ENUM(ItemKind, coin, bullet, hearth, turbo)

/// Coins, darts, a heart or the turbo. An item that was dropped jumps up, falls, and disappears after a while.
class ItemType final : public Pickup {
public:
    void Init(bool useGravity, Point pushForce = {});
    bool IsOfNoUse() const; // true for a heart if the hero has all his hearts, and for the turbo if he has it already

    ItemKind itemType{};

private:
    void OnStart() override;
    bool CanBeTaken() const override;
    void Give() override;
    Routine Drop();

    int _amount = 1;
    bool _gravity = false, _allowCollect = false;
    float _timeLiveAfterSpawned = 6;
    Point _forceSpawn{-5, 5};

    DESCRIBE(ItemType, Pickup, itemType, _amount, _gravity, _timeLiveAfterSpawned, _forceSpawn)
};

/// Drops items when an enemy is beaten or a box is hit.
class EnemySpawnItem final : public Component {
public:
    void SpawnItem();
    static void DropOf(const Component& giver); // makes `giver`, an enemy or a box, drop its items, if it has any

private:
    void Drop(const Ref<Object>& item) const;

    bool _useSpawn = true, _useForceSpawnItem = true;
    int _spawnNumber = 1;
    float _chanceSpawn = 0.5f;
    /// The items from which one is chosen at random. If the hero can't use the chosen item now, the third item of this
    /// list is dropped instead. So the third item should always be useful, like a coin.
    std::vector<Ref<Object>> _randomChanceItem;
    std::vector<Ref<Object>> _forceSpawnRandomItem;
    Ref<Object> _forceSpawnObj;
    Clip _sound;
    Point _localOffset{0, 1}, _spawnForce{0, 3};

    DESCRIBE(EnemySpawnItem, Component, _useSpawn, _useForceSpawnItem, _spawnNumber, _chanceSpawn, _randomChanceItem,
             _forceSpawnRandomItem, _forceSpawnObj, _sound, _localOffset, _spawnForce, SpawnItem)
};

}
