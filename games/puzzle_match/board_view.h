#pragma once
#include "engine/scene/needed.h"
#include "engine/ui/pointer.h"
#include "games/match_kit/object_pool.h"
#include "games/puzzle_match/rules/board.h"
#include <map>

namespace puzzle_match {

/// A component of every tile. Says how the tile looks and sounds when it is destroyed.
class TileEntity final : public Component {
public:
    Colour _crumbs;
    Sound _sound;
    bool _soundsInABlast = false;

private:
    DESCRIBE(TileEntity, Component, _crumbs, _sound, _soundsInABlast)
};

/// Shows a board as large as its rectangle allows, and reports which cell the child presses.
class BoardView final : public Component, public HearsDown {
public:
    void Build(const Board& board);
    // Call this after the board has changed. `falls` is true if new tiles drop in from above, and false if they appear
    // in their places.
    void Follow(bool falls);
    void ShowClearing(const Clearing& clearing);
    void ShowPoints(int points, int cell);
    void Trigger(int cell, Name trigger);
    Point ScreenPlaceOf(int cell) const { return _field->ToWorld(PlaceOf(cell)).Flat(); }
    void HearDown(const PointerEvent& event) override;

    Event<int> _pressed; // raised with the cell, or with -1 if the child has pressed beside the tiles

private:
    using ObjectPool = match_kit::ObjectPool;
    struct Shown {
        Ref<Object> _object;
        int _cell = 0;
    };
    Point PlaceOf(int cell) const;
    void CreateBackgroundTiles();
    Object& GetTileEntity(const Tile& tile);
    void Drop(Ref<Object> tile, int cell);
    void ShowFx(const Clearing::Blast& blast);

    Needed<Object> _field; // the parent object of the tiles, scaled so that they fit the rectangle
    std::vector<Ref<ObjectPool>> blockPools, _boosterPools; // in the order of BlockType, and of BoosterType
    Needed<ObjectPool> icePool, _backgroundPool, _crumbPool, _linePool, scoreTextPool;
    float _spacing = 180, blockFallSpeed = 0.3f, _largestScale = 1.25f;
    Maybe<const Board> _board;   // owned by the GameScene
    std::map<int, Shown> _tiles; // the visible tiles, by Tile::_id
    std::map<int, Ref<Object>> _ice;

    DESCRIBE(BoardView, Component, _field, blockPools, _boosterPools, icePool, _backgroundPool, _crumbPool, _linePool,
             scoreTextPool, _spacing, blockFallSpeed, _largestScale)
};

}
