#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class Text;
}

namespace hill_driving {

/// A list of things that are bought once and then chosen for the next run. The item in the middle is in focus.
class ShopList : public Component {
public:
    void Buy(int index); // if the child owns the item in focus, calls Choose instead
    void Select();       // chooses the item in focus
    void Focus(int index) { id = index; }

protected:
    void OnEnable() override;                                // derived classes call this too
    virtual std::string_view Kind() const = 0;               // its key in the store, without the number: "Car"
    virtual void Choose(int focused, int pressed) const = 0; // stores one of the two for the next run

    int id = 0; // index of the item in focus
    std::vector<int> priceList;
    std::vector<Ref<Text>> levelTexts; // for the prices

private:
    bool IsOwned(int index) const;
    void GoOn();

    Needed<Text> CoinsTXT;
    std::vector<Ref<Object>> locks;
    Needed<Object> shop; // says that there are too few coins
    NeededOrOwn<Object> currentMenu;
    Ref<Object> nextMenu;

    DESCRIBE(ShopList, Component, priceList, levelTexts, CoinsTXT, locks, shop, nextMenu, currentMenu, Buy, Select)
};

class CarSelect final : public ShopList {
public:
    void SetCarID(int index) { Focus(index); }

private:
    std::string_view Kind() const override;
    void Choose(int focused, int pressed) const override;
    DESCRIBE(CarSelect, ShopList, SetCarID)
};

class LevelSelect final : public ShopList {
public:
    void SetLevelID(int index) { Focus(index); }

private:
    void OnEnable() override;
    std::string_view Kind() const override;
    void Choose(int focused, int pressed) const override;
    DESCRIBE(LevelSelect, ShopList, SetLevelID)
};

/// Part of each item of a ShopList: puts the item in focus when it is near the middle.
class CurrentSelected final : public Component {
private:
    void OnFrame() override;
    int id = 0;
    Ref<Object> centerPoint;

    DESCRIBE(CurrentSelected, Component, id, centerPoint)
};

}
