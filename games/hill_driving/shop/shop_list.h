#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class Text;
}

namespace hill_driving {

/// A list of things that are bought once and then chosen for the next run. The one in the middle is in focus.
class ShopList : public Component {
public:
    void Buy(int index); // or takes it, if the one in focus is owned
    void Select();       // the one in focus
    void Focus(int index) { id = index; }

protected:
    void OnEnable() override;                  // derived ones call this too
    virtual std::string_view Kind() const = 0; // its key in the settings, before the number
    virtual void Choose(int focused, int pressed) const = 0;

    int id = 0; // in focus
    std::vector<int> priceList;
    std::vector<Ref<Text>> levelTexts; // show the prices

private:
    bool IsOwned(int index) const;
    void GoOn();

    Needed<Text> CoinsTXT;
    std::vector<Ref<Object>> locks;
    Needed<Object> shop; // "not enough coins"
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

/// On each thing of such a list: near the middle it comes into focus.
class CurrentSelected final : public Component {
private:
    void OnFrame() override;
    int id = 0;
    Ref<Object> centerPoint;

    DESCRIBE(CurrentSelected, Component, id, centerPoint)
};

}
