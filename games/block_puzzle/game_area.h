#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/block_puzzle/level_data.h"
#include "games/kit/leading_hand.h"

namespace block_puzzle {

/// The pictures for one kind of cell: a square, a triangle or a hexagon.
struct TileSet {
    Picture _tile, _empty, _block, _border;
    /// The offset from the middle of the picture to the middle of the cell, as a fraction of the cell's width and
    /// height. Only triangles have an offset, because the middle of a triangle is nearer to its base than to its tip.
    Point _middle;
    float _signSize = 0.4f;
    DESCRIBE_RECORD(TileSet, _tile, _empty, _block, _border, _middle, _signSize)
};

/// The colour and the sign by which children can tell one shape from the others.
struct ShapeLook {
    Colour _colour;
    Picture _sign;
    DESCRIBE_RECORD(ShapeLook, _colour, _sign)
};

/// The grid of the current level, and the tray with the shapes. All positions are relative to the middle of this
/// object.
class GameArea final : public Component, public HearsDown, public HearsHeld, public HearsUp {
public:
    struct ShapeObject {
        Ref<Object> _object; // its position is the middle of its tiles
        // - _size: the shape's size on the grid; in the tray it may be smaller
        // - _anchor: where the shape's first tile is, seen from the middle of the shape
        // - _marker: the shape's place in the tray
        Point _size, _anchor, _marker;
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
    /// Moves the shape onto the grid if the child has placed it there, otherwise into the tray.
    void PutAway(size_t shape, float seconds);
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
    float shapeScale = 1; // the size of shapes in the tray; 1 is their full size
    std::optional<size_t> _activeShape;
    int activePointerId = 0;
    Ref<Object> activeShapeObjectPlacement;

    DESCRIBE(GameArea, Component, _square, _triangle, _flippedTriangle, _verticalHexagon, _horizontalHexagon, _tile,
             gridContainer, shapesContainer, _gridTiles, _hints, _shapes, _hand, shapeColors, maxCellSize, shapesInRow,
             shapePlacementAlpha, hintMinAlpha, hintMaxAlpha, hintAnimDuration)
};

}
