#pragma once
#include "engine/physics/contact.h"
#include "engine/scene/needed.h"
#include "games/kit/touch_function.h"

namespace speeder_run {

/// A ring of walls, of which some are left out.
class SRGSection final : public Component {
    void OnCreate() override;
    std::vector<Ref<Object>> _walls;
    int _hiddenWalls = 7;
    Point _randomRotation{0, 360};

    DESCRIBE(SRGSection, Component, _walls, _hiddenWalls, _randomRotation)
};

/// Calls functions when the glider touches this object's trigger for the first time.
class SRGBlock final : public Component, public HearsTrigger {
public:
    void HearTriggerEnter(const Contact& contact) override;

private:
    Name _touchTargetTag = "Player";
    std::vector<GameKit::TouchFunction> _touchFunctions;
    Ref<Object> _pickupEffect;
    bool _destroyOnTouch = false;
    bool _isTouched = false;

    DESCRIBE(SRGBlock, Component, _touchTargetTag, _touchFunctions, _pickupEffect, _destroyOnTouch)
};

/// A place in a section where an item appears when the glider comes near.
class SRGItemSpawner final : public Component {
    void OnFrame() override;
    Needed<Object> _itemToSpawn;

    DESCRIBE(SRGItemSpawner, Component, _itemToSpawn)
};

}
