#pragma once
#include "engine/draw/material.h"
#include "engine/scene/needed.h"
#include "engine/text/text.h"
#include "engine/ui/image.h"
#include "games/shoot_theball/coin_manager.h"
#include "games/shoot_theball/saves.h"

namespace shoot_theball {

/// One look of the catalogue.
struct CustomizeNode {
    bool _enable = true, _isLock = true;
    int _cost = 0;
    Picture _image;          // in the shop; balls and brushes look like it in play too
    Ref<Material> _material; // of an ink
    DESCRIBE_RECORD(CustomizeNode, _enable, _isLock, _cost, _image, _material)
};

/// The catalogue of all looks. A data asset (a JSON file of shared data).
class CustomizeDataSetSetting final : public Component {
public:
    const CustomizeNode* Item(LookKind kind, int index) const;
    int FirstUnlocked(LookKind kind) const;

private:
    std::vector<CustomizeNode> _brushMaterials, _brushSprites, _ballSprites;
    DESCRIBE(CustomizeDataSetSetting, Component, _brushMaterials, _brushSprites, _ballSprites)
};

/// A cell of the shop.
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
    std::vector<Colour> _colours; // of the face, for each mode
    DESCRIBE(CustomizeNode_UI, Component, _kind, _index, _image, _costText, _buttonText, _face, _colours, OnClick)
};

/// The shop, with all its cells.
class CustomizeDataSetManager final : public Component {
public:
    void Choose(LookKind kind, int index); // and buys it first, if need be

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
