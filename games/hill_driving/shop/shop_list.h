#pragma once
#include "engine/core.h"
#include "engine/scene/needed_or_own.h"

namespace engine {
class Text;
}

namespace hill_driving {

/// A list of things that the child buys once, and then chooses for the next run. The item in the middle of the screen
/// is "in focus".
class ShopList : public Component {
public:
    // Buys the item with this index. The button that calls this must first put the item in focus. If the child
    // already owns the item, this function chooses it for the next run instead, and opens the next menu.
    void Buy(int index);
    void Select(); // stores the item in focus for the next run and goes on, if the child owns it
    void Focus(int index) { id = index; }

protected:
    void OnEnable() override;                  // a derived class that overrides this must call it
    virtual std::string_view Kind() const = 0; // how the names of stored purchases begin: "Car" for "Car0", "Car1" …
    // Stores the index of the chosen item for the next run. Both parameters have the same value, because each button
    // puts its item in focus before it calls Buy. A derived class needs only one of them.
    virtual void Choose(int focused, int pressed) const = 0;

    int id = 0; // index of the item in focus
    std::vector<int> priceList;
    std::vector<Ref<Text>> levelTexts; // show the prices

private:
    bool IsOwned(int index) const;
    void GoOn();

    Needed<Text> CoinsTXT;
    std::vector<Ref<Object>> locks;
    Needed<Object> shop; // not a shop, but the message that the child has too few coins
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

/// A component for each item of a ShopList. When the item comes near the middle of the screen, it is in focus.
class CurrentSelected final : public Component {
private:
    void OnFrame() override;
    int id = 0;
    Ref<Object> centerPoint;

    DESCRIBE(CurrentSelected, Component, id, centerPoint)
};

}
