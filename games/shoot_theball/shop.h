#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/shoot_theball/coin_manager.h"
#include "games/shoot_theball/saves.h"

namespace shoot_theball {

/// One look in the catalogue: a brush, an ink or a ball that the child can buy.
struct CustomizeNode {
    bool _enable = true, _isLock = true;
    int _cost = 0;
    Picture _image;          // shown in the shop; for a ball or a brush, it is also what the child sees in the game
    Ref<Material> _material; // only for inks
    DESCRIBE_RECORD(CustomizeNode, _enable, _isLock, _cost, _image, _material)
};

/// The catalogue of all looks. It is read from a data asset (a JSON file with a single component).
class CustomizeDataSetSetting final : public Component {
public:
    const CustomizeNode* Item(LookKind kind, int index) const;
    int FirstUnlocked(LookKind kind) const;

private:
    std::vector<CustomizeNode> _brushMaterials, _brushSprites, _ballSprites;
    DESCRIBE(CustomizeDataSetSetting, Component, _brushMaterials, _brushSprites, _ballSprites)
};

/// One look in the shop, with its price and its button.
class CustomizeNode_UI final : public Component {
public:
    enum Mode { Buyable, Selected, Selectable };
    void ShowItem(const CustomizeNode& item, Mode mode);
    void OnClick();

    LookKind _kind = LookKind::Ball;
    int _index = 0;

private:
    Needed<Image> _image;
    Needed<Text> _costText, _buttonText;
    Needed<Graphic> _face;
    std::vector<Colour> _colours; // the colour of _face for each mode
    DESCRIBE(CustomizeNode_UI, Component, _kind, _index, _image, _costText, _buttonText, _face, _colours, OnClick)
};

/// The shop, where the child buys and chooses looks.
class CustomizeDataSetManager final : public Component {
public:
    void Choose(LookKind kind, int index); // chooses a look, and buys it first if the child doesn't have it yet

private:
    void OnCreate() override;
    void OnStart() override { ShowCells(); }
    void ShowCells();
    bool IsForSale(LookKind kind, int index);

    Needed<CustomizeDataSetSetting> _customizeDataSetSetting;
    Needed<CoinManager> _coinManager;
    CustomizeDataSetCore _owned;
    CustomizePlayerData _chosen;
    DESCRIBE(CustomizeDataSetManager, Component, _customizeDataSetSetting, _coinManager)
};

}
