#pragma once
#include "engine/draw/sprite.h"
#include "engine/scene/needed.h"
#include "games/kit/meters.h"

namespace frog_tap {

struct BgElement {
    Ref<Object> _element;
    int _amount = 0;
    DESCRIBE_RECORD(BgElement, _element, _amount)
};

/// Everything that depends on which frog the child has chosen.
struct FrogWorld {
    Ref<Object> _background;
    Picture _startPlatform, _platform;
    std::vector<BgElement> _bgElements;
    Point3 _startPlatformPosition{0, -2.7f, 0};
    Needed<Object> _character;
    Ref<Object> _fly;
    DESCRIBE_RECORD(FrogWorld, _background, _startPlatform, _platform, _bgElements, _startPlatformPosition, _fly,
                    _character)
};

/// Shows the background, the platforms and the frog that belong to the child's choice, and begins play.
class ReskinManager final : public Component {
public:
    void SelectWorld(std::string_view frogName);

private:
    void OnStart() override;
    void ChangeSkin(const FrogWorld& world);
    void CreateBackgroundElements(const std::vector<BgElement>& elements);

    Ref<Object> _background; // the parent object of the background that is shown
    std::vector<FrogWorld> _worlds;
    Point3 _startFrogPosition{0, -2.25f, 0};
    Ref<Object> _shownBackground, _parentElements;

    DESCRIBE(ReskinManager, Component, _background, _worlds, _startFrogPosition)
};

/// One frog in the shop: the first tap buys it with flies, the next one chooses it.
class CharacterProduct final : public Component {
public:
    void SelectProduct();

private:
    void OnStart() override;
    bool IsBought() const;

    Needed<Tally> _panelPrice;
    std::string _frog;
    int _price = 0;

    DESCRIBE(CharacterProduct, Component, _panelPrice, _frog, _price, SelectProduct)
};

}
