#include "games/wave_shooter/sas_item.h"
#include "core/extensions/collections.h"
#include "engine/draw/sprite.h"
#include "engine/motion/animation.h"
#include "engine/motion/looks.h"
#include "games/host/store/game_constants.h"
#include "games/wave_shooter/sas_game_controller.h"
#include "games/wave_shooter/scene_effects.h"
#include <algorithm>

namespace wave_shooter {

COMPONENT(SASItem);
COMPONENT(SASInventory);
COMPONENT(SASMagnet);
COMPONENT(SASSpawnItems);
COMPONENT(SASThrowObject);
COMPONENT(StaysUpright);

void SASItem::OnStart()
{
    if (NAME)
        NAME->SetText(Translated(NAME->Written()));
}

void SASItem::OnFrame()
{
    if ((_removeAfter -= Time::Frame()) <= 0 && !_isDisabled) {
        DisableItem();
        Start(RemoveItem());
    }
    Object* collector = FindTagged(_targetTag);
    if (IsShown() && collector && Distance(PlaceOf(*collector), PlaceOf(Owner())) < _pickupRange)
        PickupItem(collector);
}

void SASItem::PickupItem(Ref<Object> otherItem)
{
    if (!otherItem || otherItem->Tag() != _targetTag)
        return;
    Hide(); // only hidden: the inventory may keep the item, and its functions may run later
    SASInventory* inventory = _addToInventory ? FirstInScene<SASInventory>() : nullptr;
    if (!inventory || !inventory->AddToInventory(&Owner()))
        Use(*otherItem);
    if (auto controller = FirstInScene<SASGameController>(); controller && _score != 0)
        controller->AddScore(_score);
    PlayOneOf(_audioPickup);
}

void SASItem::Use(const Object& collector)
{
    float last = 0;
    for (int i = 0; i < int(_itemFunction.size()); ++i) {
        ExecuteFunction(i, _itemFunction.at(i)._functionDelay);
        last = std::max(last, _itemFunction.at(i)._functionDelay);
    }
    Create(_spawnObject, Owner().Parent(), PlaceOf(collector));
    Owner().DestroyAfter(last + 1);
}

void SASItem::ExecuteFunction(int functionIndex, float functionDelay)
{
    After(functionDelay, [this, functionIndex] {
        const ItemFunction& function = _itemFunction.at(functionIndex);
        if (function._functionTargetTag == Name() || function._functionName.empty())
            return;
        if (Object* target = FindTagged(function._functionTargetTag))
            target->Send(function._functionName, function._functionParameter);
    });
}

void SASItem::DisableItem()
{
    _isDisabled = true;
    if (_removeAnimation != Name())
        Get<Animation>()->PlayClip(_removeAnimation);
}

Routine SASItem::RemoveItem()
{
    if (_removeAnimation != Name())
        co_await Seconds(Get<Animation>()->Length(_removeAnimation));
    Destroy();
}

static void Hold(InventorySlot& slot, Object* item)
{
    slot._currentItem = item;
    Object& base = *slot._slotObject->Find("Base");
    base.SetShown(item);
    if (!item)
        return;
    item->Hide();
    Looks::SetPicture(base, item->GetBelow<Sprite>(Hidden::Too)->GetPicture());
}

void SASInventory::UpdateInventory()
{
    const Object* ship = FindTagged(_playerTag);
    for (InventorySlot& slot : _inventorySlots)
        Hold(slot, ship ? Create(slot._currentItem, ship->Parent(), {}) : nullptr);
}

bool SASInventory::AddToInventory(Ref<Object> addedItem)
{
    for (InventorySlot& slot : _inventorySlots)
        if (!slot._currentItem) {
            Hold(slot, addedItem.Get());
            return true;
        }
    return false;
}

void SASInventory::UseInventoryItem(int itemIndex)
{
    if (itemIndex < 0 || itemIndex >= int(_inventorySlots.size()) || !_inventorySlots[itemIndex]._currentItem)
        return;
    InventorySlot& slot = _inventorySlots[itemIndex];
    SASItem& item = *slot._currentItem->Get<SASItem>();
    item._addToInventory = false;
    item.PickupItem(FindTagged(_playerTag));
    Hold(slot, nullptr);
}

void Attract(Name tag, Point to, float range, float speed)
{
    if (range <= 0)
        return;
    for (Object* pulled : AllTagged(tag))
        if (Distance(PlaceOf(*pulled), to) <= range)
            Put(*pulled, Towards(PlaceOf(*pulled), to, speed * Time::Frame()));
}

void SASSpawnItems::OnFrame()
{
    if (_items.empty() || (_dropRateCount += Time::Frame()) < _dropRate)
        return;
    _dropRateCount = 0;
    SpawnItem();
}

void SASSpawnItems::SpawnItem()
{
    const int index = NearestPlace(_itemIndex, _items.size()); // a stored index may be too large
    Create(_items.at(index), Owner().Parent(), _dropArea.Anywhere());
    _itemIndex = int(PlaceInTurn(_items, index + 1));
}

Routine SASThrowObject::Fly()
{
    if (_randomDirection)
        Head(Owner(), HeadingOf(Owner()) + Random::Number(0, 360));
    const float speed = Random::Number(_pushSpeedRange._x, _pushSpeedRange._y);
    for (float time = Random::Number(_pushTimeRange._x, _pushTimeRange._y); time > 0; time -= Time::Frame()) {
        Put(Owner(), PlaceOf(Owner()) + DirectionOf(HeadingOf(Owner())) * speed * time * Time::Frame());
        co_await NextFrame();
    }
    Remove();
}

}
