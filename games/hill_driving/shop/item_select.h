#pragma once
#include "engine/scene/needed.h"
#include "engine/sound/clip.h"

namespace engine {
class Graphic;
class Text;
}

namespace hill_driving {

/// The first menu: the child chooses one of its cars and one of its roads.
class ItemSelect final : public Component {
public:
    void SelectCar(int index);
    void SelectRoad(int index);
    void SelectCurrent(); // stores the chosen car and road for the next run

private:
    void OnEnable() override;
    void Click() const;
    static void Mark(const std::vector<Ref<Graphic>>& icons, int& chosen, int index);

    std::vector<Ref<Graphic>> carsIcons, roadsIcons;
    Clip clickSfx;
    Needed<Text> coinsTXT;
    int carId = 0, roadId = 0;

    DESCRIBE(ItemSelect, Component, carsIcons, roadsIcons, clickSfx, coinsTXT, SelectCar, SelectRoad, SelectCurrent)
};

/// Shows a lock on a car or road until the child has bought it.
class LockedUntilBought final : public Component {
private:
    void OnEnable() override;
    std::string _item; // the key under which the purchase is stored, such as "Car2"
    Needed<Object> _lock;

    DESCRIBE(LockedUntilBought, Component, _item, _lock)
};

}
