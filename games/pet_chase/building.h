#pragma once
#include "engine/draw/effects/particles.h"
#include "engine/motion/animator.h"
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "games/kit/leading_hand.h"

namespace pet_chase {

/// A spot on the road where the child can place an item that helps the pets: a bridge, a barrier or a railway switch.
/// Each spot takes only one of these kinds.
class BuildTargetPoint_petchase final : public Component {
public:
    void AssignItem(Object& item);
    void TryRemoveItem();
    bool HasItem() const { return bool(_item); }

    int buildItemIndex = 0;

private:
    Event<> _assignItemEvent;
    Needed<Object> _sign; // shown while the spot is free
    Ref<Object> _item;

    DESCRIBE(BuildTargetPoint_petchase, Component, buildItemIndex, _assignItemEvent, _sign)
};

/// Stops the road, the pets and the metre count while the child places an item. Cars and trains drive on.
class PauseManager_petchase final : public Component {
public:
    void PauseAll(bool pause);

private:
    Ref<Animator> _dog, _cat;
    std::vector<Ref<Particles>> _particles;

    DESCRIBE(PauseManager_petchase, Component, _dog, _cat, _particles)
};

struct Item {
    Ref<Object> buildItem;
    Point3 arrowOffset;
    DESCRIBE_RECORD(Item, buildItem, arrowOffset)
};

/// Lets the child drag an item from the toolbar to a spot on the road.
class BuildManager_petchase final : public Component {
public:
    // Called when the child presses a tool: makes the item, which then follows the finger.
    void BuildItem(int buildIndex);

private:
    void OnLateFrame() override;
    void FollowFinger();
    void Release();
    bool Takes(const BuildTargetPoint_petchase& spot) const;

    std::vector<Item> _buildItems;
    LayerMask _layerMask;
    float _snapSize = 1, _acceptRange = 3;
    Needed<Graphic> _arrows;
    Colour _validColor, _invalidColor;
    Clip _plopSound, _buttonSound;
    Ref<Object> _currentItem;
    int _currentItemIndex = 0;
    Point3 _lastPos;

    DESCRIBE(BuildManager_petchase, Component, _buildItems, _layerMask, _snapSize, _acceptRange, _arrows, _validColor,
             _invalidColor, _plopSound, _buttonSound, BuildItem)
};

/// Shows at the beginning of each run how to place an item. A hand moves from the right item in the toolbar to the
/// nearest free spot. Once the child has placed an item, the hand is gone.
class WayToSpot final : public Component {
    void OnLateFrame() override;
    const BuildTargetPoint_petchase* NearestAhead() const;

    std::vector<Ref<Object>> _tools;
    Ref<LeadingHand> _way;

    DESCRIBE(WayToSpot, Component, _tools, _way)
};
}
