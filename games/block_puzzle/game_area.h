#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/block_puzzle/level_data.h"
#include "games/kit/leading_hand.h"

namespace block_puzzle {

/// The pictures for one kind of cell: a square, a triangle or a hexagon.
struct TileSet {
    Picture _tile, _empty, _block, _border;
    Point _middle; // the cell's centre of gravity, where the sign is, as fractions of its size
    float _signSize = 0.4f;
    DESCRIBE_RECORD(TileSet, _tile, _empty, _block, _border, _middle, _signSize)
};

/// The colour and the sign that tell one shape from the others.
struct ShapeLook {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(ShapeLook, _colour, _sign)
};

/// The grid and the tray of the current level. All positions are relative to this object's middle.
class GameArea final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    struct ShapeObject {
        Ref<Object> _object;           // its position is the middle of its tiles
        Point _size, _anchor, _marker; // full size; way from its middle to its first tile; place in the tray
    };

    void SetupLevel();
    void DisplayHint(size_t shape);
    void Cheer();
    Point PlaceOf(CellPos cell) const;

    void HearDown(const PointerEvent& event) override;
    void HearHeld(const PointerEvent& event) override;
    void HearUp(const PointerEvent& event) override;

    std::vector<ShapeObject> shapeObjects;

private:
    const TileSet& SetOf(CellPos cell) const;
    Object& MakeTile(Object& parent, Picture picture, Point place) const;
    ShapeObject MakeShape(size_t index, Object& parent) const;
    std::vector<CellPos> GridTiles() const;
    void CreateGrid();
    void CreateShapes();
    void OnFrame() override { ShowNextMove(); }
    void ShowNextMove();
    void PutAway(size_t shape, float seconds); // onto its cell, or back into the tray
    std::optional<CellPos> NearestCell(Point place, std::optional<bool> flipped) const;
    std::optional<size_t> ShapeAt(Point place) const;
    std::optional<CellPos> LandingCell() const;

    TileSet _square, _triangle, _flippedTriangle, _verticalHexagon, _horizontalHexagon;
    Needed<Object> _tile, gridContainer, shapesContainer, _gridTiles, _hints, _shapes;
    Needed<LeadingHand> _hand;
    std::vector<ShapeLook> shapeColors;
    float maxCellSize = 280;
    int shapesInRow = 3;
    float shapePlacementAlpha = 0.4f, hintMinAlpha = 0.3f, hintMaxAlpha = 0.65f, hintAnimDuration = 0.9f;

    Maybe<const LevelData> activeLevelData;
    Point _tileSize, _gridOrigin;
    float shapeScale = 1; // in the tray
    std::optional<size_t> _activeShape;
    int activePointerId = 0;
    Ref<Object> activeShapeObjectPlacement;

    DESCRIBE(GameArea, Component, _square, _triangle, _flippedTriangle, _verticalHexagon, _horizontalHexagon, _tile,
             gridContainer, shapesContainer, _gridTiles, _hints, _shapes, _hand, shapeColors, maxCellSize, shapesInRow,
             shapePlacementAlpha, hintMinAlpha, hintMaxAlpha, hintAnimDuration)
};

}
