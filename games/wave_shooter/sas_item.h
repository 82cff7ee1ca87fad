#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"
#include "engine/text/text.h"
#include "games/wave_shooter/area.h"

namespace wave_shooter {

/// An operation that an item calls by name. If the item's effect lasts only for a while, the item has two operations:
/// the first starts the effect, and the second ends the effect after _functionDelay seconds.
struct ItemFunction {
    std::string _functionName = "AddScore";
    float _functionParameter = 100;
    Name _functionTargetTag = "GameController";
    float _functionDelay = 0;
    DESCRIBE_RECORD(ItemFunction, _functionName, _functionParameter, _functionTargetTag, _functionDelay)
};

/// An item that the ship can collect by flying near it. It disappears after a while. A collected item acts at once, or
/// goes to the inventory.
class SASItem final : public Component {
public:
    void PickupItem(Ref<Object> otherItem); // collects this item; `otherItem` is the object that collects it
    void ExecuteFunction(int functionIndex, float functionDelay);
    void DisableItem();
    Routine RemoveItem();

    bool _addToInventory = false;

private:
    void OnStart() override;
    void OnFrame() override;
    void Use(const Object& collector);

    Name _targetTag = "Player";
    Ref<Text> NAME;
    std::vector<ItemFunction> _itemFunction;
    Ref<Object> _spawnObject; // copied to the ship's place when the ship collects the item
    float _removeAfter = 8;
    Name _removeAnimation;
    int _score = 1000;
    float _pickupRange = 0.5f;
    std::vector<Clip> _audioPickup;
    bool _isDisabled = false;

    DESCRIBE(SASItem, Component, _addToInventory, _targetTag, NAME, _itemFunction, _spawnObject, _removeAfter,
             _removeAnimation, _score, _pickupRange, _audioPickup, PickupItem, DisableItem, RemoveItem)
};

struct InventorySlot {
    Needed<Object> _slotObject; // its child object "Base" shows the item
    Ref<Object> _currentItem;   // the item in this slot; a data file can name an item for the start of the game
    DESCRIBE_RECORD(InventorySlot, _slotObject, _currentItem)
};

/// The inventory. It keeps items until the child taps them.
class SASInventory final : public Component {
public:
    bool AddToInventory(Ref<Object> addedItem); // returns false if the inventory is full
    void UseInventoryItem(int itemIndex);

private:
    void OnStart() override { UpdateInventory(); }
    void UpdateInventory();
    Name _playerTag = "Player";
    std::vector<InventorySlot> _inventorySlots;

    DESCRIBE(SASInventory, Component, _playerTag, _inventorySlots, UseInventoryItem)
};

/// Pulls all objects with this tag towards `to`, for one frame.
void Attract(Name tag, Point to, float range, float speed);

class SASMagnet final : public Component {
    void OnFrame() override { Attract(_magnetTag, PlaceOf(Owner()), _magnetRange, _magnetSpeed); }
    float _magnetRange = 2, _magnetSpeed = 1;
    Name _magnetTag = "Magnet";

    DESCRIBE(SASMagnet, Component, _magnetRange, _magnetSpeed, _magnetTag)
};

/// Drops its items at random places, one after the other.
class SASSpawnItems final : public Component {
public:
    void SpawnItem();
    int _itemIndex = 0;

private:
    void OnFrame() override;
    std::vector<Ref<Object>> _items;
    float _dropRate = 20; // seconds from one item to the next
    Area _dropArea;
    float _dropRateCount = 0;

    DESCRIBE(SASSpawnItems, Component, _itemIndex, _items, _dropRate, _dropArea, SpawnItem)
};

/// Throws its object forward, in the direction in which the object points. The object gets slower and slower.
class SASThrowObject final : public Component {
    void OnStart() override { Start(Fly()); }
    Routine Fly();
    Point _pushSpeedRange{8, 10}, _pushTimeRange{0.5f, 1};
    bool _randomDirection = false;

    DESCRIBE(SASThrowObject, Component, _pushSpeedRange, _pushTimeRange, _randomDirection)
};

/// Keeps the picture of a thrown item upright, however its parent is turned.
class StaysUpright final : public Component {
    void OnLateFrame() override { Head(Owner(), 0); }

    DESCRIBE(StaysUpright, Component)
};

}
