#pragma once
#include "engine/physics/contact.h"
#include "games/wave_shooter/craft.h"

namespace wave_shooter {

struct ItemDrop {
    Ref<Object> _item;
    int _dropRate = 1; // an item with rate 2 is dropped twice as often as an item with rate 1
    DESCRIBE_RECORD(ItemDrop, _item, _dropRate)
};

/// An enemy. It flies towards the ship or from waypoint to waypoint, and rams the ship. Some enemies also shoot. When
/// an enemy is destroyed, the child gets points, and the enemy leaves items behind.
class SASEnemy final : public Craft, public HearsCollision, public HearsTrigger {
public:
    SASEnemy();
    void SetTargetTag(Name setValue);
    Routine PushBack(Ref<Object> pushObject, float pushDistance, float pushSpeed, float pushTime);
    void DropItems(int itemCount);

    void HearCollision(const Contact& contact) override;
    void HearTriggerEnter(const Contact& contact) override { HearCollision(contact); }

private:
    void OnStart() override;
    void OnFrame() override;
    void OnDeath() override;
    Object* HolderOfHits() const override { return Owner().Parent(); }
    void DrawWaypoint();
    bool Chase(Point goal); // returns false if the enemy stands still in this frame

    float _rotationTarget = 0; // the direction in which the enemy flies, in degrees
    bool _lookAtTarget = false;
    bool _chaseTarget = true;
    // The enemy begins to chase the ship (or a waypoint) when the distance is below _chaseRange._x. It gives up when
    // the distance is above _chaseRange._y.
    Point _chaseRange{100, 100};
    bool _randomWaypoint = false;
    float _waypointTime = 3;
    Rectangle _waypointArea{-8, -4, 8, 4};
    bool _oneHitMelee = false; // true: the enemy is destroyed when it rams the ship
    Ref<Object> _weapon;
    std::vector<ItemDrop> _itemDrops;
    Point _itemDropCount{1, 3};
    float _dropSpread = 0;
    int _score = 1000;

    Ref<Object> _enemyTarget;
    bool _isChasing = false, _isPushed = false;
    float _waypointTimeCount = 0;
    Point _currentWaypoint;

    DESCRIBE(SASEnemy, Craft, _rotationTarget, _lookAtTarget, _chaseTarget, _chaseRange, _randomWaypoint, _waypointTime,
             _waypointArea, _oneHitMelee, _weapon, _itemDrops, _itemDropCount, _dropSpread, _score, SetTargetTag,
             DropItems)
};

}
